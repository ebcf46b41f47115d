#include "game/bomb/player/BlastReaction.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/Tween.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/NextOf.h"
#include "game/core/impact/Impact.h"
#include "game/dig/outfit/DigCharacterSkin.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/body/Dawdling.h"
#include "game/hub/walking/Leaning.h"

namespace BombMode::Character {

DESCRIBE(BlastReaction) { NEEDED(_figure, _flung, _glad) }

void BlastReaction::onCreate() {
    bombs = get<Movement::BombController>();
    motor = get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
    dawdling = get<DiggerMode::Character::Dawdling>();
    bombs->OnExplosionPerformed.add(this, &Self::Feel);
    bombs->OnBombThrown.add(this, [this] { thrown = gameClock.time; });
    Impact::expect("soot");
}

void BlastReaction::Feel(vec3 blast) {
    constexpr float near = 0.9f, pause = 11; // part of its reach; seconds, or it would be no joke any more
    const bool isNear = glm::distance(object().position(), blast) < near * bombs->HoleRadius();
    if (isNear && gameClock.time >= since + pause) {
        since = gameClock.time;
        middle = blast;
        isBlack = true;
        _figure->get<Animator>()->setTrigger(nextOf(_flung, flungs));
    } else {
        constexpr float smoke = 0.45f; // seconds: nobody would see him
        delayedCall(smoke, [this] { BeGlad(); }).endWith(this);
    }
}

void BlastReaction::BeGlad() {
    if (motor->LastMoveDirection() == vec3(0) && !bombs->ComingBlast())
        _figure->get<Animator>()->setTrigger(nextOf(_glad, joys));
}

// Who falls on his nose there would lie in the wall; and one wants to see how black he is.
void BlastReaction::TurnInwards() {
    constexpr float clearly = 0.4f; // metres
    const vec3 way = (middle - object().position()) * vec3(1, 0, 1);
    const Ref<EarthCut> earth = EarthCut::present();
    if (earth && bombs->IsInHole() && motor->LastMoveDirection() == vec3(0) && glm::length(way) > clearly)
        object().setRotation(lookRotation(glm::normalize(way) + earth->toEye()));
}

// He waits with his back to the bomb, and is glad so; in a hole seen from above he goes on. Who is flung about flies
// away from it: he turns under the flash.
void BlastReaction::ShowFace() {
    constexpr float throws = 0.45f, glad = 2, turns = 0.25f, past = 35; // seconds; degrees
    const Ref<Camera> eye = Camera::main();
    const double time = gameClock.time - thrown;
    const Ref<EarthCut> earth = EarthCut::present();
    const bool stands = motor->IsGrounded() && motor->LastMoveDirection() == vec3(0) && !(earth && earth->isOpen());
    const bool waits = time > throws && (bombs->IsInHole() || time < bombs->ExplosionDelay() + glad);
    const bool isWanted = eye && stands && (waits || dawdling->IsOn());
    if (shown == 0 && !isWanted) return;
    if (shown == 0)
        round = shortestAngle(object().euler().y, yawOf(eye->object().position() - object().position()) + past);
    shown = isBlack ? 0 : moveTowards(shown, isWanted ? 1 : 0, gameClock.deltaTime / turns);
    _figure->get<Leaning>()->aside = round * ease(Ease::InOutSine, shown);
}

void BlastReaction::onFrame() {
    ShowFace();
    if (!isBlack) return;
    TurnInwards();
    constexpr float shakes = 0.7f, clean = 1.3f; // seconds
    const float time = float(gameClock.time - since), before = time - gameClock.deltaTime;
    if (before < shakes && time >= shakes) Impact::play("soot", _figure->position() + axisUp);
    isBlack = time < clean;
    Blacken(mix(Color::hex(0x4A4048), Color(), glm::smoothstep(shakes, clean, time)));
}

void BlastReaction::Blacken(Color soot) const {
    const Ref<SceneObject> skin =
        _figure->get<DiggerMode::CharacterSkin::DigMode_CharacterSkin_Container>()->CurrentSkinInstance();
    if (!skin) return;
    for (const Ref<ModelRenderer>& part : skin->getAllBelow<ModelRenderer>()) part->setTint(soot);
}

} // namespace BombMode::Character
