/*
 * Ties the player's character to his controls on screen, the tutorial arrow and the start space.
 * Most of it runs from bus events subscribed in onCreate: he is placed once a space is built,
 * loses controls and arrow when he takes off, and gets them back on respawn. Freeze and DeFreeze
 * halt and resume his body from outside.
 */
#include "game/rocket/flight/ZTL_Player.h"

#include "engine/ui/elements/Joystick.h"
#include "game/character/camera/CameraManager.h"
#include "game/character/player/PlayerGUI.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/rocket/flight/ZTL_PlayerControl.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_PlayerGUI) {
    NEEDED(_goControl, _goActionJump, _goLookArea, _joystickArea)
    d.also("_goMoveJoystick", "_joystickArea");
}
DESCRIBE(ZTL_Player) {
    NEEDED(_gui)
    d.ignored("character", "control", "cameraManager"); // the ones beside it
}

Ref<Joystick> ZTL_PlayerGUI::JoystickMove() const { return _joystickArea->get<Joystick>(); }

Ref<ZTL_PlayerControl> ZTL_Player::Control() const { return get<ZTL_PlayerControl>(); }

// Null while there is no camera manager, so callers have to check.
Ref<CameraManager> ZTL_Player::CameraManager() const {
    return ::CameraManager::hasInstance() ? ::CameraManager::Instance() : nullptr;
}

void ZTL_Player::onCreate() {
    SingletonComponent::onCreate();
    ZTL_Static::Player = this;
    StaticBus<Event_Player_GUI_SetActive>::Subscribe(
        this, [this](Event_Player_GUI_SetActive& event) { _gui->SetControlEnabled(event.IsActive); });
    // Newcomers all begin at the same place: their way past the first rockets is laid from there.
    StaticBus<Event_ZTL_Space_Construct_Completed>::Subscribe(this, [this](auto&) {
        const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
        // The news may come while there is no start space; then he stays where he is.
        if (!space) return;
        const SceneObject& start = space->AreaRocket()->object();
        Character()->SetPositionAndRotation(start.position(), start.rotation());
    });
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [](auto& event) {
        if (event.IsPlayer()) Tutorial_Arrow_Manager::SetSeen(false); // there is only one way now
    });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        // News without a character counts as the player's, so it passes here too.
        if (!event.IsPlayer()) return;
        LetWalk(false);
        if (const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart())
            Tutorial_Arrow_Manager::Arrive(*space->Airport()->Pointer());
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) LetWalk(true);
    });
    Character()->AutoMode().eventValueChanged.add(this, [this] {
        // A change of mode in flight must not bring the arrow back; the respawn does that through
        // LetWalk, which reads the mode as it is by then.
        if (!Character()->IsFlightInProgress()) ShowWay();
    });
}

// Who is walked can't follow it.
void ZTL_Player::ShowWay() {
    Tutorial_Arrow_Manager::SetSeen(Character()->AutoMode().value() == ZTL_Character_Auto_Mode::None);
}

void ZTL_Player::LetWalk(bool isOnGround) {
    // Both follow the same switch, but on the ground the arrow still depends on the auto mode,
    // while in flight it is hidden whatever the mode.
    _gui->SetControlEnabled(isOnGround);
    isOnGround ? ShowWay() : Tutorial_Arrow_Manager::SetSeen(false);
}

void ZTL_Player::SetEnabled(bool isEnabled) {
    object().setActive(isEnabled);
    _gui->object().setActive(isEnabled);
}

void ZTL_Player::LoadSkin(const Ref<ZTL_CharacterConfig>& config) {
    // The character goes along with the config, so that listeners can tell whose skin changes.
    StaticBus<Event_ZTL_Character_Skin_Update>::Post({config, Character()});
}

void ZTL_Player::Freeze() {
    // Cleared before the motor goes off, or the old speed would still be there when DeFreeze
    // switches it on.
    Character()->Motor()->baseVelocity = vec3(0); // his legs, too
    Character()->Motor()->setEnabled(false);
    Character()->Controller()->setEnabled(false);
}
// Also turns the controls on, which Freeze doesn't touch, so whoever had disabled them meanwhile
// finds them enabled after this.
void ZTL_Player::DeFreeze() {
    Character()->Motor()->setEnabled(true);
    Character()->Controller()->setEnabled(true);
    StaticBus<Event_ZTL_Camera_LookPlayer>::Post({{Character()}});
    Control()->setEnabled(true);
}
