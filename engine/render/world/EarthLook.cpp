/*
 * Turns a depth, given as a share or a number, into one of seven layers, once the list read from
 * content has been brought to that length.
 */
#include "engine/render/world/EarthLook.h"

#include "engine/base/Format.h"
#include "engine/scene/Content.h"

DESCRIBE(EarthLayer) { FIELDS(dark, light, accent, pattern, motif, shine, bedTone, bedMotif, sticks) }
DESCRIBE(EarthLook) { FIELDS(_layers) }

void EarthLook::OnInitialize() {
    if (_layers.size() == layerCount) return;
    Content::complain(
        {Content::read(address())->place, format("earth has {} layers, not {}", layerCount, _layers.size())});
    _layers.resize(layerCount);
}

// A share of 1 gives 7, one past the end; layer() clamps it to 6.
const EarthLayer& EarthLook::at(float share) const { return layer(int(clamp01(share) * layerCount)); }

const EarthLayer& EarthLook::layer(int number) const { return _layers[size_t(glm::clamp(number, 0, layerCount - 1))]; }
