/*
 * Picks and plays a sound when its object is touched, with the button looked up once, at the first
 * touch; without a button it sounds each time.
 */
#include "game/hub/scenes/UIButtonSfx.h"

#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(UIButtonSfx) { FIELDS(_sfxOnClick, _sfxOff, _on) }

void UIButtonSfx::onPointerDown(const PointerEvent&) {
    if (_tryCount++ == 0) _button = get<Button>();
    if (_button && !_button->interactable()) return;
    Ref<AudioConfig> sound = _on && _on->active() ? _sfxOff : _sfxOnClick;
    AudioManager::Play(sound ? sound : FactoryAudio::uiButtonClick(), false);
}
