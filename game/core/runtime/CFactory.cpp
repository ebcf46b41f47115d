/*
 * Names the fields of the framework's settings to DESCRIBE, one for each private member.
 */
#include "game/core/runtime/CFactory.h"

#include "engine/scene/Template.h"

DESCRIBE(CFactory) {
    FIELDS(_sceneLoaderFadeInDuration, _sceneLoaderLoadDuration, _sceneLoaderFadeOutDuration, _sceneLoaderPrototype,
           _poolTextDamage, _uiNotificationText, _internetChecking, _storePage)
}
