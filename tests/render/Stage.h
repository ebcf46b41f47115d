// What the places in views/ need beside the engine's own components. One source of a program includes it.
#pragma once
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"

namespace {
// Digs round pits whose walls show the layers of the ground, as a player would leave them.
class Pit : public Component {
    COMPONENT(Pit, Component)
    void onCreate() override {
        for (vec4 pit : _pits) { // x and z of the middle, radius at the surface, depth
            float radius = (pit.z * pit.z + pit.w * pit.w) / (2 * pit.w), above = radius - pit.w;
            dig({pit.x, above, pit.y}, radius - 0.7f, 0);
            for (float r = 0; r < pit.z; r += 0.4f)
                for (float turn = 0; turn < 360; turn += std::max(5.0f, 25 / (r + 0.1f))) {
                    float depth = std::sqrt(radius * radius - r * r) - above;
                    dig(vec3(pit.x, 1 - depth, pit.y) + angleAxis(turn, axisUp) * vec3(r, 0, 0), 1, groundAt(depth));
                }
        }
        for (vec4 hole : _holes) dig(vec3(hole), hole.w, groundAt(-hole.y + hole.w * 0.6f));
    }
    void dig(vec3 at, float radius, int ground) {
        get<TerrainRuntime>()->modify({.position = at, .texture = ground, .size = radius});
    }
    int groundAt(float depth) const {
        for (size_t i = 0; i < _layers.size(); i++)
            if ((depth -= _layers[i]) < 0) return int(i);
        return groundKinds - 1;
    }
    std::vector<vec4> _pits, _holes;
    std::vector<float> _layers{1.5f, 1.6f, 1.4f, 1.8f, 2, 2};
};
DESCRIBE(Pit) {
    FIELDS(_pits, _holes, _layers)
    d.order(2);
}

// A wide cave, one spade at a time.
class Cave : public Component {
    COMPONENT(Cave, Component)
    void onCreate() override {
        Random chance(7);
        for (float z = _from.z; z <= _to.z; z += 1.3f)
            for (float x = _from.x; x <= _to.x; x += 1.3f)
                for (float y = _from.y; y <= _to.y; y += 1.3f) {
                    float rise = (x * x + z * z) * 0.025f + chance.range(-0.15f, 0.15f);
                    int ground = z > 1.5f || x > 2 ? 4 : 3;
                    get<TerrainRuntime>()->modify({.position = {x, y + rise, z}, .texture = ground, .size = 2.4f});
                }
    }
    vec3 _from{0}, _to{0};
};
DESCRIBE(Cave) {
    FIELDS(_from, _to)
    d.order(2);
}

// Segments of a metre, one colour for every ten.
class LongLadder : public Component {
    COMPONENT(LongLadder, Component)
    void onCreate() override {
        const uint32_t rainbow[] = {0xFF6B5E, 0xFF9838, 0xFFD040, 0x7ED957, 0x3FD0C9, 0x52A8F7, 0x9A6CF0, 0xFF86C8};
        for (int i = 0; i < _height; i++) {
            Ref<SceneObject> segment = SceneObject::create("Segment", &object());
            segment->setLocalPosition({0, float(i), 0});
            Ref<ModelRenderer> shown = segment->add<ModelRenderer>();
            shown->setModel("tower/ladder");
            shown->setTint(Color::hex(rainbow[i / 10 % 8]));
        }
    }
    int _height = 40;
};
DESCRIBE(LongLadder) { FIELDS(_height) }
} // namespace
