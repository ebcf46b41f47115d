/*
 * Turns each reported depth into a layer and announces a new one after a short stay. Two marks are
 * kept apart: here changes at once and chooses the sounds, while entered changes only with an
 * announcement. The sound getters all end in Sounds, which copes with layers that have no entry.
 */
#include "game/dig/player/body/LayerSense.h"

#include "engine/base/Clock.h"
#include "game/core/audio/AudioManager.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character {

DESCRIBE(LayerSound) { FIELDS(strike, step) }
DESCRIBE(LayerSounds) { FIELDS(layers) }
DESCRIBE(LayerSense) { FIELDS(_sounds, _enteredSound) }

void LayerSense::onCreate() { get<Movement::IDepthTracker>()->OnDepthChanged.add(this, &Self::Feel); }

// A blast may throw him out onto the lawn for a moment: when he falls back, nothing is new.
void LayerSense::Feel(float depth) {
    constexpr float lawn = 0.5f;                 // metres
    constexpr double settled = 0.3, forgets = 4; // seconds; the last one on the lawn
    Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    if (!world) return;
    const int layer = depth > lawn ? world->LayerAt(depth) : -1;
    // Every change of layer restarts the wait, so someone who bounces across a border is told
    // nothing until he stays.
    if (layer != std::exchange(here, layer)) hereSince = gameClock.time;
    // With 2 as the deepest told, going up to 1 and back to 2 is not new, but 3 is. The lawn is
    // new only after some layer was told.
    const bool isNew = here < 0 ? entered >= 0 : here > entered;
    // The wait is checked only when a depth is reported, so it counts on reports that keep coming
    // while he stands still.
    if (!isNew || gameClock.time < hereSince + (here < 0 ? forgets : settled)) return;
    // On the lawn this becomes -1 again, and the next way down announces its layers afresh.
    entered = here;
    if (here < 0) return OnLayerEntered("");
    AudioManager::Play(_enteredSound, false);
    OnLayerEntered(world->GroundLayers()[size_t(here)].layerName);
}

const DigMode_GroundLayer* LayerSense::Layer() const {
    Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    const size_t layer = size_t(std::max(0, here));
    // Points into the world's own list, so ask again rather than keep it when the world may
    // change.
    return world && layer < world->GroundLayers().size() ? &world->GroundLayers()[layer] : nullptr;
}

Ref<AudioConfig> LayerSense::StrikeSound() const {
    return Sounds(std::max(0, here)).strike; // the first stroke falls on the lawn
}
Ref<AudioConfig> LayerSense::StrikeSoundAt(float depth) const {
    Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    return world ? Sounds(world->LayerAt(depth)).strike : nullptr;
}
// On the lawn here is -1, for which Sounds gives an empty pair.
Ref<AudioConfig> LayerSense::StepSound() const { return Sounds(here).step; }

LayerSound LayerSense::Sounds(int layer) const {
    return _sounds && layer >= 0 && size_t(layer) < _sounds->layers.size() ? _sounds->layers[size_t(layer)]
                                                                           : LayerSound();
}

} // namespace DiggerMode::Character
