/*
 * Construct hands the skin's shown goods to OfferDialog, which does the asking.
 */
#include "game/rocket/outfit/ZTL_Character_Skin_Confirm.h"

DESCRIBE(ZTL_Character_Skin_Confirm) {}
