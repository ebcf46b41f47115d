// Popups with a card for each world of a minigame, and the pad that opens one.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/goods/ShopStall.h"
#include "game/market/worlds/WorldConfig.h"

class Button;
class HandHint;
class Image;
class Text;

// Inside a world: lets the player open others with cups, and travel there.
class WorldSelection : public MarketPopup {
    COMPONENT(WorldSelection, MarketPopup)
public:
    void Close(std::function<void()> onClosed = {});

protected:
    virtual std::vector<Ref<WorldConfig>> Worlds() const = 0;
    void onFirstFrame() override;

private:
    void FitToCards(); // there may be few

    Ref<SceneObject> _content;
    Ref<Template> _item;      // for each world one, in _content; carries a WorldCard
    Ref<HandHint> _handClose; // not while he can pay for a world
};

class WorldCard : public Component {
    COMPONENT(WorldCard, Component)
public:
    void Init(Ref<WorldConfig> config);
    void SetInteractable(bool isInteractable);

protected:
    void onCreate() override;
    virtual void Travel(Ref<WorldConfig> world) = 0;

private:
    void UpdateGUI();
    void Unlock();
    void Go();

    Ref<Image> _thumbnail;
    Ref<Text> _txtName, _txtCup;
    Ref<Button> _btnUnlock, _btnGo;
    Ref<SceneObject> _goLocked; // price, and how to pay it
    Ref<SceneObject> _goCommingSoon;
    Ref<SceneObject> _goHere;
    Ref<WorldConfig> _config;
};

// The pad that people step on to choose where to go.
class WorldPad : public ShopStall {
    COMPONENT(WorldPad, ShopStall)
public:
    void Open() { OnPlayerEnter(); }
    void Close() { OnPlayerExit(); }
};
