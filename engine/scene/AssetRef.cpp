/*
 * Turns the text of a content value into a template address that is known to exist; a value of
 * none gives an empty address.
 */
#include "engine/scene/AssetRef.h"

#include "engine/base/Format.h"
#include "engine/scene/Content.h"

bool AssetRef::exists() const { return Content::exists(address); }

bool Kind<AssetRef>::read(AssetRef& f, const Value& v, Reading& r) {
    if (v.isNone()) return f.address.clear(), true;
    std::string address = v.asText();
    // A wrong address leaves `f` as it was.
    if (!Content::exists(address))
        return r.complain(v, format("there is no '{}'", address) + Content::suggestion(address)), false;
    f.address = address;
    return true;
}
