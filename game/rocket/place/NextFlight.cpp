#include "game/rocket/place/NextFlight.h"

#include "engine/base/Clock.h"
#include "engine/camera/OrbitRig.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/goods/ShopStall.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/place/SummitFriends.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(NextFlight) {}

constexpr float patience = 4, soon = 0.2f; // seconds; questions that wait for calm come before
constexpr float tip = 0.4f;                // metres that it hangs over a rocket

void NextFlight::onFirstFrame() {
    FirstVisit::onFirstFrame();
    StartAnew();
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) { LookRound(); });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](auto& event) {
        if (!event.IsPlayer()) return;
        StartAnew();
        _vain = patience - soon; // he goes on at once
    });
    // He sees what a pet is good for: with rockets, or in the air if he has collected enough.
    ZTL_Static::BoostFactor.eventValueChanged.add(this, [this] { _vain = patience - soon; });
    // Who is led on from an egg runs past the others.
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Subscribe(this, [this] { _vain = patience; });
    ZTL_Gacha_Static::Instance().Started.add(this, [this] { _hasHatched = true; });
}
void NextFlight::LookRound() {
    _others.clear();
    for (const Ref<ShopStall>& stall : World::findAll<ShopStall>()) _others.push_back(&stall->object());
    for (const Ref<FieldVisitor>& visitor : World::findAll<FieldVisitor>(true)) _others.push_back(&visitor->object());
}
void NextFlight::StartAnew() {
    _before = _rockets = Data_ZTL::Rocket().value();
    _vain = 0;
    _hasHatched = false;
}

// Past a rocket or an egg he may run straight on to the runway. Only a hedge turns him to where he is led.
void NextFlight::LeadRunner(const ZTL_Space& space) const {
    const ZTL_Player& player = *ZTL_Static::Player;
    const Ref<SceneObject> led = Tutorial_Arrow_Manager::Goal();
    const vec3 goal = led ? led->position() : space.Airport()->Pointer()->position();
    Camera::main()->get<OrbitRig>()->lead(player.GUI()->JoystickMove()->direction(), goal,
                                          IsLedHere() && IsReady() ? 25 : 0);
}

// With clearly more rockets than last time. Where that would take minutes, a good handful is enough: flights pay, too,
// and each goes higher than the one before. A new pet flies with him at once.
bool NextFlight::IsReady() const {
    constexpr double clearly = 0.4, handful = 18; // part of what he had; rockets
    const double each = ZTL_Static::BoostFactor.value() + Factory_ZTL_Space::Current()->UsualBoost();
    return _hasHatched || _rockets - _before > std::min(clearly * _before, handful * each);
}

// Through all that lie on his way, and on to the next.
bool NextFlight::IsFollowing() const { return IsLedHere() || _vain >= patience - soon; }

void NextFlight::onAfterFrame() {
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    if (!space || !ZTL_Static::Player || !Camera::main() || ZTL_Static::Player->Character()->IsFlightInProgress())
        return;
    LeadRunner(*space);
    const double rockets = Data_ZTL::Rocket().value();
    if (std::exchange(_rockets, rockets) != rockets) _vain = IsFollowing() ? patience : 0;
    if (PopupManager::Count()) return;
    _vain += gameClock.deltaTime;
    if (IsReady())
        object().setPosition(space->Airport()->Pointer()->position());
    else if (!IsLedHere() || IsOver(*space->RocketSpawner()))
        object().setPosition(RocketInSight(*space->RocketSpawner()) + axisUp * tip);
}

// Somebody has it, or he hasn't seen what the arrow meant, or he has gone elsewhere.
bool NextFlight::IsOver(const ZTL_RocketSpawner& field) {
    constexpr float far = 20, same = 0.5f; // metres
    const vec3 rocket = object().position() - axisUp * tip;
    const bool isOld = _vain > 2 * patience;
    if (isOld) _vain = patience;
    return isOld || glm::distance(field.Nearest(rocket), rocket) > same ||
           glm::distance(rocket, ZTL_Static::Player->object().position()) > far;
}

// Degrees, as the eye sees it, from the next stall, sign or visitor: the arrow over it would seem to mean them.
float NextFlight::AsideOfOthers(vec3 rocket) const {
    constexpr float free = 16;
    const vec3 eye = Camera::main()->object().position();
    float least = free;
    for (const Ref<SceneObject>& other : _others)
        if (other && other->active())
            least = std::min(least, std::abs(shortestAngle(yawOf(rocket - eye), yawOf(other->position() - eye))));
    return least;
}

// Before him, as the eye sees it, where he runs through the most others on his way; well inside the field.
vec3 NextFlight::RocketInSight(const ZTL_RocketSpawner& field) const {
    constexpr float before = 14, least = 5, inside = 11; // metres
    const vec3 middle = field.object().position(), player = ZTL_Static::Player->object().position();
    const vec3 ahead = normalized(Camera::main()->object().forward() * vec3(1, 0, 1)) * before;
    vec3 best = middle;
    float most = -1;
    for (const float aside : {0.f, 35.f, -35.f, 70.f, -70.f}) { // degrees
        const vec3 off = glm::clamp(player + angleAxis(aside, axisUp) * ahead - middle, vec3(-inside), vec3(inside));
        if (glm::distance(middle + off, player) < least) continue;
        const vec3 rocket = field.Nearest(middle + off);
        const float worth = AsideOfOthers(rocket) * float(field.CountAlong(player, rocket));
        if (worth > most) most = worth, best = rocket;
    }
    return best;
}

bool NextFlight::IsDue() const {
    const bool isBusy = PopupManager::Count() || ZTL_Static::Player->Character()->IsFlightInProgress();
    return Data_ZTL::IsTutorialComplete(RocketLesson::RocketCounter) && !isBusy && (IsReady() || _vain >= patience);
}
