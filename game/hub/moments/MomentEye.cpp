/*
 * Chooses a side from which the middle is well seen, then blends the picture from the player's own
 * eye to there. `begin` must come first, as it finds the camera and settles heading and reach;
 * `show` then places the picture for a given part of the way, and `end` gives it back. `moveTo`
 * swaps the goal in between.
 */
#include "game/hub/moments/MomentEye.h"

#include "engine/physics/Physics.h"
#include "engine/render/world/SceneLook.h"
#include "engine/scene/World.h"

DESCRIBE(MomentEye::Place) { FIELDS(distance, lens, height, aim, turn, leavesHero, there, back, sunny) }

MomentEye::Place MomentEye::Place::towards(const Place& next, float part) const {
    // What isn't blended, such as `leavesHero` and the times, stays that of the place it starts
    // from.
    Place between = *this;
    for (float Place::* value : {&Place::distance, &Place::height, &Place::aim, &Place::turn})
        between.*value = lerp(this->*value, next.*value, part);
    return between;
}

void MomentEye::begin(const Place& wanted, vec3 middle, std::optional<vec3> hero) {
    end();
    place = wanted;
    camera = Camera::main();
    if (!camera) return;
    if (place.lens > 0)
        place.distance *= std::tan(glm::radians(place.lens / 2)) / std::tan(glm::radians(camera->fieldOfView() / 2));
    const float own = yawOf(hero.value_or(camera->object().position()) - middle);
    const Ref<SceneObject> seen = hero ? nullptr : World::findByTag("Player"); // beside it he may stand in the way
    float best = 0;
    // In order of preference: a later turn must beat the best so far by half a metre. After a 7,
    // 7.4 loses and 7.5 wins.
    for (const float turn : {place.turn, -place.turn, place.turn / 2, 0.f}) {
        const float heading = own + turn, room = free(middle, heading, Layers::mask({"Ground", "Terrain"}));
        // Counts like metres of room, and against a side that looks away from the sun.
        const float sun = place.sunny * dot(fromEuler(0, heading, 0) * axisForward, SceneLook::now().toSun);
        const float good = room + freeView(middle, heading, seen) + sun;
        if (good < best + 0.5f) continue;
        best = good;
        reach = room;
        yaw = heading;
    }
}

constexpr float far = 8; // metres; whoever looks from there looks over everything

float MomentEye::free(vec3 middle, float heading, LayerMask walls) const {
    constexpr float size = 0.3f, least = 2.2f; // metres
    // From so far no wall is looked for, and the wanted distance stands.
    if (place.distance > far) return place.distance;
    const vec3 way = fromEuler(0, heading, 0) * vec3(0, place.height, place.distance);
    const CastHit wall =
        Physics::castSphere(middle, size, normalized(way), glm::length(way), walls, World::findByTag("Player"));
    return wall ? std::max(wall.distance, least) : place.distance;
}

// Each free way to what is seen, or to a pet beside it, is worth a metre.
float MomentEye::freeView(vec3 middle, float heading, const Ref<SceneObject>& seen) const {
    constexpr float size = 0.3f; // metres
    if (place.distance > far) return 0;
    const quat ahead = fromEuler(0, heading, 0);
    const vec3 eye = middle + ahead * vec3(0, place.height, place.distance);
    float all = 0;
    // Five casts, 1.1 metres apart, all end at the same eye, so a side gains from 0 to 5.
    for (const float aside : {-2.2f, -1.1f, 0.f, 1.1f, 2.2f}) {
        const vec3 from = middle + ahead * axisRight * aside, way = eye - from;
        const CastHit thing =
            Physics::castSphere(from, size, normalized(way), glm::length(way), Physics::everything, seen);
        all += thing ? 0 : 1;
    }
    return all;
}

// Takes the distance as it is: no walls are tested and `lens` isn't converted.
void MomentEye::moveTo(const Place& next, float heading) {
    place = next;
    reach = next.distance;
    yaw = heading;
}

void MomentEye::show(vec3 middle, float way) {
    if (!camera || place.distance <= 0) return;
    if (way <= 0) {
        if (std::exchange(isAway, false)) camera->setPictureEye({}); // others may want it, too
        return;
    }
    isAway = true;
    const vec3 eye = camera->object().position(), off = eye - middle;
    const float heading = lerpAngle(yawOf(off), yaw, way);
    // Level distance only, as height is blended by itself below: an eye off by (3, 2, 4) is 5
    // away, and halfway to a reach of 3 it is at 4.
    const float radius = lerp(glm::length(vec2(off.x, off.z)), reach, way);
    const vec3 seen = middle + fromEuler(0, heading, 0) * vec3(0, lerp(off.y, place.height, way), radius);
    // The hero glides from where he stands in the player's own picture to the middle of this one.
    const quat beside = glm::inverse(lookRotation(middle - eye)) * camera->object().rotation();
    // Both turns are kept relative to looking straight at the middle, so at 0 the view is exactly
    // the player's own and at 1 it looks at `aim`.
    const vec3 goal = middle + fromEuler(0, yaw, 0) * vec3(0, place.height, reach);
    const quat above = glm::inverse(lookRotation(middle - goal)) * lookRotation(middle + axisUp * place.aim - goal);
    const vec3 ahead = lookRotation(middle - seen) * slerp(beside, above, way) * axisForward; // upright all the way
    camera->setPictureEye(Camera::Eye{seen, lookRotation(ahead), place.leavesHero});
}

void MomentEye::end() {
    // The flag makes a second call harmless, and `begin` relies on this to give back the former
    // camera before it takes another.
    if (camera && std::exchange(isAway, false)) camera->setPictureEye({});
    camera = nullptr;
}
