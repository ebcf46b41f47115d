// Offers a tired player some minutes without tiring, for a video.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace RiridAzaDuvu::Character::Movement {

class ClimbFatigueSystem;

class FatiguePopupManager : public Component {
    COMPONENT(FatiguePopupManager, Component)
public:
    int FatigueCount() const { return fatigueCount; }
    void ResetFatigueCount() { fatigueCount = 0, hasShownPopupThisSession = false; }
    bool HasShownPopupThisSession() const { return hasShownPopupThisSession; } // and in vain: no more offers
    void ForceShowPopup();                                                     // to whoever is fresh, too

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
