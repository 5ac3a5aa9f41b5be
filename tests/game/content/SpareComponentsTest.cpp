// Classes that content may name, but for which no shipped scene has a use: each at work in a small scene.
#include "engine/audio/Audio.h"
#include "engine/content/Content.h"
#include "engine/device/Screen.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/PostEffect.h"
#include "engine/rooms/StateStream.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/RegisterGame.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/NetworkOtherTransformView.h"
#include "game/battle/ui/buttons/siblings/TintedFireButtons.h"
#include "game/data/options/GameData.h"
#include "game/input/InputSettingsSaveLoad.h"
#include "game/shop/vehicles/BonusStatsLabel.h"
#include "game/social/networks/OdnoklassnikiSettings.h"
#include "game/social/pages/SocialButtons.h"
#include "game/social/vk/VkSettings.h"
#include "game/tools/dev/FrameRateDisplays.h"
#include "game/tools/dev/QualityChanger.h"
#include "game/tools/dev/SpecialDebugSettingsWrapper.h"
#include "game/tools/dev/SpecialMarketOfferDataTestMock.h"
#include "game/ui/Fullscreen.h"
#include "game/ui/buttons/UpDownBtnContent.h"
#include "game/ui/panels/PanelBtnsSwitcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/StickerKit.h"
#include "game/vehicles/ground/parts/TransmissionController.h"
#include "game/vehicles/robot/StandartSpineMover.h"
#include "game/weapons/guns/WeaponContainer.h"
#include "game/weapons/siblings/ShieldEffectZEM.h"
#include "game/world/scenery/Breakable.h"
#include "support/GameFixture.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

/// In place of a file of that name.
void WriteContent(const std::string& name, const std::string& text) {
    // Split at the last slash, since a bundle is added under its folder: `gathmor/Trial1` becomes
    // the asset `Trial1` in the bundle `gathmor`. The name therefore needs a folder.
    const std::size_t slash = name.rfind('/');
    auto bundle = std::make_shared<BundleFile>();
    bundle->assets.push_back({name.substr(slash + 1), "json", text});
    // Goes to the app that is current at the call; a test with several apps has to call this
    // inside the right one.
    App::Current().Use<Content>().files.AddBundle(name.substr(0, slash), std::move(bundle));
}

// Builds small scenes from JSON on top of the shipped content, so that they can name its
// materials, sounds and templates. A test mostly makes an object, prods one component and looks at
// what changed around it.
class SpareComponents : public GameFixture {
protected:
    SpareComponents() {
        RegisterGame(content.types);
        content.files.AddFolder(ProjectFolder() + "/content");
    }
    // Whatever a test loaded must have left no error, besides what the test itself expects.
    void TearDown() override { EXPECT_THAT(content.Errors(), testing::IsEmpty()); }

    /// After its first frame.
    SceneObject& Make(const std::string& json) {
        // A new number for each object, so that no scene takes the place of an earlier one in the
        // same test. Under `gathmor`, names such as `items/signs` in the JSON find the shipped
        // files.
        const std::string name = fmt::format("gathmor/Trial{}", ++made);
        WriteContent(name, json);
        SceneObject& top = Content::Instantiate(*Content::Load<SceneObject>(name));
        app.Frame();
        return top;
    }
    // The name must exist below `top`, as the result of the search is used unchecked.
    static bool IsOn(const SceneObject& top, std::string_view name) { return top.FindBelow(name)->IsActive(); }

    Content& content = app.Use<Content>();
    int made = 0;
};

