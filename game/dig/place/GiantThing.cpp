#include "game/dig/place/GiantThing.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/player/Leap.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/scenes/ScreenTransition.h"
#include "game/market/goods/Presentation.h"

using DiggerMode::Character::Management::ReturnToSurfaceController;
using DiggerMode::Character::Movement::IDigController;
using DiggerMode::Character::Movement::Leap;

DESCRIBE(GiantThing) { FIELDS(_radius, _spares, _blown, _feels, _strokes, _foot, _cry) }

void GiantThing::onCreate() {
    _body = get<RigidBody>();
    _home = object().position();
    _homeRotation = object().rotation();
}

void GiantThing::onFirstFrame() {
    Ref<TerrainRuntime> ground = World::find<TerrainRuntime>();
    if (!ground) return;
    _field = ground->field().open();
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        if (edit.renews(_field)) _groundCameBack = true;
    });
    Ref<SceneObject> player = World::findByTag("Player");
    auto thrower = player ? player->get<IDigController>() : nullptr;
    if (thrower && _strokes > 0) {
        thrower->OnDigPerformed.add(this, &Self::Loosen);
        // Nobody is under it any more: as the curtain opens, it lands where it grew.
        if (auto wayHome = player->get<ReturnToSurfaceController>())
            wayHome->OnReturnedToSurface.add(this, [this] {
                if (_strokes > 0) return;
                GoHome();
                Moment::say("felled", "");
            });
        for (const char* impact : {"loosened", "bump", "thud"}) Impact::expect(impact);
    }
    if (_blown <= 0 || !thrower) return;
    const vec3 side = glm::sign(player->position() - _field.center());
    _entrance = _field.center() + side * _field.size() * 0.5f;
    // The first strike is the player's, and so are all others.
    thrower->OnDigPerformed.add(this, [this, thrower](vec3 blast) { BlowAway(blast, thrower->DigPower()); });
}

void GiantThing::onStep(float dt) {
    if (std::exchange(_groundCameBack, false)) {
        _hasLeftShaft = false;
        return GoHome();
    }
    if (_fall.active()) return;
    if (_blown > 0) {
        StayInField(dt);
        Hurry(dt);
    }
    if (!_hasLeftShaft && _popping <= 0 && FillsHisShaft()) {
        _hasLeftShaft = true; // once: where the ground is gone at home, too, it stays down there
        return GoHome();
    }
    if (_popping <= 0 && LiesOnSomebody()) {
        _popping = 2;
        Impact::play("land_hard", object().position());
    }
    if (_popping <= 0) return;
    constexpr float height = 3, speed = 4; // metres above its old place; metres a second, enough to clear the hole
    const float left = _home.y + height - object().position().y;
    _popping = left > 0.2f ? _popping - dt : 0;
    // Straight up until it is out, whatever it rubs against.
    const vec3 way = _field.center() - object().position(); // it lands on that side of the hole
    const vec3 aside = left < height ? normalized(vec3(way.x, 0, way.z)) * speed : vec3(0);
    _body->setVelocity(aside + axisUp * std::sqrt(2 * -Physics::gravity.y * std::max(left, 0.f)));
}

bool GiantThing::LiesOnSomebody() const {
    for (const Ref<Collider>& one : Physics::overlapSphere(Middle(), _radius * 1.15f, _spares, &object())) {
        const vec3 way = one->bounds().center() - Middle();
        if (-way.y > glm::length(vec2(way.x, way.z))) return true;
    }
    return false;
}

// He flew out before it came down.
bool GiantThing::FillsHisShaft() const {
    constexpr float rests = 0.1f; // metres a second
    const bool isFelled = _blown <= 0 && _strokes == 0;
    return isFelled && object().position().y < _home.y - 2 * _radius && glm::length(_body->velocity()) < rests;
}

// In one leap, with the earth that comes back: whoever looks sees where it went.
void GiantThing::GoHome() {
    constexpr float near = 0.5f, leaps = 0.8f, rise = 5; // metres, seconds, metres
    _popping = 0;
    _fall.kill();
    const float deepest = _home.y - 2 * _radius; // right below the lawn that has closed over it
    const vec3 place = object().position(), from(place.x, std::max(place.y, deepest), place.z);
    if (glm::distance(from, _home) < near) return Settle();
    _body->setKinematic(true);
    if (auto model = get<ModelRenderer>()) model->setGivesWay(false);
    const Leap leap{.from = from, .to = _home, .rise = rise + _home.y - from.y};
    auto fly = [this, leap, turned = object().rotation()](float way) {
        object().setPose(leap.At(way), slerp(turned, _homeRotation, way));
    };
    _fall = sequence()
                .append(numberTo(this, 0, 1, leaps, fly))
                .call([this] {
                    Settle();
                    if (_feels <= 0) Thud(_home, 1); // only the lowest ones meet the ground
                })
                .endWith(this);
}

void GiantThing::Settle() {
    LetGo();
    _body->setVelocity(vec3(0));
    _body->setAngularVelocity(vec3(0));
    object().setPose(_home, _homeRotation);
}

float GiantThing::Felt(vec3 blast, float radius) const {
    return clamp01(1 - glm::distance(Middle(), blast) / (radius * 2 + _radius + _feels));
}

// He reads no window, is shown nothing else, and isn't on his way home.
bool GiantThing::HasHisEye() {
    const bool shows = std::ranges::any_of(World::findAll<Presentation>(), &Presentation::IsOn);
    return !PopupManager::Count() && !shows &&
           std::ranges::all_of(World::findAll<ScreenTransition>(), &ScreenTransition::IsClear);
}

