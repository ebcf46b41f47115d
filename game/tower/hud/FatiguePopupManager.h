// Offers a tired player some minutes without tiring, for a video.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace RiridAzaDuvu::Character::Movement {

class ClimbFatigueSystem;

class FatiguePopupManager : public Component {
    COMPONENT(FatiguePopupManager, Component)
public:
    void ResetFatigueCount() { fatigueCount = 0, hasShownPopupThisSession = false; }
    void ForceShowPopup(); // to whoever is fresh, too

    // Given, and not called by the game yet
    int FatigueCount() const { return fatigueCount; }
    bool HasShownPopupThisSession() const { return hasShownPopupThisSession; } // and in vain: no more offers

private:
    void onCreate() override;
    void Tired();
    void ShowPopup();

    Ref<Template> _popupTemplate; // carries a UIPopupConfirm
    std::string _popupTitle;
    int fatigueCount = 0; // since the last offer
    bool hasShownPopupThisSession = false;

    Ref<ClimbFatigueSystem> fatigueSystem;
};

} // namespace RiridAzaDuvu::Character::Movement