TEST_F(SpareComponents, ObjectsFollowTheGameMode) {
    *GameData::gameModes = {GameMode::Team, GameMode::Deathmatch};
    // Set before the object is made, which so has to take up the mode at its start; the second
    // change reaches it while it lives.
    GameData::SetMode(GameMode::Team);
    const SceneObject& top = Make(R"({
        "GameModeObjectsSwitcher": [{ "gameMode": "Team", "list": ["Flags"] }, { "gameMode": "Deathmatch", "list": ["Skull"] }],
        "/Flags": { "active": false }, "/Skull": {} })");
    // The JSON starts both the other way round, so this cannot pass if nothing was switched.
    EXPECT_EQ(std::pair(IsOn(top, "Flags"), IsOn(top, "Skull")), std::pair(true, false));
    GameData::SetMode(GameMode::Deathmatch);
    EXPECT_EQ(std::pair(IsOn(top, "Flags"), IsOn(top, "Skull")), std::pair(false, true));
}

TEST_F(SpareComponents, AViewStreamsThePlaceOfAnotherObject) {
    const char* crane = R"({ "NetworkOtherTransformView": "Hook", "/Hook": {} })";
    // Two objects from the same JSON stand for the two ends of a connection.
    SceneObject &owner = Make(crane), &copy = Make(crane);
    owner.Child("Hook")->SetPosition({1, 2, 3});
    ByteWriter bytes;
    StateStream out(bytes);
    owner.Get<NetworkOtherTransformView>()->OnNetworkSerializeView(out, {});
    // Made from a writer, a stream writes; made from the finished bytes, it reads them back.
    StateStream in(bytes.bytes);
    copy.Get<NetworkOtherTransformView>()->OnNetworkSerializeView(in, {});
    EXPECT_EQ(copy.Child("Hook")->Position(), Vector3(1, 2, 3));
    // Only the hook was moved, not the object that carries the view.
    EXPECT_EQ(copy.Position(), Vector3(0));
}

TEST_F(SpareComponents, ABattleCameraSwitchesOffItsSunShafts) {
    const SceneObject& top = Make(R"({ "GroundCamera": {},
        "/Eye": { "Camera": {}, "PostEffect:sun": "SunShafts", "PostEffect:colors": "ColorCorrection" } })");
    // Taken by position: the sun shafts come first in the JSON, the color correction second.
    const auto effects = top.Child("Eye")->GetAll<PostEffect>();
    // The second effect shows that not all effects of the camera are switched off.
    EXPECT_EQ(std::pair(effects.at(0)->IsEnabled(), effects.at(1)->IsEnabled()), std::pair(false, true));
}

TEST_F(SpareComponents, TintedFireButtonsShowPressAndReload) {
    // Both kinds get the same colors, yet a pressed `FireButtonZK` is to turn white and not take
    // the red of `reloadingPushedColor`.
    for (const auto& [kind, pushed] : {std::pair("FireButtonZI", Colors::RED), {"FireButtonZK", Colors::WHITE}}) {
        // Doubled braces come out of the format as single ones; the one plain pair takes the name
        // of the class.
        SceneObject& top = Make(fmt::format(R"({{ "Ui2dSprite": {{}}, "Ui2dItem": {{}}, "{}": {{
            "fireButton": ".", "sprFireButton": ".",
            "normalColor": "#00FF00", "reloadingColor": "#000000", "reloadingPushedColor": "#FF0000" }} }})",
                                            kind));
        Ui2dItem& item = *top.Get<Ui2dItem>();
        // A reference to the sprite's own color, so each check below sees the latest one.
        const Color& color = top.Get<Ui2dSprite>()->color;
        item.OnDown.Raise(item);
        EXPECT_EQ(color, pushed) << kind;
        // Finds a `FireButtonZK` too, which is a kind of `FireButtonZI`.
        top.Get<FireButtonZI>()->SimulateReloading();
        // Reloading begins while the button is still held; only after letting go is the plain
        // reloading color due, here black.
        item.OnUp.Raise(item);
        EXPECT_EQ(color, Colors::BLACK) << kind;
        Dispatcher::Send(EventId::WeaponReloaded, EventInfo_I(static_cast<int>(GunShellInfo::ShellType::Usual)));
        EXPECT_EQ(color, Colors::GREEN) << kind;
    }
}

