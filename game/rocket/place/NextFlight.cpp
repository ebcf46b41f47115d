/*
 * Leads the player to the runway when nothing else is open, and tells the camera rig where to turn
 * while he walks. IsDue() decides about the visit; the turning in onAfterFrame() does not depend
 * on it.
 */
#include "game/rocket/place/NextFlight.h"

#include "engine/camera/OrbitRig.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(NextFlight) {}

void NextFlight::onFirstFrame() {
    constexpr float patience = 4; // seconds
    FirstVisit::onFirstFrame();
    // Who collects rockets elsewhere knows what he does.
    Data_ZTL::Rocket().eventValueChanged.add(this, [] { Tutorial_Arrow_Manager::SetBusy(patience); });
}

// Only a hedge turns him to what lies aside.
void NextFlight::onAfterFrame() {
    constexpr float ahead = 30; // degrees to each side
    const Ref<OrbitRig> rig = OrbitRig::main();
    if (!ZTL_Static::Player || !rig || ZTL_Static::Player->Character()->IsFlightInProgress()) return;
    // The arrow's goal comes first, whichever lesson has set it; without one the rig is led to
    // this object's own place.
    const Ref<SceneObject> led = Tutorial_Arrow_Manager::Goal();
    rig->running.lead(ZTL_Static::Player->GUI()->JoystickMove()->direction(), (led ? *led : object()).position(),
                      ahead);
}

bool NextFlight::IsDue() const {
    // Due only after the rocket counter's lesson, with no popup open and no flight in progress.
    return Data_ZTL::IsTutorialComplete(RocketLesson::RocketCounter) && !PopupManager::Count() &&
           !ZTL_Static::Player->Character()->IsFlightInProgress();
}
