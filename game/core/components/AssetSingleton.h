// A configuration asset that there is only one of: the file below config/ that is called by its class's full name.
//
//   class FactoryAudio : public AssetSingleton<FactoryAudio> {
//       ASSET(FactoryAudio, Asset)
#pragma once
#include "engine/scene/Asset.h"

template<class T> class AssetSingleton : public Asset {
public:
    // None when there is no such file.
    static Ref<T> Instance() {
        if (!s_instance && !Asset::fileOf(T::classInfo()).empty()) s_instance = &Asset::only<T>();
        return s_instance;
    }
    // The next use reads the file anew.
    static void Release() {
        Ref<T> instance = Instance();
        if (!instance) return;
        static_cast<AssetSingleton&>(*instance).OnRelease();
        Asset::release(T::classInfo());
    }

protected:
    virtual void OnRelease() {}

private:
    inline static Ref<T> s_instance;
};
// Content files hold maps and records of any shape, so that one kind serves for all.
template<class T> using SerializedAssetSingleton = AssetSingleton<T>;