TEST_F(SpareComponents, AButtonClicksWithEachOfItsSounds) {
    // The camera and the dispatcher of sounds have to be there before the first click.
    Make(R"({ "tag": "MainCamera", "Camera": {}, "AudioDispatcher": {} })");
    Ui2dItem& item = *Make(R"({ "Ui2dItem": {},
        "RandomSoundItem": { "clickButtonSounds": ["sounds/Click", "sounds/ShieldOn"] } })")
                          .Get<Ui2dItem>();
    // If a click picks either sound with even odds, 16 clicks miss one of them in 2 of 65536 runs.
    for (int i = 0; i < 16; ++i) {
        item.OnClick.Raise(item);
        app.Frame();
    }
    // A set, since the order and number of the sounds are left to chance; it also sorts them for
    // the comparison. Clips go by their name without the folder.
    std::set<std::string> played;
    for (const auto& start : Audio::Starts()) played.insert(start.clip);
    EXPECT_THAT(played, testing::ElementsAre("Click", "ShieldOn"));
}

TEST_F(SpareComponents, TouchSettingsAreStoredAndReset) {
    SceneObject& top = Make(R"({ "InputSettingsSaveLoad": {} })");
    auto& settings = *top.Get<InputSettingsSaveLoad>();
    // Read before the change, so that the test does not depend on what the standard is.
    const float standard = settings.DeadZoneX();
    settings.SetDeadZoneX(0.77f);
    EXPECT_EQ(ControlPrefs::MOVE_DEAD_ZONE_X.Read(), 0.77f);
    // Called by its name, the way content refers to a method.
    content.types.CallByName(top, "ResetToDefault");
    EXPECT_EQ(settings.DeadZoneX(), standard);
}

TEST_F(SpareComponents, ALabelOfGainsMeasuresOneLine) {
    SceneObject& top = Make(R"({ "Ui2dTextMesh": { "font": "ui/fntTitle" }, "BonusStatsLabel": ".",
        "UpDownBtnContent": { "txtLbl": "." } })");
    auto& label = *top.Get<BonusStatsLabel>();
    // Measured before the text is set, as the measure for the three lines below.
    const float line = label.GetStringHeight();
    // The accent of the capital reaches above the line and the tail of the `y` below it, so each
    // line takes up its full height.
    label.SetText("Йy\nЙy\nЙy");
    Ui2dTextMesh& text = *top.Get<UpDownBtnContent>()->txtLbl;
    // Three lines should be about three times as high; the half line of tolerance leaves room for
    // the spacing between them.
    EXPECT_NEAR(text.WorldBounds().Size().y / line, 3, 0.5);
}

TEST_F(SpareComponents, ASpriteShowsTheAvatarOfItsUser) {
    ChooseServer();
    // Two answers play together: a request for the picture gets a real PNG, and any other gets the
    // address of that picture. The avatar thus takes two steps, first the address and then the
    // image.
    Web::Script().Answer("/face.png", ScriptedAnswer{Texture(100, 100).EncodePng()});
    Web::Script().otherwise = [](const WebRequest&) { return ScriptedAnswer{"http://pictures/face.png"}; };
    SceneObject& top = Make(R"({ "Ui2dSprite": {}, "SpriteAvatar": { "platform": "Vkontakte", "uid": "7" } })");
    // A negative number means that the sprite has no picture yet.
    EXPECT_LT(top.Get<Ui2dSprite>()->SpriteNumber(), 0);
    // Time for both requests; right after the first frame the picture is still missing.
    app.RunFor(0.5);
    EXPECT_GE(top.Get<Ui2dSprite>()->SpriteNumber(), 0);
}

TEST_F(SpareComponents, ALoginButtonHasTwoLooks) {
    // `Link` serves three fields at once, as the object to show, the text of the reward and its
    // icon, which is why it carries both a text and a sprite.
    SceneObject& top = Make(R"({
        "FbLoginButton": { "activateGO": "Link", "loginGO": "Login", "lFbRewardMoney": "Link", "moneyIcon": "Link", "isActivate": true },
        "/Link": { "Ui2dTextMesh": {}, "Ui2dSlicedSprite": {} }, "/Login": {} })");
    EXPECT_EQ(std::pair(IsOn(top, "Link"), IsOn(top, "Login")), std::pair(true, false));
    // Switches at once, without a frame in between.
    top.Get<FbLoginButton>()->SetIsActivateMode(false);
    EXPECT_EQ(std::pair(IsOn(top, "Link"), IsOn(top, "Login")), std::pair(false, true));
}

