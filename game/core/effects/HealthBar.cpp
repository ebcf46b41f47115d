/*
 * Shows health as two bars, of which the yellow one follows the red after a delay. Init() stores
 * the values, fills the bars and calls TakeDamage(0, true), which brings them to the right length
 * without animation. Later hits take the same way and animate; at zero EventDie is raised and the
 * object hidden. HealthBar resizes rects and makes its root jump, while HealthBarUI moves sliders.
 */
#include "game/core/effects/HealthBar.h"

#include "engine/base/Format.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"

DESCRIBE(HealthBarBase) {}
DESCRIBE(HealthBar) {
    NEEDED(_root, _barYellow, _barRed)
    FIELDS(_barFrame, _textHP, _config, _maxHealth, _health)
    OPERATIONS(Hide)
}
DESCRIBE(HealthBar::HealthBarConfig) {
    FIELDS(normalSizeDelta, delayToChangeHp, durationChangeRedHp, durationChangeYellowHp, scaleUp, scaleDuration,
           scaleEase, manuallyInitialize, defaultHp)
}
DESCRIBE(HealthBarUI) {
    NEEDED(_barRed, _barYellow)
    FIELDS(_textHP, _config, _useTextPercent, _maxHealth, _health)
    OPERATIONS(Hide)
    d.ignored("root"); // it never grows
}
DESCRIBE(HealthBarUI::HealthBarConfig) {
    FIELDS(delayToChangeHp, durationChangeRedHp, durationChangeYellowHp)
    d.ignored("normalSize", "scaleDuration", "scaleEase"); // it never grows
}

// The delay runs on while the game stands still.
static Tween follow(TweenStep red, Tween& yellow, float delay, std::function<TweenStep()> yellowStep) {
    // One variable holds first the delay and then the yellow tween, so a single kill stops
    // whichever is running. The callback writes to it by reference: it must outlive the delay,
    // which is why the owners kill it in onDestroy(). The step is made only when the delay is
    // over, and so starts from the bar's length at that time.
    yellow = delayedCall(delay, [&yellow, yellowStep] { yellow = tween(yellowStep().ease(Ease::Linear)); }, true);
    return tween(std::move(red).ease(Ease::Linear));
}
// Without a maximum the bar is empty, instead of dividing by zero.
static float ratioOf(float health, float maxHealth) { return maxHealth > 0 ? health / maxHealth : 0; }

void HealthBar::onCreate() {
    _tweenScale = tween(scaleTo(_root, _config.scaleUp, _config.scaleDuration).ease(_config.scaleEase));
    // Up and back are two loops, so a whole jump takes twice scaleDuration. It is kept and paused
    // because TakeDamage() plays this same tween at each hit.
    _tweenScale.loops(2, LoopKind::BackAndForth).keep().pause();
}
void HealthBar::onFirstFrame() {
    if (!_config.manuallyInitialize) Init(_config.defaultHp, _config.defaultHp);
}
void HealthBar::onDestroy() {
    for (Tween* tween : {&_tweenScale, &_tweenChangeYellowHp, &_tweenChangeRedHp}) tween->kill();
}

void HealthBar::Init(float maxHp, float hp) {
    _maxHealth.setValue(maxHp);
    _health.setValue(hp);
    showText();
    object().setActive(true);
    _barRed->setSizeDelta(_config.normalSizeDelta);
    _barYellow->setSizeDelta(_config.normalSizeDelta);
    // No damage, only the ratio: 50 of 100 makes a bar of width 15 into one of 7.5.
    TakeDamage(0, true);
}

void HealthBar::TakeDamage(float damage, bool immediately) {
    // Once health is gone further hits do nothing, so EventDie isn't raised again until health is
    // set anew.
    if (_health.value() <= 0) return;
    _health.setValue(std::max(0.0f, _health.value() - damage));
    // Listeners run before the bars change. Health is read afresh below, so one that calls Init()
    // here keeps the bar in sight.
    if (_health.value() == 0) EventDie();

    vec2 size = _config.normalSizeDelta * vec2(ratioOf(_health.value(), _maxHealth.value()), 1);
    // Both must go before new ones start, or an earlier hit's delay would still send the yellow
    // bar to an outdated size.
    _tweenChangeRedHp.kill();
    _tweenChangeYellowHp.kill();
    if (immediately) {
        _barRed->setSizeDelta(size);
        _barYellow->setSizeDelta(size);
        _tweenScale.complete();
    } else {
        _tweenChangeRedHp =
            follow(sizeTo(_barRed, size, _config.durationChangeRedHp), _tweenChangeYellowHp, _config.delayToChangeHp,
                   [this, size] { return sizeTo(_barYellow, size, _config.durationChangeYellowHp); });
        // From the size that it has: hits in quick succession don't make it jerk.
        _tweenScale.goTo(_config.scaleDuration * 0.5f * clamp01(_root->localScale().x / _config.scaleUp), true);
    }
    if (_health.value() == 0) object().setActive(false);
    showText();
}
void HealthBar::showText() {
    // The fraction is cut off: 0.6 shows as 0 although the character still lives.
    if (_textHP) _textHP->setText(formatNumber(int64_t(_health.value())));
}

static TweenStep slideTo(Ref<Slider> bar, float value, float duration) {
    return numberTo(bar, bar->value(), value, duration, [bar](float v) { bar->setValue(v); });
}
void HealthBarUI::onDestroy() {
    _tweenRed.kill();
    _tweenYellow.kill();
}
void HealthBarUI::Init(float maxHp, float hp) {
    _maxHealth = maxHp;
    _health = hp;
    // Ratios go straight into the sliders, so 1 has to be their full value.
    _barRed->setValue(1);
    _barYellow->setValue(1);
    if (_textHP) _textHP->setText(formatNumber(int64_t(_health)));
    object().setActive(true);
    TakeDamage(0, true);
}

void HealthBarUI::TakeDamage(float damage, bool immediately) {
    if (_health <= 0) return;
    _health = std::max(0.0f, _health - damage);
    if (_health == 0) EventDie();

    float ratio = ratioOf(_health, _maxHealth);
    // 50 of 200 gives 25 as a percentage, and otherwise 50. This also replaces the plain number
    // that Init() has just written.
    if (_textHP) _textHP->setText(_useTextPercent ? format("{0}%", ratio * 100) : formatNumber(int64_t(_health)));
    if (_health == 0) object().setActive(false);
    _tweenRed.kill();
    _tweenYellow.kill();
    if (immediately) {
        _barRed->setValue(ratio);
        _barYellow->setValue(ratio);
    } else
        _tweenRed = follow(slideTo(_barRed, ratio, _config.durationChangeRedHp), _tweenYellow, _config.delayToChangeHp,
                           [this, ratio] { return slideTo(_barYellow, ratio, _config.durationChangeYellowHp); });
}
