/*
 * Runs a pointer between two ends with an endless tween and turns its place into a factor by
 * adding up segment widths. Each step sends the factor to the listeners. Stop ends the movement
 * and the sound but leaves the pointer in place, so the factor can still be read.
 */
#include "game/hub/offers/BonusSliderBar.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(BonusSliderBar) {
    NEEDED(_pointer)
    FIELDS(_spinRange, _spinDuration, _spinEase, _txtMultiples, _splitMultiple, _splitSize, _sfxSpin)
    OPERATIONS(GetCurrentMultiple, Stop)
}

void BonusSliderBar::onFirstFrame() {
    Stop();
    vec3 start = _pointer->localPosition();
    // The tween starts from where the pointer is, so it must stand at the left end first.
    start.x = -_spinRange / 2;
    _pointer->setLocalPosition(start);
    _tweenSpin = tween(moveAxisTo(_pointer, Axis::X, _spinRange / 2, _spinDuration).ease(_spinEase));
    _tweenSpin.unscaled().loops(-1, LoopKind::BackAndForth).onStep([this] {
        eventMultipleChanged(GetCurrentMultiple());
    });
    // Begins at a random moment of the first way, so the first factor differs from one time to the
    // next.
    _tweenSpin.goTo(gameRandom.range(0.0f, 1.0f) * _spinDuration, true);
    _asSpin = AudioManager::Play(_sfxSpin, true);
    for (size_t i = 0; i < std::min(_txtMultiples.size(), _splitMultiple.size()); i++)
        if (_txtMultiples[i]) _txtMultiples[i]->setText(format("x{0}", _splitMultiple[i]));
}

void BonusSliderBar::Stop() {
    _tweenSpin.kill();
    // The sound is forgotten as it is stopped, since Stop may be called several times: on a press,
    // after the ad and on destruction.
    AudioScriptExtensions::StopIfClip(std::exchange(_asSpin, nullptr), _sfxSpin);
}

float BonusSliderBar::GetCurrentMultiple() const {
    return _splitMultiple.empty() ? 1 : ExtensionsArray::GetClamp(_splitMultiple, GetSplitIndex());
}

// On a border the left one counts.
int BonusSliderBar::GetSplitIndex() const {
    // Measured from the left end: with a range of 600, x = -100 is place 200. Widths of 150 and
    // 100 end at 150 and 250, so it lies in segment 1.
    float place = _pointer->localPosition().x + _spinRange / 2, end = 0;
    for (size_t i = 0; i < _splitSize.size(); i++)
        if (place <= (end += _splitSize[i])) return int(i);
    // Widths that add up to less than the range leave what remains to the last segment.
    return int(_splitSize.size()) - 1;
}