TEST_F(SpareComponents, SettingsComeFromTheirAssets) {
    WriteContent("resources/VkSettings", R"({ "VkSettings": { "gameGroupId": "11" } })");
    WriteContent("resources/OkSettings", R"({ "OdnoklassnikiSettings": { "gameGroupId": "22" } })");
    WriteContent("gathmor/Best", R"({ "QualityName": { "qualityName": "Best" } })");
    // The settings are never loaded by hand here: the static getters find the assets by
    // themselves. The second one goes by `OkSettings` and not by the name of its class.
    EXPECT_EQ(VkSettings::GameGroupId(), "11");
    EXPECT_EQ(SocialNetworks::OdnoklassnikiSettings::GameGroupId(), "22");
    EXPECT_EQ(Content::Load<QualityName>("gathmor/Best")->qualityName, "Best");
}

TEST_F(SpareComponents, DevelopersToolsStayOffForPlayers) {
    WriteContent("gathmor/Switches", R"({ "SettingsContainer": { "BlockBotCreating": true } })");
    const SceneObject& top = Make(R"({ "SpecialDebugSettingsWrapper": "Switches",
        "/Rate": { "FPSCalculator": { "mainTextMesh": "Figure" } }, "/Figure": { "Ui2dTextMesh": {} } })");
    // The asset says `true`, and still nothing is blocked for a player.
    EXPECT_FALSE(top.Get<SpecialDebugSettingsWrapper>()->IsBotCreatingBlocked());
    // Neither object is switched off in the JSON, so the counter must have hidden both itself and
    // its figure.
    EXPECT_FALSE(IsOn(top, "Rate") || IsOn(top, "Figure"));
}

TEST_F(SpareComponents, AnOfferFromAnAssetRunsForItsTime) {
    WriteContent("gathmor/Offer", R"({ "SpecialMarketOfferDataTestMock": {
        "durationSeconds": 90, "itemsData": [{ "type": "Gold", "param": 50 }] } })");
    const auto offer = Content::Load<SpecialMarketOfferDataTestMock>("gathmor/Offer");
    // Called before the offer is read, as the checks below look at its result.
    offer->UpdateData();
    EXPECT_EQ(offer->Duration(), 90);
    ASSERT_EQ(offer->ItemsData().size(), 1u);
}

TEST_F(SpareComponents, TheFullScreenButtonIsHiddenButSwitches) {
    SceneObject& top = Make(R"({ "Fullscreen": {} })");
    // Hidden after its first frame, but the component can still be called, as the loop shows.
    EXPECT_FALSE(top.IsActive());
    // Twice, to switch there and back; the screen ends as it began.
    for (int i = 0; i < 2; ++i) {
        // Compared with the state before, so that it does not matter how the screen starts out.
        const bool was = Screen::IsFullScreen();
        top.Get<Fullscreen>()->ChangeState();
        app.Frame();
        EXPECT_NE(Screen::IsFullScreen(), was);
    }
}

TEST_F(SpareComponents, AFieldIsLiftedOverTheDarkOverlayByItsName) {
    const SceneObject& top = Make(R"({ "PanelBtnsSwitcher": { "hangarFieldsList": ["Gold"] },
        "/Gold": { "UIField": "Mask", "/Mask": { "active": false, "Ui2dMask": { "lifted": "Gold" } } } })");
    // The call names no object: the field is found by `Gold`, which the list of the panel and the
    // mask both carry. The mask starts switched off, so the call must have turned it on.
    PanelBtnsSwitcher::SetFieldVisibleThruBlackLayer("Gold", true);
    EXPECT_TRUE(IsOn(top, "Mask"));
}

