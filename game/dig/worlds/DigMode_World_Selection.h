// Inside a world: lets the player open others with cups, and travel there.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/goods/MarketPopup.h"

// The way to another world begins. The scene's manager takes the player there.
struct Event_DigMode_Teleport {
    Ref<DigMode_World_Config> Config;
};

// Offers the worlds of the minigame that is played.
class DigMode_World_Selection : public MarketPopup {
    COMPONENT(DigMode_World_Selection, MarketPopup)
    void onCreate() override;
    void onFirstFrame() override;
    void OnClosed() override;

    Ref<SceneObject> _content;
    Ref<Template> _item; // for each world one, in _content
};

namespace DigMode_Static {
inline Ref<DigMode_World_Selection> WorldSelection; // while it is open
// Nothing happens when it isn't open.
void CloseWorldSelection(std::function<void()> onClosed = {});
} // namespace DigMode_Static

// The card of one world.
class DigMode_World_Selection_Item : public Component {
    COMPONENT(DigMode_World_Selection_Item, Component)
public:
    void Init(Ref<DigMode_World_Config> config);
    void SetInteractable(bool isInteractable);

private:
    void onCreate() override;
    void UpdateGUI();
    void Unlock();
    void Travel();

    Ref<Image> _thumbnail;
    Ref<Text> _txtName, _txtCup;
    Ref<Button> _btnUnlock, _btnGo;
    Ref<SceneObject> _goLocked; // price, and how to pay it
    Ref<SceneObject> _goCommingSoon;
    Ref<DigMode_World_Config> _config;
};

// The pad that people step on to choose where to go.
class DigMode_Teleport : public Component {
    COMPONENT(DigMode_Teleport, Component)
public:
    void Open();
    void Close() { DigMode_Static::CloseWorldSelection(); }
};
