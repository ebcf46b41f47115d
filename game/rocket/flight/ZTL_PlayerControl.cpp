#include "game/rocket/flight/ZTL_PlayerControl.h"

#include "engine/render/world/Camera.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

DESCRIBE(ZTL_PlayerControl) {
    NEEDED(_joystick, _controls)
    OPERATIONS(Jump)
}

void ZTL_PlayerControl::onCreate() {
    _character = get<ZTL_Character>();
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) _controls->setActive(false);
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        if (event.IsPlayer()) _controls->setActive(true);
    });
}

void ZTL_PlayerControl::onFrame() {
    vec3 way = _character->AutoControlMoveInput();
    // Under an open window nobody walks or jumps on, out of a shop or through a gate.
    _character->Controller()->isHeld = PopupManager::Count() && !_character->IsAutoControl();
    if (!_character->IsAutoControl()) {
        const vec2 stick = _joystick->direction();
        Ref<Camera> eye = Camera::main();
        way = fromEuler(0, eye ? eye->object().euler().y : 0, 0) * vec3(stick.x, 0, stick.y);
    }
    _character->Controller()->SetInputs(way, std::exchange(_isJumpWanted, false));
}
