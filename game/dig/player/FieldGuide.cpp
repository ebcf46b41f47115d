#include "game/dig/player/FieldGuide.h"

#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/RideHome.h"
#include "game/dig/player/dig/DigController.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace DiggerMode::Character {

DESCRIBE(FieldGuide) { FIELDS(_words) }

void FieldGuide::onFirstFrame() {
    _pickaxe = get<Movement::DigController>();
    _motor = get<Movement::DiggerCharacterMotor>();
    _ground = World::find<TerrainRuntime>();
    _goal = SceneObject::create("FieldGoal");
    _pickaxe->OnActualDigPerformed.add(this, [this] { Tutorial_Arrow_Manager::StopLeadingTo(_goal); });
}
void FieldGuide::onDestroy() { World::destroy(_goal); }

void FieldGuide::onFrame() {
    const bool wasVain =
        std::exchange(_isVain, _pickaxe->CurrentState() == Movement::DigState::AnimationOnly && _motor->IsGrounded());
    if (!_isVain || wasVain || !_ground) return;
    constexpr float lawn = -1, inside = 2; // metres; beyond the border stones
    const Bounds field = _ground->field().open();
    vec3 place = object().position();
    const Ref<RideHome> ride = get<RideHome>();
    if (place.y < lawn || (ride && ride->IsOn())) return; // he has found it, or is seen on his way from there
    for (int axis : {0, 2}) place[axis] = std::clamp(place[axis], field.min[axis] + inside, field.max[axis] - inside);
    if (place == object().position()) return; // on something that stands in the field
    _goal->setPosition(place);
    UINotificationText::Push(_words);
    Tutorial_Arrow_Manager::PointTo({.Start = &object(), .End = _goal});
}

} // namespace DiggerMode::Character
