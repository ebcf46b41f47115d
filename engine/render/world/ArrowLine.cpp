/*
 * While enabled it stands among the world renderer's sources, and each drawing takes both objects'
 * positions anew for a ribbon of even width and colour.
 */
#include "engine/render/world/ArrowLine.h"

DESCRIBE(ArrowLine) { FIELDS(_from, _to, _width, _color) }

void ArrowLine::onEnable() { worldRenderer().sources.push_back(this); }

void ArrowLine::onDisable() { std::erase(worldRenderer().sources, this); }

void ArrowLine::drawEffects(const View&) {
    if (!_from || !_to) return;
    const vec3 ends[] = {_from->position(), _to->position()};
    const float widths[] = {_width, _width};
    const Color colors[] = {_color, _color};
    worldRenderer().effects.ribbon(ends, widths, colors, EffectKind::Arrow, false);
}
