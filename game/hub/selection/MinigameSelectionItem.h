// The signs of minigames: what is seen of each, and where it leads.
#pragma once
#include "game/core/ui/UIButtons.h"
#include "game/hub/minigames/MinigameEvents.h"

class CanvasGroup;
class Image;
class Minigame;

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