TEST_F(SpareComponents, PortraitsStandLowerOnlyOnScreensOfFiveToFour) {
    Camera& camera = *Make(R"({ "tag": "MainCamera", "Camera": {} })").Get<Camera>();
    // 1.25 is 5:4 and 1.5 is 3:2; only the first moves the portrait down.
    for (const auto& [aspect, height] : {std::pair(1.25f, -50.f), {1.5f, 0.f}}) {
        camera.SetAspect(aspect);
        // A new helper for each shape of screen, made after the camera has its aspect, as the
        // height is checked right after the start.
        EXPECT_EQ(Make(R"({ "SpriteHelper": ["Guide"], "/Guide": {} })").Child("Guide")->Position().y, height);
    }
}

TEST_F(SpareComponents, AMeshBecomesItsOwnCollider) {
    const SceneObject& top =
        Make(R"({ "MeshRenderer": { "mesh": "shapes/Box" }, "MeshCollider": {}, "ui2dMeshColliderCrutch": {} })");
    // The collider has no mesh in the JSON, so its size can only come from the renderer beside it.
    EXPECT_EQ(top.Get<MeshCollider>()->Bounds().Size(), top.Get<MeshRenderer>()->mesh->bounds.Size());
}

TEST_F(SpareComponents, AStickerIsAPlaceInItsTexture) {
    SceneObject& top = Make(R"({ "MeshRenderer": { "materials": ["items/ShieldGlow"] },
        "StickerKitZY": { "offsets": [{ "id": 2, "value": [0.5, 0.25] }] } })");
    // Id 3 is not in the list, so the object is hidden. Asking for it first also proves that a
    // known id shows it again.
    top.Get<StickerKitZY>()->TryActivate(3);
    EXPECT_FALSE(top.IsActive());
    top.Get<StickerKitZY>()->TryActivate(2);
    EXPECT_TRUE(top.IsActive());
    EXPECT_EQ(top.Get<MeshRenderer>()->Material()->GetTextureUse("_MainTex").offset, Vector2(0.5f, 0.25f));
}

TEST_F(SpareComponents, ATransmissionSpinsOnlyDrivingWheelsInTheAir) {
    const SceneObject& top =
        Make(R"({ "TransmissionControllerZR": {}, "/Rear": { "Wheel": "Driving" }, "/Front": { "Wheel": "Driven" } })");
    top.Get<TransmissionControllerZR>()->Spin(2);
    // The JSON gives the transmission no values, so these 16 degrees rest on the defaults of the
    // class and change with them.
    EXPECT_NEAR(top.Child("Rear")->Angles().x, 16, 0.01);
    // The driven wheel is the control: it must not move at all.
    EXPECT_NEAR(top.Child("Front")->Angles().x, 0, 0.01);
}

TEST_F(SpareComponents, ASightTurnsWithTheSpine) {
    // No frame runs between a call and its check, so the speed must be high enough for 30 degrees
    // in one go.
    const SceneObject& top =
        Make(R"({ "/Spine": {}, "/Sight": {}, "StandartComponentSpineMoverWithControlOtherObject": {
        "Spine": "Spine", "objectForSecondaryRotate": "Sight", "TurretRotationSpeed": 10000 } })");
    auto& mover = *top.Get<StandartSpineMover>();
    mover.RotationToValue(30);
    EXPECT_NEAR(top.Child("Sight")->Angles().y, 30, 0.01);
    mover.ResetRotation();
    EXPECT_NEAR(top.Child("Sight")->Angles().y, 0, 0.01);
}

