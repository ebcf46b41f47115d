/*
 * Turns the clock, the object's place and the eye into cards for the renderer's effects: a single
 * one for most kinds, a ring of them for Ray. Nothing is kept between frames, so turning and
 * pulsing follow from the game's time alone.
 */
#include "engine/render/world/Billboard.h"

DESCRIBE(Billboard) {
    FIELDS(_kind, _size, _color, _adds, _spares, _rays, _stands, _forward, _turn, _pulse, _travels, _wholeFrom)
}

Bounds Billboard::bounds() const {
    vec3 half = vec3(_size.x, _size.y, _size.x) * 0.5f * object().scale();
    return {object().position() - half, object().position() + half};
}

float Billboard::leftFor(vec3 eye) const {
    const vec3 way = object().position() - eye;
    // Height doesn't count. With _wholeFrom at 2, nothing is left within 0.6 m, and all of it from
    // 2 m on.
    return _wholeFrom > 0 ? glm::smoothstep(0.3f, 1.0f, glm::length(vec2(way.x, way.z)) / _wholeFrom) : 1;
}

void Billboard::drawEffects(const View& view) {
    const double time = gameClock.time;
    // The remainder is taken in double, as a float would turn in jerks after a long time.
    const float turn = float(std::fmod(_turn * time, 360));
    vec2 size = _size * vec2(object().scale()) * (1 + _pulse * float(std::sin(time * 2 * pi)));
    const vec3 place = object().position() + view.position * _travels;
    Effects& effects = worldRenderer().effects;
    const Color color = _color.withAlpha(_color.a * leftFor(view.position));
    if (_kind != EffectKind::Ray)
        return effects.card(place, size, {color, _kind, _adds, _spares}, turn, std::min(size.x, size.y) * _forward);
    for (int i = 0; i < std::min(_rays, 64); i++) {
        // Uneven steps and lengths look like light, even ones like a wheel.
        float angle = turn + (float(i) + 0.3f * std::sin(float(i) * 2.4f)) * 360 / float(_rays);
        vec2 own = size * (1 + 0.25f * float(std::sin(i * 1.7 + time)));
        // Half a length outwards, so that the inner end lies on the place.
        vec3 outwards = view.rotation * angleAxis(angle, axisForward) * vec3(0, own.y / 2, 0);
        const float seen = _stands ? clamp01(0.6f + 3 * outwards.y / own.y) : 1;
        if (seen > 0) effects.card(place + outwards, own, {color.withAlpha(color.a * seen), _kind, _adds}, angle);
    }
}
