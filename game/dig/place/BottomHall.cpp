/*
 * Keeps the things at the bottom hidden until the player is less than 14 metres above the floor,
 * then sets them up round him. onFrame decides when they show and when they have to be set up
 * again, Arrange looks for the best angle, and HasRoom judges each thing at that angle. GiveAway
 * takes the cup away, opens the chest and raises parties, by which the next Arrange picks other
 * guests for the front places.
 */
#include "game/dig/place/BottomHall.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/dig/bots/Dwellers.h"

DESCRIBE(BottomHall) {
    NEEDED(_things, _cup, _chest)
    FIELDS(_guests)
}

void BottomHall::onFirstFrame() {
    _player = World::findByTag("Player");
    _ground = World::find<TerrainRuntime>();
    _things->setActive(false);
    Impact::expect("coins_jump");
}

vec3 BottomHall::Middle() const {
    constexpr vec3 middle{1.1f, 0, 3}; // of its places
    // Turned along with the things, so it holds for whichever angle Arrange has chosen.
    return _things->position() + _things->rotation() * middle;
}

void BottomHall::GiveAway() {
    if (!_things->active()) return;
    parties++;
    Impact::play("goal", _cup->position());
    _cup->setActive(false);
    // Arrange switches the chest off where it has no room; then no coins leap either.
    if (!_chest->active()) return;
    _chest->get<Animator>()->setBool("IsOpen", true);
    for (float seconds : {0.15f, 0.4f, 0.65f, 0.9f, 1.3f, 1.7f, 2.1f})
        delayedCall(seconds, [this] { Impact::play("coins_jump", _chest->position() + axisUp); }).endWith(this);
}

void BottomHall::onFrame() {
    Ref<Camera> camera = Camera::main();
    if (!_player || !_ground || !camera) return;
    constexpr float seen = 14, inside = 5, stray = 2; // metres above the floor, and aside
    const View eye = camera->view();
    const vec3 floor = object().position(), player = _player->position();
    const float height = player.y - floor.y;
    const vec3 aside = player - _things->position();
    const bool wasShown = _things->active(), comes = height < seen;
    // The remainder takes the short way round: from 350 to 10 degrees is a turn of 20, not of 340.
    const float now = yawOf(eye.rotation * axisForward), turned = std::abs(std::remainder(now - heading, 360.f));
    // They are moved after him only while he is more than 5 metres up. Lower down they stay put,
    // however he walks or looks.
    const bool strays = height > inside && (glm::length(vec2(aside.x, aside.z)) > stray || turned > 15);
    // The player's height makes them appear, but they vanish only when the eye has left as well,
    // as he may be brought up ahead of the camera.
    _things->setActive(comes || (wasShown && eye.position.y - floor.y < seen)); // the eye may stay a moment longer
    if (comes && (!wasShown || strays)) Arrange(player, now);
}

void BottomHall::Invite() const {
    std::vector<Ref<DiggerMode::NPC::Dweller>> friends = World::findAll<DiggerMode::NPC::Dweller>(true);
    std::erase_if(friends, [](const auto& one) { return !one->IsFriend(); });
    // With three friends and one party so far, the places get friends 1, 2 and 0. Without friends
    // the loop doesn't run, so nothing is divided by zero; guests beyond their number keep their
    // model.
    for (size_t place = 0; place < std::min(friends.size(), _guests.size()); place++)
        _guests[place]->setModel(friends[(place + parties) % friends.size()]->get<ModelRenderer>()->model());
}

void BottomHall::Arrange(vec3 middle, float ahead) {
    Invite();
    heading = ahead;
    _cup->setActive(true);
    _things->setPosition({middle.x, object().position().y, middle.z});
    auto turn = [&](float degrees) { _things->setRotation(fromEuler(0, heading + degrees, 0)); };
    // Taken from the heading without the angle on trial, so that "behind him" means the same for
    // all of them.
    const vec3 away = fromEuler(0, heading, 0) * axisForward;
    auto hasRoom = [&](const Ref<SceneObject>& thing) { return HasRoom(*thing, middle, away); };
    float best = 0;
    int most = -1;
    // Only a greater worth replaces the best, so among equals the earlier angle wins, and 0 is
    // tried first.
    for (float degrees : {0, 20, -20, 40, -40, -60, -80, -100, -112}) {
        turn(degrees);
        int worth = 0; // what stands first counts more than all behind it
        // Each thing is a binary digit. Of three, the first alone is worth 4, the other two
        // together 3. An int holds this for up to 31 things.
        for (const Ref<SceneObject>& thing : _things->children()) worth = 2 * worth + hasRoom(thing);
        if (worth > most) most = worth, best = degrees;
    }
    // The loop has left them at the last angle, and the test below depends on where they stand.
    turn(best);
    for (const Ref<SceneObject>& thing : _things->children()) thing->setActive(hasRoom(thing));
    if (_chest->active()) _chest->get<Animator>()->setBool("IsOpen", false);
}

// Clear of walls, and so far behind him that it doesn't stick out of the earth that is cut open there.
bool BottomHall::HasRoom(const SceneObject& thing, vec3 player, vec3 away) const {
    constexpr float height = 1;                                  // metres
    const Ref<ModelRenderer> model = thing.get<ModelRenderer>(); // lamps have none
    const vec3 place = thing.position(), size = model ? model->bounds().size() : vec3(0);
    // Half the mean of width and depth: 2 by 1 metres gives 0.75.
    const float radius = (size.x + size.z) / 4;
    // The distance beyond the player, along the eye's direction. A lamp has radius 0 and just
    // mustn't stand before him.
    if (glm::dot(place - player, away) < 0.6f * radius) return false;
    return std::ranges::all_of(std::array{axisRight, -axisRight, axisForward, -axisForward}, [&](vec3 side) {
        const vec3 rim = vec3(place.x, object().position().y + height, place.z) + side * radius;
        // A point outside the field counts as no room.
        return _ground->field().covers(rim) && !_ground->field().solid(rim);
    });
}
