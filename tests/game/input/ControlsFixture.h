#pragma once
#include "engine/input/Devices.h"
#include "engine/math/Angles.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/DuelFixture.h"
#include "game/data/options/GameData.h"
#include "game/input/Input.h"

/// Players on an empty battlefield, with what their hands did to be read back.
class ControlsFixture : public DuelFixture {
protected:
    using DuelFixture::DuelFixture;

    static constexpr engine::Vector2 FREE_SPOT{700, 400}; ///< a pixel without a control

    /// With what a new account has: a repair kit in the first slot and a patch in the second.
    Player& JoinEquipped(PlayerOptions options = {}) {
        Player& player = AddInHangar(std::move(options));
        player.ChooseBattle("scnb_zgm_factory");
        player.AwaitBattle();
        stage.RunFor(1.5);
        return player;
    }

    void Play(Player& player, engine::Script script, double seconds = 0.1) {
        player.Play(std::move(script));
        stage.RunFor(seconds);
    }

    static float Axis(Player& player, const char* action) {
        return player.In([&] { return game::Brimvale::Input::GetAxis(action); });
    }
    static engine::Vector3 Place(Player& player) { return Vehicle(player).Object().Position(); }
    /// Degrees.
    static float Heading(Player& player) {
        return player.In([] { return engine::Camera::Main()->Object().Angles().y; });
    }
    static bool IsPointerCaptured(Player& player) { return player.Game().Use<engine::Devices>().isPointerCaptured; }
    /// Some label shows this text now.
    static bool Shows(Player& player, const std::string& text) {
        return std::ranges::any_of(player.Game().FindAll<engine::Ui2dTextMesh>(),
                                   [&](const auto* label) { return label->text == text; });
    }
    /// The one of the scene, shown or not.
    template <class T>
    static T& The(Player& player) {
        return *engine::Ref(player.Game().FindOne<T>(true));
    }
};
