/*
 * Walks a figure over ground that can be dug away, and lets it throw balls that burst. onFrame()
 * moves and animates the digger, while a dig runs beside it as a coroutine. Digging and bursting
 * both cut their hole through TerrainRuntime::modify() and take the tint of their dust from the
 * place.
 */
#include "tests/sample/DigYard.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/impact/Impact.h"

DESCRIBE(Digger) {
    FIELDS(_stick, _ground, _ball, _mover, _figure, _layerEnds, _speed)
    OPERATIONS(dig, throwBall, refill, depth, standing)
}

bool Digger::standing() const { return _mover->grounded(); }

void Digger::onFrame() {
    const float dt = gameClock.deltaTime;
    const vec2 stick = _stick->direction();
    const vec3 way(stick.x, 0, stick.y);
    // Without a direction there is nothing to look along, so the figure keeps facing the way it
    // last went.
    if (way != vec3(0)) {
        object().setRotation(rotateTowards(object().rotation(), lookRotation(way), 720 * dt));
        _mover->move(way * _speed * dt);
    }
    // The speed downwards. On the ground it stays at 1, which keeps the mover pressed down; in the
    // air it grows by 10 a second, so half a second makes it about 6.
    falling = _mover->grounded() ? 1 : falling + 10 * dt;
    _mover->move({0, -falling * dt, 0});
    _figure->setFloat("Speed", glm::length(way));
    _figure->setBool("IsFalling", !_mover->grounded());
}

void Digger::dig() {
    // A call during a swing does nothing, so holes come at least half a second apart.
    if (!swinging) swing().forget();
}

Task<> Digger::swing() {
    swinging = true;
    _figure->setBool("IsDigging", true);
    co_await seconds(0.5f);
    const vec3 place = object().position() - vec3(0, 0.5f, 0);
    // Picks the first layer whose end isn't above the depth plus one metre. At y = -4 the place is
    // at -4.5, which looks for 5.5 and finds the end 8: layer 1. Below the last end it gives 6.
    const int layer = int(std::ranges::lower_bound(_layerEnds, -place.y + 1) - _layerEnds.begin());
    _ground->modify({.position = place, .texture = layer, .size = 3});
    Impact::play("dig", place, {.tint = TerrainRenderer::dustAt(place), .figure = &_figure->object()});
    _figure->setBool("IsDigging", false);
    swinging = false;
}

void Digger::throwBall() {
    const vec3 hand = object().position() + vec3(0, 1.3f, 0) + object().forward() * 0.6f;
    World::instantiate(_ball, hand, noRotation)->get<RigidBody>()->setVelocity(object().forward() * 6.f + axisUp * 4.f);
}

void Digger::refill() { _ground->modify({.action = TerrainAction::Reset, .size = 100}); }

DESCRIBE(BlastBall) { FIELDS(_radius) }

void BlastBall::burst() {
    if (auto ground = World::find<TerrainRuntime>())
        ground->modify({.position = object().position(), .texture = 3, .size = _radius});
    TerrainRenderer::burn(object().position(), _radius, Color::hex(0xFF661A));
    Impact::play("blast", object().position(), {.tint = TerrainRenderer::dustAt(object().position())});
    // Comes last, as the steps before still ask the object for its position.
    World::destroy(&object());
}
