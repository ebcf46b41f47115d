#include "game/dig/player/FieldGuide.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/tween/Tween.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/RideHome.h"
#include "game/dig/player/dig/DigController.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(FieldGuide) { FIELDS(_words) }

static bool IsBelow(vec3 place) {
    constexpr float crater = -2; // metres: he may only run through one
    return place.y < crater;
}

void FieldGuide::onFirstFrame() {
    _tool = get<Movement::IDigController>();
    _pickaxe = get<Movement::DigController>();
    _motor = get<Movement::DiggerCharacterMotor>();
    _ground = World::find<TerrainRuntime>();
    _goal = SceneObject::create("FieldGoal");
    _tool->OnActualDigPerformed.add(this, [this] {
        Tutorial_Arrow_Manager::StopLeadingTo(_goal);
        _told.reset();
        _hasLed = false;
    });
    _tool->OnDigPerformed.add(this, [this](vec3 hole) {
        if (!IsBelow(_stand)) _entrance = hole;
        std::erase_if(_wayDown, [this](vec3 place) { return place.y < _stand.y; }); // from here on he digs another one
    });
    if (!_ground) return;
    _ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        if (edit.renews(_ground->field().open())) _entrance.reset(), _wayDown.clear();
    });
}
void FieldGuide::onDestroy() { World::destroy(_goal); }

bool FieldGuide::IsInField() const { return !_ground || _ground->field().isOpen(object().position()); }

bool FieldGuide::LeadsIdlers() const {
    return _tool->BelongsInField() && (IsBelow(_stand) ? _onward.has_value() : !IsInField());
}

// One place a metre, the last one lowest.
void FieldGuide::NoteWayDown() {
    constexpr float each = 1; // metre
    if (_wayDown.empty() || _stand.y < _wayDown.back().y - each) _wayDown.push_back(_stand);
}

// Over the edge on which he stands, where he has been deeper in this hole.
std::optional<vec3> FieldGuide::GoesOn() const {
    constexpr float deeper = 2, far = 9, over = 1; // metres; the last one above his place, past small humps
    const auto next = std::ranges::find_if(_wayDown, [&](vec3 place) { return place.y < _stand.y - deeper; });
    if (next == _wayDown.end()) return {};
    const vec3 goal(next->x, _stand.y, next->z), way = goal - _stand;
    const float length = glm::length(way);
    float distance;
    vec3 normal;
    if (length > far || length < 0.1f) return {};
    if (_ground->field().ray(_stand + axisUp * over, way / length, length, distance, normal)) return {};
    return goal;
}

// Who has read a window may have something better to do by then.
void FieldGuide::LeadIdler() {
    constexpr float patience = 2; // seconds, less than that of hands at gifts
    const bool isLed = Tutorial_Arrow_Manager::IsPointing(), reads = PopupManager::Count() > 0;
    const bool isCalled = isLed || reads || Moment::isOn() || HandHint::IsAnyPointing() || !Input::touches().empty();
    const vec3 before = std::exchange(_stand, object().position());
    if (IsBelow(_stand) && !IsBelow(before)) _entrance = _stand;
    if (IsBelow(_stand)) NoteWayDown();
    _onward = _pickaxe && IsBelow(_stand) && _motor->IsGrounded() ? GoesOn() : std::nullopt;
    _idle = isCalled || before != _stand || !LeadsIdlers() ? 0 : _idle + gameClock.deltaTime;
    if (_ground) FollowGoal();
    if (_idle > patience) Lead(true);
    if (reads || (IsBelow(_stand) && !LeadsIdlers())) Tutorial_Arrow_Manager::StopLeadingTo(_goal);
}

// His own hole, and on to its end, so that he digs on where he was. Who has none is there wherever he enters the field.
void FieldGuide::FollowGoal() {
    const vec3 goal = (IsBelow(_stand) ? _onward : _entrance).value_or(_stand);
    _goal->setPosition(InField({goal.x, _stand.y, goal.z}));
}

void FieldGuide::Lead(bool givesWay) {
    constexpr float size = 0.45f; // his hole lies flat: a large arrow would hang over what stands behind it
    _hasLed = true;
    Tutorial_Arrow_Manager::PointTo({.Start = &object(), .End = _goal, .Scale = size, .GivesWay = givesWay});
}

void FieldGuide::onFrame() {
    LeadIdler();
    if (!_pickaxe) return;
    if (IsBelow(_stand)) _told.reset();
    constexpr float moment = 0.3f;                                  // seconds
    if (_told && IsInField()) Tutorial_Arrow_Manager::Rest(moment); // he has come to dig
    const bool wasVain =
        std::exchange(_isVain, _pickaxe->CurrentState() == Movement::DigState::AnimationOnly && _motor->IsGrounded());
    if (!_isVain || wasVain || !_ground) return;
    constexpr float lawn = -1; // metres
    const vec3 here = object().position();
    const Ref<RideHome> ride = get<RideHome>();
    if (here.y < lawn || (ride && ride->IsOn()) || Moment::isOn()) return; // he has found it, or is celebrated for it
    if (InField(here) == here) return;                                     // on something that stands in the field
    if (HandHint::IsAnyPointing() && !_told) { // to something better; who strikes on wants to dig
        _told = here;
        return;
    }
    UINotificationText::Push(_words);
    if (HopsIn()) return Tutorial_Arrow_Manager::Stop();
    Lead(false);
}

vec3 FieldGuide::InField(vec3 place) const {
    constexpr float inside = 4; // metres beyond the border stones
    const Bounds field = _ground->field().open();
    for (int axis : {0, 2}) place[axis] = std::clamp(place[axis], field.min[axis] + inside, field.max[axis] - inside);
    return place;
}

// To where arrows would lead him, his own hole first: who stands near is there with the next stroke, and so is whoever
// goes on striking at the market.
bool FieldGuide::HopsIn() {
    constexpr float near = 6.5f, market = 30, aside = 3, body = 0.5f; // metres
    constexpr float swings = 0.5f;                                    // seconds
    const vec3 here = object().position();
    const float far = std::exchange(_told, here) == here ? market : near;
    for (const vec3 way : {vec3(0), axisRight, -axisRight, axisForward, -axisForward}) {
        Movement::Leap hop{
            .from = here, .to = InField(_goal->position() + way * aside), .rise = 0.9f, .seconds = 0.55f};
        const float length = glm::distance(here, hop.to), more = std::max(length / near, 1.f); // past stalls, too
        hop.rise *= more, hop.seconds *= std::sqrt(more);
        if (length > far || !hop.IsFree(object())) continue;
        if (!Physics::overlapSphere(hop.to, body, Layers::mask({"Default"})).empty()) continue;
        delayedCall(swings, [this, hop] {
            if (object().position() == hop.from) _motor->Begin(hop);
        }).endWith(this);
        return true;
    }
    return false;
}

} // namespace DiggerMode::Character
