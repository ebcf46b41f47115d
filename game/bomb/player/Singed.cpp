/*
 * Plays a short joke on the figure when a blast goes off close to its thrower. Feel notes the time
 * and sets isBlack; onFrame then works out pose, soot and tint from the seconds gone by, and
 * clears isBlack at the end.
 */
#include "game/bomb/player/Singed.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bomb/player/BombController.h"
#include "game/core/impact/Impact.h"
#include "game/dig/outfit/DigCharacterSkin.h"

namespace BombMode::Character {

DESCRIBE(Singed) { NEEDED(_figure) }

void Singed::onCreate() {
    bombs = get<Movement::BombController>();
    bombs->OnExplosionPerformed.add(this, &Self::Feel);
    Impact::expect("soot");
}

void Singed::Feel(vec3 blast) {
    constexpr float near = 0.9f, pause = 5; // part of its reach; seconds, or it would be no joke any more
    // With a blast radius of 3 he must be within 2.7 metres.
    if (glm::distance(object().position(), blast) > near * bombs->BlastRadius()) return;
    // Blasts within the pause leave since alone, so they don't put off the next joke.
    if (gameClock.time < since + pause) return;
    since = gameClock.time;
    isBlack = true;
}

void Singed::onFrame() {
    if (!isBlack) return;
    constexpr float flung = 0.3f, shakes = 0.7f, clean = 1.3f; // seconds
    const float time = float(gameClock.time - since), before = time - gameClock.deltaTime;
    _figure->get<Animator>()->setBool("IsBlown", time < flung);
    if (before < shakes && time >= shakes) Impact::play("soot", _figure->position() + axisUp);
    // Cleared before the tint is set: this last frame still runs on with the mix at its end, which
    // takes the soot off entirely.
    isBlack = time < clean;
    const Ref<SceneObject> skin =
        _figure->get<DiggerMode::CharacterSkin::DigMode_CharacterSkin_Container>()->CurrentSkinInstance();
    if (!skin) return;
    const Color soot = mix(Color::hex(0x4A4048), Color(), glm::smoothstep(shakes, clean, time));
    for (const Ref<ModelRenderer>& part : skin->getAllBelow<ModelRenderer>()) part->setTint(soot);
}

} // namespace BombMode::Character
