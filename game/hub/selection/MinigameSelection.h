// The stalls of the yard: one for each minigame that is offered, and those that stand there anyway.
#pragma once
#include <map>

#include "engine/ui/layout/Layouts.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/core/ui/UIButtons.h"
#include "game/core/widgets/UIGroup.h"
#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/shared/PopupPart.h"

class Image;

// While a popup that carries one is open, the stalls are out of sight.
class IHomeWorldPicker {
public:
    virtual ~IHomeWorldPicker() = default;
};

class MinigameSelection : public PopupPart {
    COMPONENT(MinigameSelection, PopupPart)
    void onCreate() override;
    void onFirstFrame() override;
    void OnMinigameSelected(Event_Minigame_Selected& event);
    void OnPopupOpened(Ref<::Popup> popup);
    void ShowRoot() { _root->Show(); }

    Ref<UIGroup> _root;
    Ref<ScrollView> _scrollRect;
    Ref<Template> _selectionItem;                    // carries MinigameSelectionItem
    std::map<MinigameType, Ref<Template>> _ownItems; // for minigames that have a stall of their own looks
};

// The stall of a minigame from the table.
class MinigameSelectionItem : public UIButtonBase {
    COMPONENT(MinigameSelectionItem, UIButtonBase)
public:
    void Init(Ref<MinigameConfig> config);
    void UpdateGUI();

protected:
    void Button_OnClick() override;
    void SetCommingSoon(bool isSoon); // pale, and not to be pressed

private:
    Ref<Image> _imgThumbnail, _imgTitle;
    Ref<SceneObject> _goNew, _goCommingSoon;
    Ref<CanvasGroup> _picture;
    Ref<MinigameConfig> _config;
};

// The stall of a minigame that isn't in the table. Where the game was built without it, it is still to come.
class MinigameOwnItem : public MinigameSelectionItem {
    COMPONENT(MinigameOwnItem, MinigameSelectionItem)
    void onCreate() override;
    void Button_OnClick() override;

    std::string _minigame; // its name
};

// How much of a currency lies in the wallet of a stall's minigame.
class MinigameWallet : public Component {
    COMPONENT(MinigameWallet, Component)
    void onFrame() override;
    MinigameType _minigame = MinigameType::Dremlock;
    CurrencyType _currency = CurrencyType::Cup;
    double shown = -1;
};

// Stalls side by side, every second one a little lower.
class StallRow : public Layout {
    COMPONENT(StallRow, Layout)
    vec2 lay(const std::vector<Ref<Rect>>& children, const Box& room) override;
    float _step = 28; // units
};
