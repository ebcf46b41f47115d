#include "game/hub/overlay/UI_Overlay.h"

#include "game/hub/minigames/FactoryMinigame.h"

DESCRIBE(UI_Overlay) {
    NEEDED(_goCurrency)
    FIELDS(_canvas, _focusRoot, _currencyBars)
}
DESCRIBE(UI_View_Gameplay) { NEEDED(_currency) }

Ref<Canvas> UI_Overlay::Canvas() { return hasInstance() ? Instance()->_canvas : Ref<::Canvas>(); }
Ref<SceneObject> UI_Overlay::FocusRoot() { return hasInstance() ? Instance()->_focusRoot : Ref<SceneObject>(); }

void UI_Overlay::ForceSetCurrencyVisible(bool visible) {
    if (!hasInstance()) return;
    Instance()->_isForced = visible;
    visible ? Instance()->Show() : Instance()->HideIfCalm();
}

void UI_Overlay::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_Currency_SpreadStart>::Subscribe(this, &UI_Overlay::OnSpreadStart);
    StaticBus<Event_Currency_SpreadEnd>::Subscribe(this, &UI_Overlay::OnSpreadEnd);
    StaticBus<Event_Gacha_Start>::Subscribe(this, [this](auto&) { Show(); });
    StaticBus<Event_Gacha_Complete>::Subscribe(this, [this](auto&) { HideIfCalm(); });
    StaticBus<Event_Gacha_Exit>::Subscribe(this, [this](auto&) { HideIfCalm(); });
    StaticBus<Event_Minigame_Enter>::Subscribe(this, &UI_Overlay::OnMinigameEnter);
}

void UI_Overlay::OnSpreadStart(Event_Currency_SpreadStart& event) {
    if (!event.Info.IsOverlay) return;
    _overlaySpreadCount++;
    Show();
}
void UI_Overlay::OnSpreadEnd(Event_Currency_SpreadEnd&) {
    _overlaySpreadCount = std::max(0, _overlaySpreadCount - 1);
    HideIfCalm();
}

void UI_Overlay::OnMinigameEnter(Event_Minigame_Enter& event) {
    Ref<MinigameConfig> config = FactoryMinigame::Get(event.Type);
    std::set<CurrencyType> wanted;
    if (config) wanted.insert(config->CurrencyOverlays().begin(), config->CurrencyOverlays().end());
    for (const Ref<CurrencyBar>& bar : _currencyBars) // of several for one currency the first is seen
        bar->object().setActive(!config || wanted.erase(bar->Type()));
}

void UI_View_Gameplay::onCreate() {
    StaticBus<Event_Currency_SpreadStart>::Subscribe(this, &UI_View_Gameplay::OnSpreadStart);
    StaticBus<Event_Currency_SpreadEnd>::Subscribe(this, &UI_View_Gameplay::OnSpreadEnd);
}
void UI_View_Gameplay::OnSpreadStart(Event_Currency_SpreadStart& event) {
    if (!event.Info.IsOverlay) return;
    _activeSpreadCount++;
    _currency->setActive(false);
}
void UI_View_Gameplay::OnSpreadEnd(Event_Currency_SpreadEnd&) {
    _activeSpreadCount = std::max(0, _activeSpreadCount - 1);
    if (_activeSpreadCount == 0) _currency->setActive(true);
}
