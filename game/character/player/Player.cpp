/*
 * Ties the character, camera, screen controls and input together, so that others can switch them
 * in one call. Events of the gacha, of the GUI and of the character's death and revival show or
 * hide the screen controls, and the latest one decides. PlayerWin freezes the character and starts
 * the celebration; DeFreezeCharacter undoes both.
 */
#include "game/character/player/Player.h"

#include "engine/base/StaticBus.h"
#include "engine/ui/elements/Joystick.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/player/PlayerGUI.h"
#include "game/hub/egg/GachaEvents.h"

DESCRIBE(Player) {
    NEEDED(_character, _cameraManager, _gui, _control)
    FIELDS(_victoryConfetties)
    OPERATIONS(WearSkin, PlayerWin, DeFreezeCharacter)
}

void Player::onCreate() {
    SingletonComponent::onCreate();
    StaticBus<Event_Gacha_Start>::Subscribe(this, [this] { ShowControls(false); });
    StaticBus<Event_Gacha_Exit>::Subscribe(this, [this] { ShowControls(true); });
    StaticBus<Event_Player_GUI_SetActive>::Subscribe(
        this, [this](Event_Player_GUI_SetActive& event) { ShowControls(event.IsActive); });
    _character->EventDeath.add(this, [this] { ShowControls(false); });
    _character->EventRevive.add(this, [this] { ShowControls(true); });
}

void Player::LoadSkin(Ref<Character_SkinConfig> config) { _character->Renderer()->LoadSkin(config); }

void Player::WearSkin(Ref<Character_SkinConfig> config) {
    // LoadSkin alone only changes the look; the unlocking is what sets this method apart from it.
    config->Unlock();
    LoadSkin(config);
}

void Player::FreezeCharacter() {
    _character->Motor()->baseVelocity = vec3(0); // or his steps would still be heard
    // KCCharacterSfx compares this speed with its threshold, and a motor that is switched off
    // would keep the last value.
    _character->Motor()->setEnabled(false);
    _character->Controller()->setEnabled(false);
    _character->Animator()->SetVelocityZ(0);
}
void Player::DeFreezeCharacter() {
    _character->Motor()->setEnabled(true);
    _character->Controller()->setEnabled(true);
    _cameraManager->ResetCamera(&_character->object());
    // FreezeCharacter leaves the input component alone, but SetEnabled(false) may have switched it
    // off, so it is switched on here in either case.
    _control->SetEnabled(true);
    _character->Animator()->SetUpperBodyWeight(1);
    // Leaves the win animation that PlayerWin may have started.
    _character->Animator()->PlayGrounded();
    for (const Ref<SceneObject>& confetti : _victoryConfetties) confetti->setActive(false);
}

void Player::SetEnabled(bool isEnabled) {
    _character->object().setActive(isEnabled);
    ShowControls(isEnabled);
    _control->SetEnabled(isEnabled);
}
void Player::ResetControl() { _gui->JoystickMove()->reset(); }
void Player::Dead(float t) {
    // The character and the time are parameters, not captures: a coroutine keeps its parameters,
    // whereas captures would vanish with this temporary lambda at the first wait.
    [](Ref<::Character> character, float t) -> Task<> {
        co_await seconds(t);
        character->Kill();
    }(_character, t)
                                                   .forget();
}

void Player::PlayerWin() {
    // Comes first, so that the character has stopped before the camera turns to him and the win
    // animation starts.
    FreezeCharacter();
    _cameraManager->CameraWin(&_character->object());
    _character->Animator()->PlayWin();
    for (const Ref<SceneObject>& confetti : _victoryConfetties) confetti->setActive(true);
}
