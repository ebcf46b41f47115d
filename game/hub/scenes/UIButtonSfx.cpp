#include "game/hub/scenes/UIButtonSfx.h"

#include "engine/ui/pointer/Pointers.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(UIButtonSfx) { FIELDS(_sfxOnClick) }
DESCRIBE(UI_PassThroughPointer) {}

void UIButtonSfx::onPointerDown(const PointerEvent&) {
    if (_tryCount++ == 0) _button = get<Button>();
    if (!_button || _button->interactable())
        AudioManager::Play(_sfxOnClick ? _sfxOnClick : FactoryAudio::uiButtonClick(), false);
}

Ref<SceneObject> UI_PassThroughPointer::Behind(const PointerEvent& event) const {
    for (const Interface::Hit& hit : Interface::hits(event.position))
        if (!hit.graphic->object().isBelow(object())) return &hit.graphic->object();
    return nullptr;
}
void UI_PassThroughPointer::onPointerDown(const PointerEvent& event) {
    _lastPressedObject = Behind(event);
    if (_lastPressedObject) Pointers::send(_lastPressedObject, Pointers::Kind::Down, event);
}
void UI_PassThroughPointer::onPointerUp(const PointerEvent& event) {
    Ref<SceneObject> pressed = std::exchange(_lastPressedObject, nullptr), target = Behind(event);
    if (target) Pointers::send(target, Pointers::Kind::Up, event);
    if (pressed && pressed == target) Pointers::send(target, Pointers::Kind::Click, event);
}
