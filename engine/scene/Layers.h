// The 32 named layers that sort objects for physics, cameras and look-ups. Their names stand in config/layers.
#pragma once
#include <string>
#include <string_view>

#include "engine/describe/Kinds.h"

struct Layer {
    int index = 0;
};

struct LayerMask {
    uint32_t bits = 0;
    bool has(int layer) const { return layer >= 0 && layer < 32 && (bits >> layer & 1); }
    bool operator==(const LayerMask&) const = default;
};

namespace Layers {
int index(std::string_view name); // -1 when there is none of this name
std::string name(int index);
LayerMask mask(std::initializer_list<std::string_view> names); // unknown names are skipped
const std::vector<std::string>& names();
} // namespace Layers

template<> struct Kind<Layer> { // by name
    static bool read(Layer& f, const Value& v, Reading& r);
    static Value write(const Layer& f) { return Layers::name(f.index); }
};
template<> struct Kind<LayerMask> { // a list of names, or one; `all` for every layer
    static bool read(LayerMask& f, const Value& v, Reading& r);
    static Value write(const LayerMask& f);
};
