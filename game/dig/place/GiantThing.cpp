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

void GiantThing::PopOut() {
    _popsOut = true;
    Hold();
}

// Straight up until it is out: no bend of the shaft throws it back onto who dug that.
void GiantThing::Rise(float dt) {
    constexpr float height = 3; // metres above its old place
    const float left = _home.y + height - object().position().y;
    const vec3 up = axisUp * std::sqrt(2 * -Physics::gravity.y * std::max(left, 0.f));
    if (left > 0.2f) return object().setPosition(object().position() + up * dt);
    LeapTo(IsHomeWhole() ? _home : OnLawn());
}

// Towards the middle of the field, where the lawn is flat and nobody has dug: from a slope it would roll back into the
// hole, and come down on him once more.
vec3 GiantThing::OnLawn() const {
    constexpr float deep = 1, step = 0.5f, farthest = 30; // metres; the first one also up
    const vec3 here = object().position() * vec3(1, 0, 1), middle = _field.center() * vec3(1, 0, 1);
    const vec3 way = normalized(middle - here);
    const Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    const auto isFlat = [&](vec3 lawn) {
        return ground->field().solid(lawn - axisUp * deep) && !ground->field().solid(lawn + axisUp * deep);
    };
    float far = 0, whole = 0;
    for (; ground && whole < 2 * _radius && far < farthest; far += step)
        whole = isFlat(here + way * far) ? whole + step : 0;
    return here + way * (far - _radius);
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

// In one leap, as with the earth that comes back: whoever looks sees where it went.
void GiantThing::LeapTo(vec3 place) {
    constexpr float near = 0.5f, leaps = 0.8f, rise = 5; // metres, seconds, metres
    _popsOut = false;
    _leap.kill();
    const float deepest = _home.y - 2 * _radius; // right below the lawn that has closed over it
    vec3 from = object().position();
    from.y = std::max(from.y, deepest);
    if (glm::distance(from, place) < near) return Settle(place);
    Hold();
    const Leap leap{.from = from, .to = place, .rise = rise + std::max(place.y - from.y, 0.f)};
    auto fly = [this, leap, turned = object().rotation()](float way) {
        object().setPose(leap.At(way), slerp(turned, _homeRotation, way));
    };
    _leap = sequence()
                .append(numberTo(this, 0, 1, leaps, fly))
                .call([this, place] {
                    Settle(place);
                    if (StandsOnGround()) Thud(place, 1);
                })
                .endWith(this);
}

void GiantThing::Settle(vec3 place) {
    LetGo();
    _body->setVelocity(vec3(0));
    _body->setAngularVelocity(vec3(0));
    object().setPose(place, _homeRotation);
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
