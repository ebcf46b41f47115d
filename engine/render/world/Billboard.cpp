#include "engine/render/world/Billboard.h"

DESCRIBE(Billboard){FIELDS(_kind, _size, _color, _adds, _turn, _pulse)}

Bounds Billboard::bounds() const {
    vec3 half = vec3(_size.x, _size.y, _size.x) * 0.5f * object().scale();
    return {object().position() - half, object().position() + half};
}

void Billboard::drawEffects(const View&) {
    effectLayer = uint8_t(object().layer());
    float time = float(gameClock.time);
    vec2 size = _size * vec2(object().scale()) * (1 + _pulse * std::sin(time * 2 * pi));
    worldRenderer().effects.card(object().position(), size, {_color, _kind, _adds}, wrap(_turn * time, 360),
                                 _kind == EffectKind::Glow ? std::min(size.x, size.y) * 0.35f : 0);
}
