// Which wallets are seen while rewards fly: those over everything, or those of the minigame's own view.
#pragma once
#include "engine/ui/Canvas.h"
#include "game/core/components/SingletonComponent.h"
#include "game/hub/egg/GachaEvents.h"
#include "game/hub/minigames/MinigameEvents.h"

class CurrencyBar;
struct Event_Currency_SpreadEnd;
struct Event_Currency_SpreadStart;

class UI_Overlay : public SingletonComponent<UI_Overlay> {
    COMPONENT(UI_Overlay, SingletonComponent<UI_Overlay>)
public:
    static Ref<::Canvas> Canvas();
    static Ref<SceneObject> FocusRoot();               // tutorials put their pointers here
    static void ForceSetCurrencyVisible(bool visible); // while something flies to it, it stays
    // While a lesson speaks of it nothing hides it, and windows are free of it unless something flies there.
    static void KeepCurrency(bool kept);

protected:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;

private:
    void onFirstFrame() override;
    void onFrame() override;
    void StandAside(bool aside);
    void OnSpreadStart(Event_Currency_SpreadStart& event);
    void OnSpreadEnd(Event_Currency_SpreadEnd&);
    void OnMinigameEnter(Event_Minigame_Enter& event);
    void Show() { _goCurrency->setActive(true); }
    void PlaceInCorner();
    void PlaceAtWindow();
    void HideIfCalm();

    Ref<::Canvas> _canvas;
    Ref<SceneObject> _goCurrency, _focusRoot;
    std::vector<Ref<CurrencyBar>> _currencyBars;
    std::vector<vec2> _placesAtWindow; // of the bars, from a window's upper right corner to the right and down
    std::vector<vec2> _places;         // everywhere else
    int _overlaySpreadCount = 0;
    int _windows = 0; // that were open as the last one began
    bool _isKept = false;
};

// Hides its wallets while rewards fly to those of the overlay.
class UI_View_Gameplay : public Component {
    COMPONENT(UI_View_Gameplay, Component)
    void onCreate() override;
    void OnSpreadStart(Event_Currency_SpreadStart& event);
    void OnSpreadEnd(Event_Currency_SpreadEnd&);

    Ref<SceneObject> _currency;
    int _activeSpreadCount = 0;
};
