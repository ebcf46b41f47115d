#include "game/hub/questions/Calm.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/selection/MinigameSelection.h"
#include "game/hub/wallet/CurrencySpread.h"

DESCRIBE(Spectacle) {}

// Arrows that he doesn't see now, as those to the lawn from within the earth, disturb nobody; nor does he miss much who
// is only led back to work.
static bool isLed() {
    const bool hasGoal = World::running<Tutorial_Indicator_ArrowScroll>() && !Tutorial_Arrow_Manager::GivesWay();
    return hasGoal || Tutorial_Focus_Pointer::IsFocusing() || HandHint::IsAnyPointing();
}
bool Calm::isWatching() {
    const int page = World::running<MinigameSelection>() ? 1 : 0; // the yard's own, which is always open
    return PopupManager::Count() > page || Moment::isOn() || World::running<CurrencySpread>() ||
           World::running<Spectacle>();
}

// On a ladder, in the air or in his hole he only waits to go on.
static bool isUnderWay(const Ref<SceneObject>& player) {
    const Ref<CapsuleMover> feet = player ? player->get<CapsuleMover>() : nullptr;
    const Ref<EarthCut> earth = EarthCut::present();
    return (feet && !feet->grounded()) || (earth && earth->isOpen());
}

Task<> Calm::lasting(float seconds, std::string window) {
    // Nobody is asked two different things in one rest.
    static struct {
        std::string window;
        double time = -INFINITY; // seconds
    } latest;
    constexpr float still = 0.2f, pause = 45; // metres; seconds after another kind of window
    float calm = 0;
    int visit = 0;
    vec3 spot{0};
    while (calm < seconds) {
        const Ref<SceneObject> player = World::findByTag("Player");
        const vec3 place = player ? player->position() : vec3(0);
        const bool isElsewhere = visit != Scenes::active().visit || glm::distance(place, spot) > still;
        const bool isNext = window != latest.window && gameClock.time < latest.time + pause;
        if (isNext || isElsewhere || isUnderWay(player) || isLed() || isWatching() || UINotificationText::IsShown() ||
            !Input::touches().empty()) {
            calm = 0;
            visit = Scenes::active().visit;
            spot = place;
        }
        co_await nextFrame();
        calm += gameClock.deltaTime;
    }
    latest = {window, gameClock.time};
}
