/*
 * Turns clicks and drags into answers of the yard. A click becomes a ray from the main camera and
 * is offered to pets, then the hero, then keepsakes; the first hit ends it, and only a miss of all
 * of them can plant a flower, which also calls the pets. Drags go to the yard's eye, if one is
 * running.
 */
#include "game/hub/yard/YardTouch.h"

#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "game/core/impact/Impact.h"
#include "game/hub/booths/YardEye.h"
#include "game/hub/yard/Keepsake.h"
#include "game/hub/yard/YardHero.h"
#include "game/hub/yard/YardPets.h"

DESCRIBE(YardTouch) {
    NEEDED(_pets, _hero, _flowers)
    FIELDS(_most)
}

// Fingers are wider than figures.
static bool hits(const Ray& ray, const SceneObject& figure, float height) {
    // Takes the part of the way that lies across the ray, from the figure's middle; a height of 1
    // is hit within 0.6 metres. The ray's direction must have length 1.
    const vec3 way = figure.toWorld({0, height / 2, 0}) - ray.origin;
    return glm::length(way - ray.direction * glm::dot(way, ray.direction)) < height * 0.6f;
}

void YardTouch::onPointerClick(const PointerEvent& event) {
    const Ref<Camera> camera = Camera::main();
    if (!camera) return;
    const Ray ray = camera->ray(event.position);
    Ref<YardPet> nearest;
    for (const Ref<YardPet>& pet : _pets->All())
        if (hits(ray, pet->object(), 1) && (!nearest || pet->Place().y < nearest->Place().y)) nearest = pet;
    if (nearest) return nearest->Stroke();
    if (hits(ray, _hero->object(), 1.3f)) return _hero->Cheer();
    for (const Ref<Keepsake>& keepsake : World::findAll<Keepsake>())
        if (keepsake->IsUnder(ray)) return keepsake->Stroke();
    // The blossom opens under the finger, a little over the lawn.
    constexpr float blossom = 0.45f, reach = 12.5f; // metres; behind the booths nobody would see it
    // From 3 metres up, a ray that falls 0.3 a metre gets 8.5 metres far. A level ray divides by
    // zero, and the infinite result fails one of the bounds.
    if (const float far = (blossom - ray.origin.y) / ray.direction.y; far > 0 && far < reach) {
        const vec3 place = ray.origin + ray.direction * far;
        Plant({place.x, 0, place.z});
    }
}

void YardTouch::Plant(vec3 place) {
    grown.push_back(
        World::instantiate(effectRandom.pick(_flowers), place, fromEuler(0, effectRandom.range(150.0f, 210.0f), 0)));
    // The oldest stands in front: with 24 allowed, the 25th flower removes the first.
    if (int(grown.size()) > _most) {
        World::destroy(grown.front());
        grown.pop_front();
    }
    Impact::play("flower", place);
    _pets->Call(place);
}

void YardTouch::onDrag(const PointerEvent& event) {
    constexpr float metresAcross = 9; // for a finger from one side to the other
    if (const Ref<YardEye> eye = World::running<YardEye>())
        eye->Pull(-event.moved.x / Interface::screenSize().x * metresAcross);
}
void YardTouch::onDragEnd(const PointerEvent&) {
    if (const Ref<YardEye> eye = World::running<YardEye>()) eye->LetGo();
}
