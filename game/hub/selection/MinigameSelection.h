// What the player can choose in the yard: the signs on the booths, one for each minigame that is offered, and those
// that hang there anyway.
#pragma once
#include <map>

#include "engine/tween/Tween.h"
#include "game/core/ui/UIButtons.h"
#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/PopupPart.h"

class CanvasGroup;
class UIGroup;

class BoothSign;
class Image;
class Minigame;
class MinigameSelectionItem;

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

// The sign of a minigame from the table.
class MinigameSelectionItem : public UIButtonBase {
    COMPONENT(MinigameSelectionItem, UIButtonBase)
public:
    void Init(Ref<MinigameConfig> config);
    void UpdateGUI();
    virtual const Minigame* LeadsTo() const; // none when it is still to come

protected:
    void Button_OnClick() override;
    void SetCommingSoon(bool isSoon); // pale, and not to be pressed

private:
    Ref<Image> _imgThumbnail, _imgTitle;
    Ref<SceneObject> _goNew, _goCommingSoon;
    Ref<CanvasGroup> _picture;
    Ref<MinigameConfig> _config;
};

// The sign of a minigame that isn't in the table. Where the game was built without it, it is still to come.
class MinigameOwnItem : public MinigameSelectionItem {
    COMPONENT(MinigameOwnItem, MinigameSelectionItem)
public:
    const Minigame* LeadsTo() const override;

private:
    void onCreate() override;
    void Button_OnClick() override;

    std::string _minigame; // its name
};

// How much of a currency lies in the wallet of a sign's minigame. What the player has brought home is counted in before
// his eyes.
class MinigameWallet : public Component {
    COMPONENT(MinigameWallet, Component)
    void onFirstFrame() override;
    void onFrame() override;
    double Balance() const;
    void Show(double balance);

    inline static std::map<std::pair<MinigameType, CurrencyType>, double> _seen; // in the yard, since the start
    MinigameType _minigame = MinigameType::Dremlock;
    CurrencyType _currency = CurrencyType::Cup;
    Ref<CanvasGroup> _sign; // that it stands on; only seen once there is something to count
    double shown = -1;
    Tween counting;
};
