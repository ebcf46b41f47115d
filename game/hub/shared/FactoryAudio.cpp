/*
 * Lists the sound fields of the shared asset that FactoryAudio hands out.
 */
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(FactoryAudio) {
    FIELDS(_sfxEggShake, _sfxPetWhoosh, _sfxPetRarityAppear, _sfxPetDivineAppear, _sfxCoinClaim, _sfxGemClaim,
           _sfxCupClaim, _uiButtonClick, _uiRefused)
}
