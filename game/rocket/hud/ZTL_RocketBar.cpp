/*
 * Adds two things to the currency bar: a hop of the number when the rocket count changes, and a
 * switch between the doubling offer and its countdown. The count comes from Data_ZTL through
 * _value. ShowDouble runs each frame but touches the screen only when the second has changed.
 */
#include "game/rocket/hud/ZTL_RocketBar.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_RocketBar) {
    NEEDED(_goAdd, _goX2, _txtX2TimeLeft)
    OPERATIONS(ForceUpdate)
    d.also("_btnAdd", "_goAdd");
    d.ignored("root"); // itself
}

CValue<double>& ZTL_RocketBar::_value() const { return Data_ZTL::Rocket(); }

void ZTL_RocketBar::onFirstFrame() {
    ShowDouble();
    _value().eventValueChanged.add(this, &ZTL_RocketBar::Hop);
}
// With each rocket that lands on his back; a long number has less room for it.
void ZTL_RocketBar::Hop() {
    _hop.kill();
    // Room over need, held between 1 and 1.4: a box of 120 around a text of 100 starts at 1.2, and
    // a text wider than its box does not grow.
    const float room = _txtCount->get<Rect>()->size().x / _txtCount->preferredSize().x;
    _txtCount->object().setLocalScale(vec3(std::clamp(room, 1.f, 1.4f)));
    _hop = tween(scaleTo(&_txtCount->object(), 1, 0.25f).ease(Ease::OutBack));
}

// "9s", "1m 05s", "1h 02m 05s"
static std::string timeText(int seconds) {
    // 3725 seconds: 3725 / 60 is 62, and % 60 leaves 2 minutes; the hour is counted apart.
    if (seconds >= 3600) return format("{0}h {1:D2}m {2:D2}s", seconds / 3600, seconds / 60 % 60, seconds % 60);
    if (seconds >= 60) return format("{0}m {1:D2}s", seconds / 60, seconds % 60);
    return format("{0}s", seconds);
}

void ZTL_RocketBar::ShowDouble() {
    const int left = Data_ZTL::SecondsLeft(Data_ZTL::DoubleRocketUnlockTime());
    // _shown starts at -2, so a first result of -1 still gets through and sets up the offer. A
    // left of 0 still counts as doubled.
    if (std::exchange(_shown, left) == left) return;
    _goAdd->setActive(left < 0);
    _goX2->setActive(left >= 0);
    _txtX2TimeLeft->setText(timeText(left));
    _txtCount->setColor(left >= 0 ? Color::hex(0xFFEB04) : Color());
}
