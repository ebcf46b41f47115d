/*
 * Lists the shared popups, views and effects: the three views are asset references, the others
 * templates.
 */
#include "game/hub/shared/FactoryPrototype.h"

#include "engine/scene/Template.h"

DESCRIBE(FactoryPrototype) {
    FIELDS(_vfxSmoke, _vfxGroundCrack, _popupMoreCoin, _popupMoreGem, _popupConfirm, _debugPopup, _popupChest,
           _popupRewardNoBG, _opened, _grown, _ratingView, _ratingPopup, _viewGameplay, _viewGameplayDigMode,
           _tutorialArrow, _tutorialFocusPointer, _tutorialFocusMessage)
}
