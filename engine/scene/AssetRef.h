// The address of a template in content: `model: templates/pets/cat`.
#pragma once
#include "engine/describe/Kinds.h"

struct AssetRef {
    std::string address;
    bool empty() const { return address.empty(); }
    bool exists() const;
    bool operator==(const AssetRef&) const = default;
};
template<> struct Kind<AssetRef> {
    static bool read(AssetRef& f, const Value& v, Reading& r);
    static Value write(const AssetRef& f) { return f.address; }
};
