// The walled field of better rockets. A video opens it for some minutes; then the wall is back, and whoever is still
// inside stands outside again.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/goods/ShopStall.h"
#include "game/rocket/flight/ZTL_Character.h"

// The offer to open it.
struct RocketVIPOffer {
    static void CreateConfirm(); // nothing while it is open, or offered already
    static void UnlockConfirm(); // by a video
    static void UnlockRefuse();
};

class ZTL_RocketVIP_ZoneWall : public CachedComponent, public RocketVIPOffer {
    COMPONENT(ZTL_RocketVIP_ZoneWall, CachedComponent)
public:
    void SetLock(bool isLocked);

private:
    void onFirstFrame() override;
    void onEnable() override;
    void ShowWay();

    Ref<BoxCollider> _collider;
    Ref<SceneObject> _curtain;   // what is seen of it; sinks into the ground
    Ref<SceneObject> _goTrigger; // offers to open it
    std::vector<Ref<Text>> _txtVIP;
    std::string _pattern = "{0}";
    float _height = 4; // metres
    bool _isLocked = true;
};

// Asks whoever comes to it, but not who only brushes its fence; once he has been asked, he has to mean it.
class ZTL_RocketVIP_Zone_Trigger : public TouchedStall<ShopStall, ZTL_Character> {
    COMPONENT(ZTL_RocketVIP_Zone_Trigger, ShopStall)
    float Patience() const override { return _hasAsked ? 3 : 1.6f; }
    Ref<PopupPart> OpenShop() override {
        _hasAsked = true;
        RocketVIPOffer::CreateConfirm();
        return nullptr; // not his shop: whoever leaves keeps the offer
    }
    bool _hasAsked = false; // in this visit
};

// On the screen, while the field is closed.
class ZTL_RocketVIP_ButtonUnlock : public UIButtonBase, public RocketVIPOffer {
    COMPONENT(ZTL_RocketVIP_ButtonUnlock, UIButtonBase)
    void Button_OnClick() override { CreateConfirm(); }
    void onAfterFrame() override;
};

// And while it is open, how long it stays so.
class ZTL_RocketVIP_TimePresentation : public Component {
    COMPONENT(ZTL_RocketVIP_TimePresentation, Component)
    void onAfterFrame() override;

    Ref<Text> _txt;
    std::string _pattern = "VIP AREA : {0}";
    int _shown = -2; // seconds; nothing yet
};
