/*
 * Decides at each of the thrower's blasts whether it deserves a show, and runs that show. Feel
 * compares the layer at the hole's floor with the deepest one so far and looks at the flag that
 * the bomb event has set; Burst then starts effect, lamp and notes together. After that onFrame
 * has just the lamp to fade.
 */
#include "game/bomb/player/GreatBlast.h"

#include "engine/base/Clock.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/Lamp.h"
#include "engine/tween/TweenSteps.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/Unearthed.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace BombMode::Character {

DESCRIBE(GreatBlast) { NEEDED(_lamp, _note) }

void GreatBlast::onCreate() {
    Impact::expect("great_blast");
    thrower = get<Movement::BombController>();
    thrower->OnExplosionPerformed.add(this, &Self::Feel);
    get<DiggerMode::Character::LayerSense>()->OnLayerEntered.add(this, [this](const std::string& layer) {
        if (layer.empty()) deepest = 0;
    });
    StaticBus<Bomb::EventBombUpdated>::Subscribe(this, [this](Bomb::EventBombUpdated& event) {
        // Compared before kind is overwritten. The first event merely fills kind, and a change
        // stays noted until the next blast, even if he changes back before it.
        isOtherKind |= kind && kind != event.Config;
        kind = event.Config;
    });
}

void GreatBlast::Feel(vec3 blast) {
    constexpr float soles = 0.5f; // metres below his place, by which he comes to a layer
    // A blast at -8 with a radius of 2 has its floor at -10 and is judged at -9.5, where he would
    // stand in it.
    const float floor = blast.y - thrower->HoleRadius() + soles;
    const Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    const int layer = world ? world->LayerAt(-floor) : 0;
    // The exchange must stand first: behind the || it would be skipped when a new layer opens, and
    // the old flag would set off a second show.
    if (std::exchange(isOtherKind, false) || layer > deepest) Burst(blast, floor);
    deepest = std::max(deepest, layer);
}

void GreatBlast::Burst(vec3 blast, float floor) {
    constexpr float booms = 0.4f, pause = 0.09f; // seconds until the first note, and from one to the next
    constexpr float behind = 1.6f;               // metres for a plain bomb: in a hole it would hide him
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth) return;
    const float way = clamp01(earth->depthOf(floor) / earth->depth());
    // Halfway down, with a hole twice as wide as a plain bomb's, this is 1.5 * 2 = 3.
    const float size = (1 + way) * thrower->HoleRadius() / thrower->plainBomb;
    const EarthLayer& layer = earth->layerAt(floor);
    const vec3 place = thrower->IsInHole() ? earth->onCut(blast) - earth->toEye() * behind * size : blast;
    _lamp->setColor(layer.accent);
    shines = 1;
    Impact::play("great_blast", place, {.tint = layer.light, .strength = 1 + way, .size = size});
    Unearthed::play(place, size);
    const int notes = 2 + int(way * EarthLook::layerCount);
    for (int note = 0; note < notes; note++)
        delayedCall(booms + float(note) * pause, [this] { AudioManager::Play(_note, false); }).endWith(this);
}

void GreatBlast::onFrame() {
    constexpr float brightest = 2.4f, fades = 1.6f; // seconds
    if (shines == 0) return;
    // The clamp ends at exactly 0, so the light is set to 0 once before the check above stops the
    // work.
    shines = std::max(0.f, shines - gameClock.deltaTime / fades);
    _lamp->setLight(brightest * shines * shines);
}

} // namespace BombMode::Character
