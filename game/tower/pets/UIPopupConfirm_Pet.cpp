/*
 * Tells the StaticBus when the pet dialog has finished closing, so that others can go on.
 */
#include "game/tower/pets/UIPopupConfirm_Pet.h"

#include "engine/base/StaticBus.h"
#include "game/core/popups/Popup.h"

DESCRIBE(UIPopupConfirm_Pet) {}

void UIPopupConfirm_Pet::onCreate() {
    PetOffer::onCreate();
    Popup()->onCloseEnd.add(this, [] { StaticBus<Event_MRV_Pet_Confirm_Closed>::Post(); });
}
