/*
 * Switches all direct children on while the stars' value exceeds one half, otherwise off.
 */
#include "game/dig/place/AtNight.h"

#include "engine/render/world/SceneLook.h"

DESCRIBE(AtNight) {}

void AtNight::onFrame() {
    const bool isNight = SceneLook::now().stars > 0.5f;
    for (size_t i = 0; i < object().childCount(); i++) object().child(i)->setActive(isNight);
}
