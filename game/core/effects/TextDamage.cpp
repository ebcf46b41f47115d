/*
 * Shows a damage number at a point, runs its animations in one sequence, and gives the object up
 * when that completes. Show can be called again on the same object, since it first kills the
 * sequence of the time before.
 */
#include "game/core/effects/TextDamage.h"

#include "engine/ui/elements/Image.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"

DESCRIBE(TextDamage) {
    FIELDS(_imgCritical, _sprCritical, _normalColor, _criticalColor, _liveTime, _poolConfig, _sfxGetHit, _animations)
}
DESCRIBE(Text_Damage_Alt) {}
DESCRIBE(TextWorldFloating) {}

void TextDamage::Show(int damage, vec3 position, bool isCrit) {
    // Comes before the animations are applied, as some of them read this position.
    object().setPosition(position);
    if (_text) {
        _text->setText(UtilsNumber::Format(damage));
        _text->setColor(isCrit ? _criticalColor : _normalColor);
    }
    if (_imgCritical) {
        _imgCritical->setSprite(_sprCritical);
        _imgCritical->setEnabled(isCrit);
    }
    AudioManager::Play(_sfxGetHit, false);

    // Made anew each time: where a text flies depends on where it starts, and on chance.
    _sequence.kill();
    _sequence = sequence().unscaled(unscaled()).endWith(this).onComplete([this] { disappear(); });
    for (const auto& animation : _animations) animation->Apply(this, _sequence);
    // Without animations nothing would give the sequence a length; the interval keeps the number
    // up for _liveTime.
    if (_animations.empty()) _sequence.interval(_liveTime);
}

void TextDamage::disappear() {
    if (_poolConfig)
        PoolPrototypeGlobal::Release(_poolConfig, &object());
    else
        World::destroy(&object());
}
