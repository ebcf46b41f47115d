// The walled field of better rockets. A video opens it for some minutes; then the wall is back, and whoever is still
// inside stands outside again.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UIButtons.h"
#include "game/rocket/flight/ZTL_Character.h"

// The offer to open it.
struct RocketVIPOffer {
    static void Ask();           // nothing while he is asked already
    static void CreateConfirm(); // nor while it is open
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

// Asks whoever comes to it. Its edge is further out for who leaves: along the ropes he is asked once.
class ZTL_RocketVIP_Zone_Trigger : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_RocketVIP_Zone_Trigger, Component)
    void OnTriggerEnterFunc(ZTL_Character& character) override;
    void onFrame() override;

    Ref<ZTL_Character> _inside; // until he has left it
};

// On the screen. While the field is open, another video begins its time anew.
class ZTL_RocketVIP_ButtonUnlock : public UIButtonBase, public RocketVIPOffer {
    COMPONENT(ZTL_RocketVIP_ButtonUnlock, UIButtonBase)
    void Button_OnClick() override { Ask(); }
};

// How long it stays open.
class ZTL_RocketVIP_TimePresentation : public Component {
    COMPONENT(ZTL_RocketVIP_TimePresentation, Component)
    void onAfterFrame() override;

    Ref<Text> _txt;
    std::string _pattern = "VIP AREA : {0}";
    int _shown = -2; // seconds; nothing yet
};
