#pragma once
#include "game/tutorial/kinds/BattleTutorialFlights.h"

namespace game {

class VehicleController;

/// The aeroplane's guns fire by themselves, so its fire lesson is a drill with missiles: the player is put behind a bot
/// that flies straight on. From then on his guns do no harm, and one missile kills.
class BattleTutorialAircrafts : public BattleTutorialFlights {
public:
    static constexpr float DRILL_DISTANCE = 200;     ///< metres by which the bot starts ahead
    static constexpr float DRILL_BOT_SPEED = 1.07f;  ///< of the player's least speed
    static constexpr float SECONDS_AFTER_LAUNCH = 3; ///< in which he watches his missile

    static VehicleController* GetFirstBot();
    /// Never the last of several; none, with an error, on a map that has none.
    engine::SceneObject* GetFireLessonSpawnPoint() const;

    Routine FireLesson() override;
    /// By keys the throttle does not come back on the screen, and the stick is left alone.
    Routine MissileDrill(bool isByTouch);
    /// The bot of the drill is the other one of the two.
    Routine KillEnemiesLesson() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialAircrafts, (BattleTutorialFlights), (), (), ())

private:
    static void SwitchSteering(bool on, bool isByTouch);
    static void GiveFireButton();
    static void CreateBot();
    Routine PractiseFighting();
};

} // namespace game
