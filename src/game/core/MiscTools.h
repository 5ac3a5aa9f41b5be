#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/PerApp.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "engine/random/Random.h"
#include "engine/text/Date.h"

namespace engine {
class Component;
class Renderer;
class Texture;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class IActivated;
class ISpecialMarketOfferData;
class InterfaceElementBase;
struct Price;

/// Small tools that nearly every part of the game uses.
class MiscTools {
public:
    /// The game's own stream of random numbers. Other parts draw from it directly.
    static inline engine::PerApp<engine::AppRandomStream<1>> random;

    // --- Chance and rounding
    /// An index drawn by its weight; 0 when there is nothing to draw from.
    static int GetRandomIndex(std::span<const int> weights);
    /// Drawn with replacement. With no weight at all every value is the last one.
    template <class T>
    static std::vector<T> GetRandomFromSeveral(std::span<const int> weights, std::span<const T> values, int count) {
        std::vector<T> drawn;
        for (int i = 0; i < count; ++i) drawn.push_back(values[static_cast<std::size_t>(DrawIndex(weights))]);
        return drawn;
    }
    static bool Try(float probability) { return random->Double() <= probability; }
    template <class T>
    static void Shuffle(std::vector<T>& list) {
        for (int n = static_cast<int>(list.size()); n > 1;) {
            const int k = random->Range(0, n);
            --n;
            std::swap(list[static_cast<std::size_t>(k)], list[static_cast<std::size_t>(n)]);
        }
    }
    /// To a multiple of `step`, an exact half down. `alwaysDown` takes half a step off first, so that an exact multiple
    /// of an even step comes out one step lower.
    static int Round(int value, int step, bool alwaysDown);

    // --- Time, in seconds since 1971-01-01 00:00 UTC
    static double ConvertToUnixTimestamp(const engine::Date& date);
    static engine::Date ConvertFromUnixTimestamp(double seconds);
    static engine::DateParts TimestampToDate(double seconds, bool toUTC); ///< else in the device's time zone

    // --- Scene objects. Missing ones are skipped.
    /// An object named "GunSightCross" is never switched on here.
    static void SetObjectsActivity(std::span<const engine::Ref<engine::SceneObject>> objects, bool active);
    static void SetObjectsActivity(bool active, std::initializer_list<engine::Ref<engine::SceneObject>> objects) {
        SetObjectsActivity(std::span(objects.begin(), objects.size()), active);
    }
    template <class T>
    requires(!std::is_same_v<T, engine::SceneObject>) static void SetObjectsActivity(
        std::span<const engine::Ref<T>> components, bool active) {
        for (const auto& component : components) {
            if (component) SetActivity(component->Object(), active);
        }
    }
    static void ActivateObjectsIfCondition(std::span<const engine::Ref<engine::SceneObject>> whenTrue,
                                           std::span<const engine::Ref<engine::SceneObject>> whenFalse, bool condition);
    /// The same by whether the player is a VIP.
    static void CheckBtnVipState(std::span<const engine::Ref<engine::SceneObject>> whenVip,
                                 std::span<const engine::Ref<engine::SceneObject>> whenNot);
    /// "Root/Panel/Button"; "(null)" for none.
    static std::string GetFullTransformName(const engine::SceneObject* object);

    // --- Layer masks
    static bool CheckIfLayerInMask(int mask, int layer) { return (mask >> (layer & 31) & 1) != 0; }
    static int ExcludeLayerFromMask(int mask, int layer) { return mask & ~(1 << (layer & 31)); }
    static int ExcludeLayersFromMask(int mask, std::initializer_list<std::string_view> names);
    /// Logs "Mask 'Shots': Terrain(1), Enemy(4)".
    static void ShowMaskLayers(std::string_view maskName, int mask);

    // --- Texts
    /// The place of the first character that fits, counted in characters; -1 when none does.
    static int FindFirstInString(std::string_view text, bool (*fits)(char32_t));
    static std::string CheckIfNull(const void* object, std::string_view name);

    // --- Numbers as players read them
    // Both give plain digits until the game has a culture.
    /// In groups, in the game's culture.
    static std::string GetCultureSpecificFormatOfNumber(int number);
    /// In groups of three with plain blanks.
    static std::string GetCultureSpecificFormatOfNumberSpace(int number);

    // --- Interface objects
    /// Reads and changes any of them alike; made anew at each call.
    static std::unique_ptr<InterfaceElementBase> GetSceneObjectInterfaceElement(engine::SceneObject& object);
    static void SetActiveActivatedObjectsCollection(std::span<const engine::Ref<IActivated>> objects, bool activated);
    static void SetSpritesAlpha(std::span<const engine::Ref<engine::Ui2dSprite>> sprites, float alpha);
    /// Puts the currency's colour code in front of the text, where the label takes such codes. -1 keeps its alpha.
    static void SetMoneySpecificColorIfCan(engine::Ui2dTextMesh* label, const std::optional<Price>& price,
                                           float customAlpha = -1);
    /// What a special offer costs and what it cost before, in the store's currency; in dollars when the store does not
    /// know it. Nothing changes until the store has answered.
    static void LocalizionTextPrice(const std::string& brimvaleProductId, const ISpecialMarketOfferData& data,
                                    engine::Ui2dTextMesh& actualPrice, engine::Ui2dTextMesh& oldPrice);
    // These run until they are stopped, and leave what they changed as it is then.
    /// The alpha swings between 1 and `minValue`, once in pi times `interval` seconds.
    static engine::Routine FadingRoutine(engine::Ref<engine::Ui2dTextMesh> label, float interval, float minValue);
    static engine::Routine FadingRoutine(engine::Ref<engine::Ui2dSprite> sprite, float interval, float minValue);
    /// Off and on, `interval` seconds each.
    static engine::Routine BlinkingRoutine(engine::Ref<engine::Ui2dSprite> sprite, float interval);
    static engine::Routine BlinkingRoutine(engine::Ref<engine::Ui2dTextMesh> label, float interval);
    static engine::Routine BlinkingRoutine(std::shared_ptr<InterfaceElementBase> element, float interval);
    /// By its switch, where the others blink by their alpha.
    static engine::Routine BlinkingRoutine(engine::Ref<engine::SceneObject> object, float interval);
    static float GetFadingAlpha(float interval, float minValue, float initialTime);

    // --- Screen and pictures
    struct Rect {
        float x = 0;
        float y = 0;
        float width = 0;
        float height = 0;
    };
    /// In pixels, as the scene's interface camera sees it; zero without a renderer or camera.
    static Rect GetScreenRectOfRenderer(engine::Renderer* renderer);
    static Rect GetScreenRectOfSprite(engine::Ui2dSprite* sprite);
    /// Of the whole screen. Taken at the end of a frame.
    static engine::Asset<engine::Texture> GetScreenshot();
    static void SetScreenAutoOrientation(bool allowed);
    static constexpr bool IsDeviceAppleIphone() { return false; }
    /// The stand-in for a picture that could not be read.
    static bool isErrorImage(const engine::Texture* texture);
    /// Fits the sprite into its present size with the proportions of its picture, without borders. A small picture
    /// stays small unless `stretchToMax`.
    static void ResizeSlicedSpriteAccordingToTextureProportions(engine::Ui2dSlicedSprite& sprite, bool stretchToMax);
    static void ResizeSlicedSpriteAccordingToTextureProportions(engine::Ui2dSlicedSprite& sprite,
                                                                const engine::Vector2& maxSize, bool stretchToMax);

private:
    static int DrawIndex(std::span<const int> weights);
    static void SetActivity(engine::SceneObject& object, bool active);
};

} // namespace game