TEST_F(SpareComponents, AShieldOfParticlesCoversTheHullAndEndsInTime) {
    WriteContent("gathmor/Glitter", R"({ "ParticleSystem": {} })");
    WriteContent("gathmor/Fading", R"({ "ParticleSystem": { "duration": 1 } })");
    // Three renderers, but only two effects are expected below, one for the start and one for the
    // end: `Hull_LOD1` and `Rotor` get none.
    const SceneObject& top = Make(R"({
        "ShieldEffectZEM": { "startEffectTemplate": "Glitter", "endEffectTemplate": "Fading" },
        "/Hull": { "MeshRenderer": {} }, "/Hull_LOD1": { "MeshRenderer": {} }, "/Rotor": { "MeshRenderer": {} } })");
    top.Get<ShieldEffectZEM>()->Play();
    top.Get<ShieldEffectZEM>()->SetEndEffectDelay(3);
    const auto effects = top.GetAllBelow<ParticleSystem>(true);
    ASSERT_EQ(effects.size(), 2u);
    const auto shown = [&] { return std::pair(effects[0]->Object().IsActive(), effects[1]->Object().IsActive()); };
    // The end effect lasts 1 second and all is to be over after 3, so it takes over at 3 - 1 = 2
    // seconds. The checks stand just before that, at 1.9, and just after, at 2.1.
    app.RunFor(1.9);
    EXPECT_EQ(shown(), std::pair(true, false));
    app.RunFor(0.2);
    EXPECT_EQ(shown(), std::pair(false, true));
}

TEST_F(SpareComponents, GunsMayBePartOfTheTemplate) {
    const SceneObject& top =
        Make(R"({ "WeaponContainer": { "rightWeapon": "Gun" }, "/Gun": { "extends": "guns/GaussGun" } })");
    BaseComponentWeaponController& guns = *top.Get<WeaponContainer>();
    // Compares addresses: the gun is the child itself and no copy of it.
    EXPECT_EQ(&guns.GetRightWeaponTemplate()->Object(), top.Child("Gun"));
    // The JSON names no left gun, which must give nothing and not the right one again.
    EXPECT_FALSE(guns.GetLeftWeaponTemplate());
}

TEST_F(SpareComponents, MaterialsAreBlackenedOrGivenTheirSurroundings) {
    const SceneObject& top = Make(R"({
        "CubemapSwitcher": { "patternShader": "shaders/Rim", "cubemapPropertyKey": "_MainTex", "cubemap": "items/signs" },
        "/Dome": { "MeshRenderer": { "materials": ["items/ShieldGlow"] } },
        "/Hull": { "MeshRenderer": { "materials": ["robots/BadgerPaint"] }, "MaterialChanger": {} } })");
    const auto picture = Content::Load<Texture>("gathmor/items/signs");
    // Asks for the material at each call, since a component may have put another in its place.
    const auto materialOf = [&](const char* name) { return top.Child(name)->Get<MeshRenderer>()->Material(); };
    EXPECT_EQ(materialOf("Dome")->MainTexture(), picture);
    // Lies below the same switcher as the dome, but is not given the picture; its own component
    // blackens it instead.
    EXPECT_NE(materialOf("Hull")->MainTexture(), picture);
    EXPECT_EQ(materialOf("Hull")->MainColor(), Colors::BLACK);
}

TEST_F(SpareComponents, AThingIsSwappedForItsRuin) {
    SceneObject& top = Make(R"({ "CrashObject": { "defaultVersion": "Hut", "crashVersion": "Ruin" },
        "Breakable": { "explosion": "effects/RobotExplosion" }, "/Hut": {}, "/Ruin": { "active": false } })");
    // Called on the whole object by name, as the test knows of no class that must answer.
    content.types.CallByName(top, "Crash");
    EXPECT_EQ(std::pair(IsOn(top, "Hut"), IsOn(top, "Ruin")), std::pair(false, true));
    EXPECT_TRUE(top.Get<Breakable>()->explosion);
}

