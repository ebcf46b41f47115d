#include "game/bomb/player/SmokeFigures.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/WallSights.h"
#include "engine/scene/World.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/ChainBlast.h"
#include "game/bomb/player/NextOf.h"
#include "game/dig/bots/Dwellers.h"

namespace BombMode::Character {

DESCRIBE(SmokeFigures) {
    NEEDED(_figures, _last)
    d.order(3); // after the earth was cut
}

void SmokeFigures::onFirstFrame() {
    object().setLocalScale(vec3(0));
    dwellers = World::find<DiggerMode::NPC::Dwellers>();
    chain = World::find<ChainBlast>();
    thrower = World::findByTag<Movement::BombController>("Player");
    if (!thrower) return;
    for (const std::string& figure : _figures) ModelRenderer::expect(figure);
    ModelRenderer::expect(_last);
    thrower->OnExplosionPerformed.add(this, &Self::Feel);
}

void SmokeFigures::Feel(vec3 blast) {
    constexpr int every = 3; // blasts
    if (++blasts < every || age >= 0 || (dwellers && dwellers->IsSomebodyHere()) || (chain && chain->IsOn())) return;
    const Ref<EarthCut> earth = EarthCut::present();
    const float left = earth ? earth->depth() - earth->depthOf(blast.y) : INFINITY;
    constexpr float hall = 8; // metres over the bottom, where the cup itself is what he looks at
    if (left < hall) return;
    blasts = 0;
    from = blast;
    age = 0;
    size = std::sqrt(thrower->HoleRadius() / thrower->plainBomb); // wider blasts are seen from further off
    constexpr float near = 0.15f;                                 // part of the way down
    constexpr float free = 0.45f; // of the hole's radius, where it has laid nothing bare
    const Ref<WallSights> sights = World::running<WallSights>();
    aside = sights && thrower->IsInHole() ? free * thrower->HoleRadius() * sights->freeSide() : 0;
    get<ModelRenderer>()->setModel(earth && left < near * earth->depth() ? _last : nextOf(_figures, next));
}

// Out of the fire, up through the hole, and away.
void SmokeFigures::onAfterFrame() {
    const Ref<Camera> camera = Camera::main();
    if (age < 0 || !camera) return;
    constexpr float burns = 0.3f, grown = 0.65f, fades = 1.4f, gone = 1.75f;     // seconds
    constexpr float large = 2, rises = 1.2f, behind = 0.3f, sways = 8, pace = 5; // metres; degrees, radians a second
    constexpr float room = 1.1f;                                                 // metres from his middle to its own
    age += gameClock.deltaTime;
    const float grows = ease(Ease::OutBack, clamp01((age - burns) / (grown - burns)));
    const float left = 1 - ease(Ease::InCubic, clamp01((age - fades) / (gone - fades)));
    const vec3 toEye = normalized((camera->view().position - from) * vec3(1, 0, 1));
    // The eye follows him down, and so does the smoke.
    const float above = (0.5f + rises * age) * size, over = thrower->object().position().y + 2.5f * size;
    const float height =
        thrower->IsInHole() ? lerp(from.y + above, over, glm::smoothstep(0.f, grown, age)) : from.y + above;
    // Who has thrown from the lawn falls past it: it stays behind him.
    const float before = glm::dot(from - thrower->object().position(), toEye) + room;
    const float back = std::max(behind * size, thrower->IsInHole() ? before : 0);
    const vec3 beside = camera->view().rotation * axisRight * aside * glm::smoothstep(0.f, grown, age);
    const vec3 up = camera->view().rotation * axisUp; // from high above, too, it stands over him in the picture
    object().setPosition(from + beside + up * (height - from.y) - toEye * back);
    object().setRotation(lookRotation(camera->view().position - object().position()) *
                         angleAxis(sways * std::sin(pace * age), axisForward));
    object().setLocalScale(vec3(large * size * grows * left));
    StayInPicture(camera->view());
    if (age > gone) age = -1;
}

void SmokeFigures::StayInPicture(const View& eye) {
    constexpr float counters = 0.11f; // part of the picture, at its upper edge
    const Bounds figure = get<ModelRenderer>()->bounds();
    const vec3 way = figure.center() - eye.position, up = eye.rotation * axisUp;
    const float highest = eye.heightAt(glm::dot(way, eye.rotation * axisForward)) * (0.5f - counters);
    const float over = glm::dot(way, up) + figure.size().y / 2 - highest;
    if (over > 0) object().setPosition(object().position() - up * over);
}

} // namespace BombMode::Character