void GiantThing::Loosen(vec3 hole) {
    const vec3 middle = Middle(), way = (hole - middle) * vec3(1, 0, 1);
    if (_strokes <= 0 || _popping > 0 || glm::length(way) > _foot) return;
    Impact::play("loosened", object().position(), {.figure = &object()});
    if (_strokes > 1) return void(_strokes--);
    constexpr float finds = 0.4f, seen = 1.2f; // seconds until what he has found is shown; until the eye is up there
    delayedCall(finds, [this, hole, between = middle + way * 0.5f] {
        if (_strokes <= 0 || !HasHisEye()) return; // the next stroke does it
        _strokes = 0;
        Moment::play("felled", {.words = _cry, .place = between});
        _fall = delayedCall(seen, [this, hole] { FallInto(hole); }).endWith(this);
    }).endWith(this);
}

void GiantThing::Thud(vec3 place, float size) const {
    Impact::play("thud", place, {.tint = TerrainRenderer::dustAt(place), .size = size * _radius});
}

// It leaps over the rim, and down there somebody has it on his head: the eye is back with him by then.
void GiantThing::FallInto(vec3 hole) {
    constexpr float rise = 7, leapt = 0.62f; // metres a second; part of the way
    constexpr float far = 2;                 // times as much earth flies, for the eye that looks from there
    const vec3 way = (hole - Middle()) * vec3(1, 0, 1);
    const float flight = 2 * rise / -Physics::gravity.y;
    _body->setVelocity(way * (leapt / flight) + axisUp * rise);
    _body->setAngularVelocity(glm::cross(axisUp, normalized(way)) * 2.f); // head first
    Thud(object().position(), far);
    _fall = delayedCall(flight, [this] {
                Thud(Middle() - axisUp * _radius, far);
                FallOn(World::findByTag("Player"));
            }).endWith(this);
}

void GiantThing::FallOn(Ref<SceneObject> digger) {
    constexpr float lawn = -2, hair = 1.05f;                              // metres; over his place
    constexpr float seen = 0.5f, turns = 0.5f, falls = 1.4f, lies = 0.5f; // seconds; the first from above
    const vec3 below = digger->position() + axisUp * hair;
    if (below.y > lawn) return GoHome(); // he has got out
    const Ref<SceneObject> figure = &digger->getBelow<Animator>()->object();
    _body->setKinematic(true); // no narrow place holds it, nor does it give way to the sight of him
    if (auto model = get<ModelRenderer>()) model->setGivesWay(false);
    if (Moment::isOn()) Moment::play("bumped"); // else he plays on already
    // He may fall on himself, into his next hole.
    auto comeDown = [this, digger, from = object().position(), head = below](float way) mutable {
        if (digger && digger->position().y + hair < lawn) head = digger->position() + axisUp * hair;
        object().setPosition(lerp(from, head, way));
    };
    _fall = sequence()
                .append(numberTo(this, 0, 1, falls, comeDown).ease(Ease::InQuad))
                .join(rotateTo(&object(), toEuler(_homeRotation), turns).delay(seen))
                .call([this, figure] {
                    constexpr float near = 2; // metres; else he has got away
                    const vec3 head = object().position();
                    if (glm::distance(figure->position(), head) > near) return;
                    Impact::play("bump", head, {.figure = figure});
                    Thud(head, 0.7f);
                })
                .interval(lies)
                .call([this] {
                    LetGo();
                    _popping = 2;
                })
                .endWith(this);
}

void GiantThing::LetGo() {
    _body->setKinematic(false);
    if (auto model = get<ModelRenderer>()) model->setGivesWay(true);
}

void GiantThing::BlowAway(vec3 blast, float radius) {
    const vec3 way = Middle() - blast;
    const float speed = _blown * std::sqrt(Felt(blast, radius)); // also those far off leave the ground
    if (speed <= 0) return;
    const vec3 away = normalized(vec3(way.x, 0, way.z));
    _body->addVelocity((away + axisUp) * speed);
    _body->setAngularVelocity(glm::cross(axisUp, away) * speed * 0.4f); // head over heels
}

// As high as a house it would topple as slowly as one.
void GiantThing::Hurry(float dt) {
    constexpr float moves = 0.5f, weight = 1.2f; // metres a second; added to its own
    if (glm::length(_body->velocity()) > moves) _body->addVelocity(Physics::gravity * weight * dt);
}

// Nothing that was blown up blocks the way to the market.
void GiantThing::StayInField(float dt) {
    constexpr float back = 2; // metres a second
    const vec3 place = object().position(), before = _body->velocity();
    vec3 velocity = before;
    for (int axis : {0, 2}) {
        if (place[axis] > _field.max[axis] - _radius) velocity[axis] = std::min(velocity[axis], -back);
        if (place[axis] < _field.min[axis] + _radius) velocity[axis] = std::max(velocity[axis], back);
    }
    constexpr float room = 10, patience = 1.5f, hop = 5; // metres, seconds, metres a second
    const vec3 out = place - _entrance, middle = _field.center() - _entrance;
    if (place.y > 0 && glm::length(vec2(out.x, out.z)) < room) {
        const vec3 inwards = normalized(vec3(middle.x, 0, middle.z));
        velocity += inwards * std::max(0.f, back - glm::dot(velocity, inwards));
        _inTheWay += dt;
        if (_inTheWay > patience) velocity.y = hop, _inTheWay = 0;
    } else {
        _inTheWay = 0;
    }
    if (velocity != before) _body->setVelocity(velocity);
}
