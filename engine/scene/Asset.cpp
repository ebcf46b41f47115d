/*
 * Loads assets from content files and owns them until they are released or forgotten. load() gives
 * one asset for each address, fromValue() makes those written inside another file, and only()
 * finds the single one of a class. All of them make the object, read its fields and then call its
 * OnInitialize. The cache holds what they made, and its two owning lists decide what is deleted.
 */
#include "engine/scene/Asset.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentReading.h"
#include "engine/scene/Template.h"
#include "engine/task/Task.h"

DESCRIBE(Asset) {}

namespace {
struct Cache {
    std::map<std::string, Asset*> byAddress;
    std::map<const ClassInfo*, Asset*> only;
    std::vector<Asset*> inlined; // written in place, inside another file
};
// Never deleted, so that static objects may still reach it while the program ends.
Cache& cache() {
    static Cache& c = *new Cache;
    return c;
}

// Assets know other assets and templates, but no objects of a scene.
class AssetReading : public ContentReading {
public:
    // What is wanted decides: a template or an asset is loaded by its address, a map in place of
    // an address becomes an asset of its own, and anything else goes to the general reading.
    Object* find(const Value& value, const Wanted& wanted) override {
        std::string address = value.asText();
        Object* found = nullptr;
        if (wanted.name == "Template")
            found = Template::load(address).get();
        else if (!wanted.type || !wanted.type->isA(Asset::classInfo()))
            return Reading::find(value, wanted);
        else if (value.isMap())
            return Asset::fromValue(value, *wanted.type, *this).get();
        else
            found = Asset::load(address).get();
        if (!found)
            complain(value, format("there is no '{}'", address) + Content::suggestion(address));
        else if (!wanted.cast(found)) {
            complain(value, format("'{}' is no {}", address, wanted.name));
            return nullptr;
        }
        return found;
    }
};

// Only a map whose first key starts with a capital letter is taken for an asset. Loading it is the
// check, as the reading complains about what it finds wrong.
void checkAsset(const std::string& address) {
    const Value* file = Content::read(address);
    if (file && file->isMap() && !file->entries().empty() && file->entries()[0].first[0] >= 'A' &&
        file->entries()[0].first[0] <= 'Z')
        Asset::load(address);
}
const Content::Checker checker("config", checkAsset);
} // namespace

// One that fails still serves, with what it has.
void Asset::initialize(Asset& asset) {
    guarded(format("[{}] OnInitialize", asset.address_.empty() ? asset.type().name : asset.address_),
            [&] { asset.OnInitialize(); });
}

Ref<Asset> Asset::fromValue(const Value& fields, const ClassInfo& type, Reading& reading) {
    if (!type.create) {
        reading.complain(fields, format("a {} can't be made", type.shortName));
        return nullptr;
    }
    auto* asset = dynamic_cast<Asset*>(type.toObject(type.create()));
    asset->address_ = fields.place.text();
    // The dynamic_cast to void* gives the start of the whole object, even if its Asset part lies
    // further in.
    readFields(type, dynamic_cast<void*>(asset), fields, reading);
    cache().inlined.push_back(asset);
    initialize(*asset);
    return asset;
}

// Null when there is no such file or its class can't be read. If A names B and B names A, B gets
// an A whose fields are still being read and whose OnInitialize hasn't run.
Ref<Asset> Asset::load(const std::string& address) {
    if (auto known = cache().byAddress.find(address); known != cache().byAddress.end()) return known->second;
    const Value* file = Content::read(address);
    if (!file) return nullptr;
    AssetReading reading;
    const Value* fields = nullptr;
    const ClassInfo* type = readClass(*file, reading, classInfo(), fields);
    if (!type) return nullptr;
    auto* asset = dynamic_cast<Asset*>(type->toObject(type->create()));
    asset->address_ = address;
    cache().byAddress[address] = asset; // first, so that assets may name each other
    if (fields) readFields(*type, dynamic_cast<void*>(asset), *fields, reading);
    initialize(*asset);
    return asset;
}

std::vector<Ref<Asset>> Asset::loadAll(const std::string& folder) {
    std::vector<Ref<Asset>> all;
    for (const std::string& address : Content::list(folder))
        if (Ref<Asset> asset = load(address)) all.push_back(asset);
    return all;
}

std::string Asset::fileOf(const ClassInfo& type) {
    // The slash keeps "BubbleGum" from answering for "Gum". The first match in the listing wins.
    const std::string end = "/" + type.name;
    for (const std::string& address : Content::list("config"))
        if (address.ends_with(end)) return address;
    return {};
}

Asset& Asset::only(const ClassInfo& type) {
    // This reference stays good while load() runs, even if other classes are added meanwhile,
    // because a std::map doesn't move its entries.
    Asset*& asset = cache().only[&type];
    if (asset) return *asset;
    if (Ref<Asset> found = load(fileOf(type)); found && found->type().isA(type)) return *(asset = found.get());
    logError(format("config has no file '{}': its defaults serve", type.name));
    asset = dynamic_cast<Asset*>(type.toObject(type.create()));
    asset->address_ = type.name;
    cache().inlined.push_back(asset);
    initialize(*asset);
    return *asset;
}

// Deletes only an asset that came from a file, and references to it end here. One made from
// defaults stays in `inlined` until forgetAll().
void Asset::release(const ClassInfo& type) {
    Asset* asset = std::exchange(cache().only[&type], nullptr);
    if (asset && cache().byAddress.erase(asset->address_)) delete asset;
}

void Asset::forgetAll() {
    // The cache is emptied first, so a destructor that looks into it finds no asset that is
    // already gone. `only` merely points at assets from the other two, so it isn't gone through.
    Cache old = std::exchange(cache(), {});
    for (auto& [address, asset] : old.byAddress) delete asset;
    for (Asset* asset : old.inlined) delete asset;
}
