/*
 * Keeps a counter in step with the wallet, and holds it back while a reward is still flying in.
 * CurrencyBar listens to the current wallet and counts from its last target to the new value.
 * CurrencyBarSpread answers a spread event by setting the bar back, starting the effect, and
 * letting the bar count up once the config's delay is over.
 */
#include "game/hub/wallet/CurrencyBar.h"

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/CurrencySpread.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(CurrencyBar) {
    NEEDED(_txtCount)
    FIELDS(barRectTransform, _type)
    OPERATIONS(UpdateValue, ForceUpdateValue)
}
DESCRIBE(CurrencyBarSpread) {
    NEEDED(_target, _spreadConfig, _spreadPrototype)
    FIELDS(_scaleValue, _scaleEase, _scaleDuration, _scaleCount, _isOverlay)
}

CValue<double>& CurrencyBar::_value() const { return Game::DataCurrency::Get(_type); }

void CurrencyBar::onCreate() {
    if (!barRectTransform) barRectTransform = get<Rect>();
    ForceUpdateValue(_value().value());
    _value().eventValueChanged.add(this, &CurrencyBar::UpdateValue);
    // Another minigame has another wallet.
    CValue<MinigameType>& minigame = Game::DataMinigame::Type();
    // This must happen before the change: afterwards _value() would find the new wallet, and the
    // old one would keep its listener.
    minigame.eventValueBeforeChange.add(this,
                                        [this] { _value().eventValueChanged.remove(this, &CurrencyBar::UpdateValue); });
    minigame.eventValueChanged.add(this, [this] {
        _value().eventValueChanged.add(this, &CurrencyBar::UpdateValue);
        UpdateValue();
    });
}

void CurrencyBar::Show(double value) {
    _txtCount->setText(
        UtilsNumber::FormatPoint_CompactRounded(std::round(value), 2)); // whole coins, while it counts too
}

void CurrencyBar::ForceUpdateValue(double newValue) {
    _tween.kill();
    _currentValue = newValue;
    Show(newValue);
}

void CurrencyBar::UpdateValue() {
    double start = _currentValue, end = _value().value();
    if (std::abs(end - start) < 0.001) return Show(end);
    _currentValue = end;
    _tween.kill();
    // From 100 to 300 it shows 150 at a quarter of the time. The last step shows `end` itself,
    // free of rounding.
    _tween =
        tween(numberTo(this, 0, 1, s_duration, [=, this](float t) { Show(t == 1 ? end : start + (end - start) * t); }));
    _tween.unscaled();
}

void CurrencyBarSpread::onCreate() {
    _bar = get<CurrencyBar>();
    StaticBus<Event_Currency_SpreadStart>::Subscribe(this, &CurrencyBarSpread::OnSpreadStart);
}

// The info is taken by value, since the coroutine may wait for the bar to become active long after
// the event was handled.
Task<> CurrencyBarSpread::Receive(Currency_Spread_Info info) {
    if (info.IsOverlay != _isOverlay) co_return;
    if (!object().active()) co_await until([this] { return object().active(); });
    if (!_bar || info.Type != _spreadConfig->Type()) co_return;
    // With 150 in the wallet and 50 in flight, the bar shows 100 until they arrive. This also ends
    // a count that is under way.
    _bar->ForceUpdateValue(Game::DataCurrency::Get(info.Type).value() - info.Amount);

    Ref<SceneObject> effect = World::instantiate(_spreadPrototype, object().parent());
    Ref<CurrencySpread> spread = effect ? effect->get<CurrencySpread>() : nullptr;
    if (!spread) {
        logError(label() + " has no effect for its fly-ins");
        // The bar was set back above and no icons will come, so it counts up right away.
        _bar->UpdateValue();
        co_return;
    }
    effect->setSiblingIndex(object().siblingIndex()); // beneath the bar
    spread->Construct(info.StartPosition, _target->position(), info.Amount, info.IsBlackScreen, info.SpreadMode);
    spread->Follow(_target);
    Await(spread->config()->reachEndDelay());
}

// The icon beats, and rests in its own size however many rewards come at once.
void CurrencyBarSpread::Await(float reachEndDelay) {
    // Killing also drops the pending update, but the new sequence makes up for it by counting to
    // all that the wallet holds. A beat that began from a half-grown icon would return to that
    // size.
    if (_sequence.active()) {
        _sequence.kill();
        _target->setLocalScale(vec3(1));
    }
    _sequence = sequence().interval(reachEndDelay).call([this] { _bar->UpdateValue(); });
    // An even number of half-beats ends at the size it began with; the default 8 take 0.4 seconds.
    _sequence.append(
        scaleTo(_target, _scaleValue, _scaleDuration).ease(_scaleEase).loops(_scaleCount, LoopKind::BackAndForth));
    _sequence.unscaled();
}
