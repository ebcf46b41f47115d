/*
 * Translates between layer names, their numbers and bit masks, for code and for content values. A
 * layer's number is its place in the list that names() reads from content once, on first use;
 * index() and name() look into that list, and the readers and the writer below stand on them.
 */
#include "engine/scene/Layers.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

const std::vector<std::string>& Layers::names() {
    static const std::vector<std::string> names = [] {
        // Default has number 0, so the first name in the file gets 1.
        std::vector<std::string> read{"Default"};
        if (const Value* file = Content::read("config/layers"))
            for (const Value& name : (*file)["layers"].items()) read.push_back(name.asText());
        // A mask has 32 bits, one for each layer.
        if (read.size() > 32) read.resize(32);
        return read;
    }();
    return names;
}

int Layers::index(std::string_view name) {
    auto found = std::ranges::find(names(), name);
    return found == names().end() ? -1 : int(found - names().begin());
}
std::string Layers::name(int index) {
    return index >= 0 && index < int(names().size()) ? names()[size_t(index)] : formatNumber(int64_t(index));
}
LayerMask Layers::mask(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    // Unknown names are left out without a complaint.
    for (std::string_view name : names)
        if (int i = index(name); i >= 0) mask.bits |= 1u << i;
    return mask;
}

bool Kind<Layer>::read(Layer& f, const Value& v, Reading& r) {
    std::string name = v.asText();
    int index = Layers::index(name);
    if (index < 0) {
        r.complain(v, format("there is no layer '{}'", name) + didYouMean(name, Layers::names()));
        return false;
    }
    f.index = index;
    return true;
}
bool Kind<LayerMask>::read(LayerMask& f, const Value& v, Reading& r) {
    // Built aside, so that a wrong name leaves `f` unchanged. Layers 0 and 2 give 1 | 4 = 5, which
    // write() turns back into their two names.
    LayerMask mask;
    if (v.isText() && v.asText() == "all")
        mask.bits = ~0u;
    else {
        Layer layer;
        if (v.isScalar()) {
            if (!Kind<Layer>::read(layer, v, r)) return false;
            mask.bits = 1u << layer.index;
        }
        for (const Value& item : v.items()) {
            if (!Kind<Layer>::read(layer, item, r)) return false;
            mask.bits |= 1u << layer.index;
        }
    }
    f = mask;
    return true;
}
Value Kind<LayerMask>::write(const LayerMask& f) {
    if (f.bits == ~0u) return "all";
    Value list = Value::list();
    for (int i = 0; i < 32; i++)
        if (f.has(i)) list.add(Layers::name(i));
    return list;
}