TEST_F(SpareComponents, AShieldFollowsUnturnedWhileItDissolves) {
    const SceneObject& top = Make(R"({ "/Eye": { "Camera": {}, "FX_CameraDepthTextureRender": "." },
        "/Robot": { "at": [5, 0, 0], "rotation": [0, 90, 0], "/Shield": {
            "MeshRenderer": { "materials": ["items/ShieldGlow"] },
            "FX_Shield_Kostyl": { "Robot": "Robot", "PositionShield": [0, 3, 0] },
            "FX_ShaderTimeAnimation": { "lifeTime": 2, "variablesName": "_Slice", "DestroyThisObject": true } } } })");
    EXPECT_TRUE(top.Child("Eye")->Get<Camera>()->makesDepthTexture);
    // Notices when the object is destroyed, which the last check needs.
    const Ref<SceneObject> shield = top.FindBelow("Shield");
    app.RunFor(1);
    // The robot stands at (5, 0, 0) and the shield 3 above it. That offset lies on the axis of the
    // robot's turn, so the place alone would not show whether the shield turned along.
    EXPECT_NEAR(glm::distance(shield->Position(), Vector3(5, 3, 0)), 0, 0.001);
    // This does: turned by 90 degrees with its parent, the shield would no longer look along z.
    EXPECT_NEAR(shield->Forward().z, 1, 0.001);
    // After 1 of its 2 seconds the shield is halfway, at -0.5.
    EXPECT_NEAR(shield->Get<MeshRenderer>()->Material()->GetFloat("_Slice"), -0.5, 0.05);
    // Well past the 2 seconds; the shield must have removed itself, while the robot stays.
    app.RunFor(2.1);
    EXPECT_FALSE(shield);
}

// Plays shields in a whole battle, with a server and a player who owns a single one. Bots are off,
// so that none interferes.
class SiblingShields : public WholeGameFixture {
protected:
    static constexpr int SHIELD = 6;
    SiblingShields() : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}})", 1, "tank-zp") {}

    SceneObject& EnterBattle() {
        player.ChooseBattle("scnb_zgm_factory");
        player.AwaitBattle();
        return player.In(BattleController::MyVehicle)->Object();
    }
    void RaiseShield() {
        // The item is tried again and again until its use is accepted, as it may be refused at
        // first. The half second after that lets the shield appear.
        stage.Await("the shield",
                    [&] { return player.In([] { return BattleController::MyVehicle()->UseConsumable(SHIELD); }); });
        stage.RunFor(0.5);
    }

    // Declared before `player`, whose profile is built from it.
    const Value::Table stock{{"id", SHIELD}, {"count", 1}, {"deathTime", 0}};
    Player& player = AddInHangar({.profile = {{"Consumables", Value::Table{{std::to_string(SHIELD), stock}}},
                                              {"ConsumableInventoryPanelItems", Value::List{SHIELD}}}});
};

TEST_F(SiblingShields, ADomeCoversATankForItsTime) {
    const SceneObject& tank = EnterBattle();
    RaiseShield();
    // Watched through a `Ref`, as the dome is to be destroyed and not just hidden.
    const Ref<SceneObject> dome = tank.FindBelow("Dome");
    ASSERT_TRUE(dome && dome->IsActive());
    stage.RunFor(10);
    EXPECT_FALSE(dome);
}

TEST_F(SiblingShields, AnItemMaySwitchAShieldOfTheVehiclesOwnModel) {
    player.In([] {
        // Written inside the player's app and before the battle, where the item is going to be
        // looked for.
        WriteContent("gathmor/vehicles/Shield", R"({ "ShieldItem": {}, "NetworkView": {} })");
        Content::Load<SceneObject>("gathmor/vehicles/Shield"); // read now, it outlasts the shipped file's arrival
    });
    SceneObject& tank = EnterBattle();
    SceneObject& own = *player.In([&] { return &App::Current().Create("ZGM_armor_shield", &tank); });
    // Switched off first, so that only the item can have turned it on.
    player.In([&] { own.SetActive(false); });
    RaiseShield();
    EXPECT_TRUE(own.IsActive());
    stage.RunFor(10);
    // Only hidden at the end, unlike the dome: it belongs to the vehicle and has to remain, so it
    // may be read here after its time.
    EXPECT_FALSE(own.IsActive());
}

} // namespace
