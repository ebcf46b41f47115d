// A configuration asset: tuning and tables that many share, written as a content file and never changed by the game.
//
//   // config/pets/cat
//   PetConfig: { price: 100, rarity: Common }
//
// One there is only one of lies anywhere below config/ under its class's full name: config/hub/Game.FactoryCurrency.
#pragma once
#include "engine/describe/Describe.h"

class Asset : public Object {
    DESCRIBE_COMMON(Asset, void)
public:
    virtual const ClassInfo& type() const { return classInfo(); }
    std::string label() const override { return address_; }
    const std::string& address() const { return address_; }

    // Loaded on first use, then the same object for all; none when the file is missing.
    static Ref<Asset> load(const std::string& address);
    template<class T> static Ref<T> load(const std::string& address) { return refCast<T>(load(address)); }
    // The only one of its class; an error is logged, and defaults serve, when it has no file.
    template<class T>
        requires Described<T>
    static T& only() {
        return static_cast<T&>(only(T::classInfo()));
    }
    // All of a class in a folder, by name.
    static std::vector<Ref<Asset>> loadAll(const std::string& folder);
    static Ref<Asset> fromValue(const Value& fields, const ClassInfo& type, Reading& reading);
    static Asset& only(const ClassInfo& type);
    // Where the only one of its class is written; empty when nowhere.
    static std::string fileOf(const ClassInfo& type);
    static void release(const ClassInfo& type); // read anew at the next use
    static void forgetAll();

protected:
    virtual void OnInitialize() {}

private:
    static void initialize(Asset& asset);
    std::string address_;
};
#define ASSET(T, B) DESCRIBED(T, B)
