/*
 * Adds its light to the world renderer's lamps whenever effects are drawn.
 */
#include "engine/render/world/Lamp.h"

DESCRIBE(Lamp) { FIELDS(_color, _reach, _light) }

void Lamp::drawEffects(const View&) {
    worldRenderer().lamps.add(object().position(), _reach * object().scale().x, _color, _light);
}
