#include "game/hub/scenes/UIButtonSfx.h"

#include "engine/ui/pointer/Pointers.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(UIButtonSfx) { FIELDS(_sfxOnClick, _sfxOff, _on) }
DESCRIBE(UI_PassThroughPointer) {}

void UIButtonSfx::onPointerDown(const PointerEvent&) {
    if (_tryCount++ == 0) _button = get<Button>();
    if (_button && !_button->interactable()) return;
    Ref<AudioConfig> sound = _on && _on->active() ? _sfxOff : _sfxOnClick;
    AudioManager::Play(sound ? sound : FactoryAudio::uiButtonClick(), false);
}

Ref<SceneObject> UI_PassThroughPointer::Behind(const PointerEvent& event) const {
    for (const Interface::Hit& hit : Interface::hits(event.position))
        if (!hit.graphic->object().isBelow(object())) return &hit.graphic->object();
    return nullptr;
}
void UI_PassThroughPointer::onPointerDown(const PointerEvent& event) {
    Ref<SceneObject> pressed = _lastPressedObject[event.pointer] = Behind(event);
    Pointers::send(pressed, Pointers::Kind::Down, event);
}
void UI_PassThroughPointer::onPointerUp(const PointerEvent& event) {
    Ref<SceneObject> pressed = std::exchange(_lastPressedObject[event.pointer], nullptr);
    Ref<SceneObject> target = event.cancelled ? pressed : Behind(event);
    if (pressed != target) Pointers::send(pressed, Pointers::Kind::Up, event); // so that it lets go
    Pointers::send(target, Pointers::Kind::Up, event);
    if (pressed == target && !event.cancelled) Pointers::send(target, Pointers::Kind::Click, event);
}
