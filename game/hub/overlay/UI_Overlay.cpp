/*
 * Shows the currency bars over the scene while overlay rewards fly to them, and hides them when
 * nothing needs them. Spread events raise and lower _overlaySpreadCount; HideIfCalm() hides the
 * bars only when that count is zero and no lesson keeps them through _isKept. Each frame the bars
 * may also turn transparent in favour of a popup that opened later. They stand at the places
 * recorded on the first frame, or beside the top window if it reaches up to them. UI_View_Gameplay
 * counts the same events to hide its own wallets meanwhile.
 */
#include "game/hub/overlay/UI_Overlay.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/Backdrop.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/wallet/CurrencyBar.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

DESCRIBE(UI_Overlay) {
    NEEDED(_goCurrency)
    FIELDS(_canvas, _focusRoot, _currencyBars, _placesAtWindow)
}
DESCRIBE(UI_View_Gameplay) { NEEDED(_currency) }

// Without an instance this gives an empty Ref, so callers must check it. The return type needs its
// leading colons because the method's name hides the class.
Ref<Canvas> UI_Overlay::Canvas() { return hasInstance() ? Instance()->_canvas : Ref<::Canvas>(); }
Ref<SceneObject> UI_Overlay::FocusRoot() { return hasInstance() ? Instance()->_focusRoot : Ref<SceneObject>(); }

void UI_Overlay::ForceSetCurrencyVisible(bool visible) {
    if (hasInstance()) visible ? Instance()->Show() : Instance()->HideIfCalm();
}

// _isKept has to be set first, as HideIfCalm() reads it. Letting go during a flight leaves the
// bars up until the last flight ends.
void UI_Overlay::KeepCurrency(bool kept) {
    if (!hasInstance()) return;
    Instance()->_isKept = kept;
    Instance()->StandAside(false);
    if (kept) Instance()->PlaceInCorner();
    ForceSetCurrencyVisible(kept);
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

// The corner places must be recorded before PlaceAtWindow() moves a bar; until then _places is
// empty and PlaceInCorner() moves nothing.
void UI_Overlay::onFirstFrame() {
    for (const Ref<CurrencyBar>& bar : _currencyBars) _places.push_back(bar->BarRectTransform()->anchoredPosition());
    HideIfCalm();
}

void UI_Overlay::onFrame() {
    if (_overlaySpreadCount > 0)
        StandAside(PopupManager::Count() > _windows); // what still flies as one opens was earned before
    else if (_isKept)
        StandAside(PopupManager::IsAnyOpen());
}

// Works by transparency and not by setActive(), so it stays independent of Show(): an active
// wallet can be unseen, and then it lets touches through.
void UI_Overlay::StandAside(bool aside) {
    const Ref<CanvasGroup> group = ownCanvasGroup(*_goCurrency);
    group->setAlpha(aside ? 0 : 1);
    group->setBlocksTouches(!aside);
}

void UI_Overlay::OnSpreadStart(Event_Currency_SpreadStart& event) {
    if (!event.Info.IsOverlay) return;
    // The count rises whatever the popups are, since it stands first in the condition. With 1
    // window open at the first flight, a second one hides the bars (2 > 1); a flight that starts
    // then is new again, sets _windows to 2 and brings them back.
    const bool isNew = _overlaySpreadCount++ == 0 || PopupManager::Count() > _windows;
    if (isNew && !_isKept) PlaceAtWindow();
    _windows = PopupManager::Count();
    Show();
}

// Besides hiding, this restores opacity and the corner places, so that the next Show() starts from
// a known state.
void UI_Overlay::HideIfCalm() {
    if (_overlaySpreadCount > 0 || _isKept) return;
    _goCurrency->setActive(false);
    StandAside(false);
    PlaceInCorner();
}

void UI_Overlay::PlaceInCorner() {
    for (size_t i = 0; i < _places.size(); i++) _currencyBars[i]->BarRectTransform()->setAnchoredPosition(_places[i]);
}

// A window that reaches up to the bars stays free: there they stand beside it, one below the other, until it closes.
void UI_Overlay::PlaceAtWindow() {
    const Ref<Popup> popup = PopupManager::Top();
    const Ref<Rect> window = popup ? popup->get<Rect>() : nullptr, screen = _goCurrency->get<Rect>();
    if (!window || !screen || popup->isClosing()) return;
    // Bars go back as soon as the window starts to close, even if rewards still fly.
    popup->onCloseStart.add(this, &UI_Overlay::PlaceInCorner);
    constexpr float sign = 58;   // stands out above the window
    constexpr float margin = 12; // at the edge of the screen
    // Corners 1 and 2 are the upper left and upper right; all is compared in the local space of
    // _goCurrency.
    const vec2 corner = screen->toLocal(window->worldCorners()[2]);
    for (size_t i = 0; i < std::min(_currencyBars.size(), _placesAtWindow.size()); i++) {
        const Ref<Rect> bar = _currencyBars[i]->BarRectTransform();
        const vec2 own = screen->toLocal(bar->worldCorners()[1]);
        // Compares the window's top, sign included, with the bar's lower edge. A window that ends
        // below it leaves this bar and those after it where they are.
        if (corner.y + sign < own.y - bar->size().y) return;
        const vec2 place = corner + _placesAtWindow[i] * vec2(1, -1);
        // Keeps the bar on the screen: with the right rim at 540 and a bar 200 wide, its left edge
        // goes no further than 540 - 12 - 200 = 328.
        const float furthest = screen->box().max.x - margin - bar->size().x;
        // Moves the bar by the difference between the wanted and the present upper left corner, so
        // its anchor and pivot needn't be known.
        bar->setAnchoredPosition(bar->anchoredPosition() - own + vec2(std::min(place.x, furthest), place.y));
    }
}

void UI_Overlay::OnSpreadEnd(Event_Currency_SpreadEnd&) {
    // Never below zero, or the next start wouldn't count as the first.
    _overlaySpreadCount = std::max(0, _overlaySpreadCount - 1);
    HideIfCalm();
}

// Erasing from the set gives 1 for the first bar of a currency and 0 afterwards: if only coins are
// wanted, bars for coins, coins and gems become on, off, off. Without a config all are on.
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
// Flights may overlap, so the wallets return only when the count is back at zero.
void UI_View_Gameplay::OnSpreadEnd(Event_Currency_SpreadEnd&) {
    _activeSpreadCount = std::max(0, _activeSpreadCount - 1);
    if (_activeSpreadCount == 0) _currency->setActive(true);
}
