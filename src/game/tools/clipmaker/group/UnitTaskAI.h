#pragma once
#include <cstdint>
#include <functional>

#include "engine/core/Log.h"
#include "game/tools/clipmaker/group/SituationAI.h"

namespace game::BotGroupAI {

enum class TaskEvent { StartExecution = 0, EndExecution = 1 };

/// What the tasks of a group share.
struct SettingsGroupAI {
    float DistanceExecuteOrderMove = 0;
    float UpdateSituationDelay = 0;
    float RadiusProtect = 0;
    float RadiusCapture = 0;
};

/// An order to one unit, which its owner carries out step by step.
class ITaskAI {
public:
    using Listener = std::function<void(ITaskAI&)>;

    virtual ~ITaskAI() = default;
    virtual bool IsComplete() const = 0;
    virtual bool IsInWork() const = 0;
    virtual std::uint8_t PercentComplete() const = 0;
    virtual std::int64_t LeadTime() const = 0;
    /// One step. A task that is done at once starts and ends in the same call.
    virtual void Execution(const SituationAI* situation) = 0;
    virtual bool IsCanExecute(const SituationAI* situation) const = 0;
    virtual void Reset() = 0;
    virtual void Subscribe(TaskEvent event, Listener action) = 0;
};

/// Base of all tasks. A situation of the class `TSituation` goes to the `…Extension` operations, any other to `…Base`.
template <class TExecutor, class TSituation>
class UnitTaskAI : public ITaskAI {
public:
    /// Without an executor or settings it never starts, with an error line. The settings must outlive it.
    UnitTaskAI(TExecutor* executorArg, const SettingsGroupAI* settingsArg) {
        if (!executorArg) {
            engine::Log::Error("Не задан исполнитель задачи");
        } else if (!settingsArg) {
            engine::Log::Error("Не заданы настройки ботов");
        } else {
            executor = executorArg;
            settings = settingsArg;
        }
    }

    bool IsInWork() const override { return isInWork; }
    std::uint8_t PercentComplete() const override { return 100; }
    std::int64_t LeadTime() const override { return 0; }
    void Reset() override {}

    void Execution(const SituationAI* situation) override {
        if (!IsCanExecute(situation)) return;
        if (!isInWork) StartExecution();
        if (!IsComplete()) {
            const auto* own = dynamic_cast<const TSituation*>(situation);
            own ? ExecutionExtension(*own) : ExecutionBase(*situation);
        }
        if (IsComplete()) EndExecution();
    }

    bool IsCanExecute(const SituationAI* situation) const override {
        if (!situation || !executor || !settings) return false;
        const auto* own = dynamic_cast<const TSituation*>(situation);
        return own ? IsCanExecuteExtension(*own) : IsCanExecuteBase(*situation);
    }

    void Subscribe(TaskEvent event, Listener action) override {
        if (!action) return;
        if (event == TaskEvent::StartExecution) StartExecutionEvent.push_back(action);
        if (event == TaskEvent::EndExecution) EndExecutionEvent.push_back(action);
    }

protected:
    virtual void StartExecution() {
        Reset();
        isInWork = true;
        Raise(StartExecutionEvent);
    }
    virtual void ExecutionBase(const SituationAI& situation) = 0;
    virtual void ExecutionExtension(const TSituation& situation) { ExecutionBase(situation); }
    virtual bool IsCanExecuteBase(const SituationAI&) const { return true; }
    virtual bool IsCanExecuteExtension(const TSituation&) const { return true; }
    virtual void EndExecution() {
        isInWork = false;
        Raise(EndExecutionEvent);
    }

    engine::Ref<TExecutor> executor;
    const SettingsGroupAI* settings = nullptr;

private:
    void Raise(const std::vector<Listener>& listeners) {
        for (const Listener& listener : std::vector(listeners)) listener(*this); // one may subscribe another
    }

    bool isInWork = false;
    std::vector<Listener> StartExecutionEvent;
    std::vector<Listener> EndExecutionEvent;
};

} // namespace game::BotGroupAI
