// The framework's own settings: config/core/CFactory.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/AssetSingleton.h"
#include "game/core/pools/PoolPrototype.h"

class CFactory : public AssetSingleton<CFactory> {
    ASSET(CFactory, Asset)
public:
    // Seconds of a scene change: the cover comes, the scene loads, the cover goes.
    static float sceneTransitionFadeInDuration() { return all()._sceneLoaderFadeInDuration; }
    static float sceneTransitionLoadDuration() { return all()._sceneLoaderLoadDuration; }
    static float sceneTransitionFadeOutDuration() { return all()._sceneLoaderFadeOutDuration; }
    static Ref<Template> sceneTransitionPrototype() { return all()._sceneLoaderPrototype; }
    static Ref<PoolPrototypeConfig> poolTextDamage() { return all()._poolTextDamage; }
    static Ref<Template> UINotificationText() { return all()._uiNotificationText; }
    static AssetRef InternetChecking() { return all()._internetChecking; }
    static const std::string& storePage() { return all()._storePage; }

private:
    static CFactory& all() { return only<CFactory>(); }

    float _sceneLoaderFadeInDuration = 0.2f;
    float _sceneLoaderLoadDuration = 0.1f;
    float _sceneLoaderFadeOutDuration = 0.2f;
    Ref<Template> _sceneLoaderPrototype;
    Ref<PoolPrototypeConfig> _poolTextDamage;
    Ref<Template> _uiNotificationText; // the toast
    AssetRef _internetChecking;        // the view that says that there is no connection
    std::string _storePage;            // https://..., up to where the name of the app's package follows
};
