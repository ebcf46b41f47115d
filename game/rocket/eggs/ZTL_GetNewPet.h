// Now and then, while the player has nothing else to do, a pet asks whether it may come along: for nothing, for gems or
// for a video.
#pragma once
#include "game/hub/shared/CurrencyType.h"
#include "game/rocket/pets/ZTL_PetConfirm.h"

struct ZTL_GetNewPet_Config {
    RECORD(ZTL_GetNewPet_Config)
    Ref<ZTL_PetConfig> Pet;
    ::UnlockType UnlockType = ::UnlockType::Free;
    CompactNumber UnlockCurrency; // gems

    const std::string& UnlockCurrencyStr() const { return UnlockCurrency.Text(); }
    bool IsUnlockCurrency() const { return UnlockType != ::UnlockType::Free && UnlockType != ::UnlockType::Ads; }
    ::CurrencyType CurrencyType() const {
        return UnlockType == ::UnlockType::Coin ? ::CurrencyType::Coin : ::CurrencyType::Gem;
    }
};
struct ZTL_GetNewPet_Space {
    RECORD(ZTL_GetNewPet_Space)
    int Space = 1;                                // for whoever reads the list; its place there counts
    std::vector<ZTL_GetNewPet_Config> PetConfigs; // one after the other
};

class Factory_ZTL_GetNewPet : public Asset {
    ASSET(Factory_ZTL_GetNewPet, Asset)
public:
    inline static const ZTL_GetNewPet_Config* Selected = nullptr; // the offer on the screen, or the last one

    bool IsAvailable();                     // true: an offer is due, and counts as made
    Ref<ZTL_PetConfirm> CreatePetConfirm(); // opens the next one; none when there are no offers

    const ZTL_GetNewPet_Config* Get(int space, int turn) const;
    const ZTL_GetNewPet_Config* GetLoop(); // of the player's best space, one after the other

    // What the player answers.
    void OnConfirm();
    void OnRefuse();

private:
    std::vector<ZTL_GetNewPet_Space> _configs; // by the player's best space

    float _lastTimeShow = 0; // seconds of the game
    int _lastIndex = 0;
};

namespace ZTL_Static {
bool IsPlayerInAction(); // or looks at something else: nobody should ask him anything
}

// Not while his hands are busy, nor soon after a flight or another window.
class ZTL_GetNewPet : public Component {
    COMPONENT(ZTL_GetNewPet, Component)
    void onAfterFrame() override;
    float _playerFreeElapsedTime = 0;        // seconds since the last offer
    float _sinceAction = 0, _sinceTouch = 0; // seconds
};
