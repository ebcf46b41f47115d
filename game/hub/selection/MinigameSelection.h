// What the player can choose in the yard: the signs on the booths, one for each minigame that is offered, and those
// that hang there anyway.
#pragma once
#include <map>

#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/shared/PopupPart.h"

class BoothSign;
class Minigame;
class MinigameSelectionItem;
class UIGroup;

// While a popup that carries one is open, the signs are out of sight.
class IHomeWorldPicker {
public:
    virtual ~IHomeWorldPicker() = default;
};

class MinigameSelection : public PopupPart {
    COMPONENT(MinigameSelection, PopupPart)
    void onCreate() override;
    void onFirstFrame() override;
    void OnMinigameSelected(Event_Minigame_Selected& event);
    void OnMinigameEnter(Event_Minigame_Enter& event);
    void OnWorldSelected();
    void OnPopupOpened(Ref<::Popup> popup);
    void ShowRoot();
    void HangSigns();
    Ref<MinigameSelectionItem> ItemOf(const Minigame* minigame) const;

    Ref<UIGroup> _root;
    Ref<SceneObject> _scrollRect;                    // the signs are created below it
    Ref<Template> _selectionItem;                    // carries MinigameSelectionItem
    std::map<MinigameType, Ref<Template>> _ownItems; // for minigames that have a sign and a booth of their own
    Ref<BoothSign> _entered;                         // there the player chooses a world
    bool _isLeaving = false;
    inline static bool _isOut = false; // he has gone into a minigame, and isn't back yet
};
