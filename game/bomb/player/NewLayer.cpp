/*
 * Celebrates the player's arrival in a layer, at his own place and not at a blast. LayerSense
 * reports the layer, Greet starts effect, lamp and notes at once, and onFrame fades the lamp until
 * shines is 0.
 */
#include "game/bomb/player/NewLayer.h"

#include "engine/base/Clock.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/Lamp.h"
#include "engine/tween/TweenSteps.h"
#include "game/bomb/player/Unearthed.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/body/LayerSense.h"

namespace BombMode::Character {

DESCRIBE(NewLayer) { NEEDED(_lamp, _note) }

void NewLayer::onCreate() {
    Impact::expect("new_layer");
    get<DiggerMode::Character::LayerSense>()->OnLayerEntered.add(this, [this](const std::string& layer) {
        // An empty name stands for no layer, so there is nothing to greet.
        if (!layer.empty()) Greet();
    });
}

void NewLayer::Greet() {
    constexpr float pause = 0.09f; // seconds from one note to the next
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth) return;
    const vec3 place = object().position();
    // 0 at the top and 1 at the bottom; halfway down, strength and size are both 1.5.
    const float way = clamp01(earth->depthOf(place.y) / earth->depth());
    const EarthLayer& layer = earth->layerAt(place.y);
    _lamp->setColor(layer.accent);
    shines = 1;
    Impact::play("new_layer", place, {.tint = layer.light, .strength = 1 + way, .size = 1 + way});
    Unearthed::play(place, 1 + way);
    const int notes = 2 + int(way * EarthLook::layerCount);
    for (int note = 0; note < notes; note++)
        delayedCall(float(note) * pause, [this] { AudioManager::Play(_note, false); }).endWith(this);
}

void NewLayer::onFrame() {
    constexpr float brightest = 2.4f, fades = 1.6f; // seconds
    if (shines == 0) return;
    shines = std::max(0.f, shines - gameClock.deltaTime / fades);
    // Squared, the light drops fast and then lingers: after 0.8 of the 1.6 seconds it is 2.4 *
    // 0.25 = 0.6.
    _lamp->setLight(brightest * shines * shines);
}

} // namespace BombMode::Character
