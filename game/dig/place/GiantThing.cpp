#include "game/dig/place/GiantThing.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/Leap.h"

using DiggerMode::Character::Movement::Leap;

DESCRIBE(GiantThing) { FIELDS(_radius, _spares) }

void GiantThing::onCreate() {
    _body = get<RigidBody>();
    _home = object().position();
    _homeRotation = object().rotation();
}

void GiantThing::onFirstFrame() {
    const Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    if (!ground) return;
    _field = ground->field().open();
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        if (edit.renews(_field)) _groundCameBack = true;
    });
}

void GiantThing::onStep(float dt) {
    if (std::exchange(_groundCameBack, false)) {
        _hasLeftShaft = false;
        return GoHome();
    }
    if (_leap.active()) return;
    if (_popsOut) return Rise(dt);
    if (!_hasLeftShaft && LeavesShafts() && FillsItsShaft()) {
        _hasLeftShaft = true; // once: where the ground is gone at home, too, it stays down there
        return GoHome();
    }
    if (!LiesOnSomebody()) return;
    PopOut();
    Impact::play("land_hard", object().position());
}

// It lands at home, or else towards the middle of the field, where nobody has dug: it must not come down on him once
// more.
void GiantThing::PopOut() {
    constexpr float flight = 1.7f, deep = 1, step = 0.5f, farthest = 20; // seconds aside; metres
    const vec3 here = object().position(), middle = _field.center() - here;
    const vec3 way = normalized(vec3(middle.x, 0, middle.z));
    const Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    float far = 0, whole = 0;
    for (; ground && whole < 2 * _radius && far < farthest; far += step)
        whole = ground->field().solid(vec3(here.x, -deep, here.z) + way * far) ? whole + step : 0;
    _aside = way * ((far - _radius) / flight);
    _popsOut = true;
    Hold();
}

// Straight up until it is out: no bend of the shaft throws it back onto who dug that.
void GiantThing::Rise(float dt) {
    constexpr float height = 3; // metres above its old place
    const float left = _home.y + height - object().position().y;
    const vec3 up = axisUp * std::sqrt(2 * -Physics::gravity.y * std::max(left, 0.f));
    const vec3 velocity = up + (left < height ? _aside : vec3(0));
    if (left > 0.2f) return object().setPosition(object().position() + velocity * dt);
    if (IsHomeWhole()) return GoHome(); // beside its hill it would roll back into the hole
    _popsOut = false;
    LetGo();
    _body->setVelocity(velocity);
}

bool GiantThing::IsHomeWhole() const {
    constexpr float earth = 0.7f; // metres, to all sides of a place so far below it
    const Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    return ground && ground->field().distanceAt(_home - axisUp) < -earth;
}

bool GiantThing::LiesOnSomebody() const {
    for (const Ref<Collider>& one : Physics::overlapSphere(Middle(), _radius * 1.15f, _spares, &object())) {
        const vec3 way = one->bounds().center() - Middle();
        if (-way.y > glm::length(vec2(way.x, way.z))) return true;
    }
    return false;
}

// Whoever dug it flew out before it came down.
bool GiantThing::FillsItsShaft() const {
    constexpr float rests = 0.1f; // metres a second
    return object().position().y < _home.y - 2 * _radius && glm::length(_body->velocity()) < rests;
}

// In one leap, with the earth that comes back: whoever looks sees where it went.
void GiantThing::GoHome() {
    constexpr float near = 0.5f, leaps = 0.8f, rise = 5; // metres, seconds, metres
    _popsOut = false;
    _leap.kill();
    const float deepest = _home.y - 2 * _radius; // right below the lawn that has closed over it
    const vec3 place = object().position(), from(place.x, std::max(place.y, deepest), place.z);
    if (glm::distance(from, _home) < near) return Settle();
    Hold();
    const Leap leap{.from = from, .to = _home, .rise = rise + _home.y - from.y};
    auto fly = [this, leap, turned = object().rotation()](float way) {
        object().setPose(leap.At(way), slerp(turned, _homeRotation, way));
    };
    _leap = sequence()
                .append(numberTo(this, 0, 1, leaps, fly))
                .call([this] {
                    Settle();
                    if (StandsOnGround()) Thud(_home, 1);
                })
                .endWith(this);
}

void GiantThing::Settle() {
    LetGo();
    _body->setVelocity(vec3(0));
    _body->setAngularVelocity(vec3(0));
    object().setPose(_home, _homeRotation);
}

void GiantThing::Thud(vec3 place, float size) const {
    Impact::play("thud", place, {.tint = TerrainRenderer::dustAt(place), .size = size * _radius});
}

void GiantThing::Hold() {
    _body->setKinematic(true);
    if (auto model = get<ModelRenderer>()) model->setGivesWay(false);
}

void GiantThing::LetGo() {
    _body->setKinematic(false);
    if (auto model = get<ModelRenderer>()) model->setGivesWay(true);
}
