// The player of the rocket spaces: his character, and what he walks, jumps and looks about with.
#pragma once
#include "engine/ui/Rect.h"
#include "game/core/components/SingletonComponent.h"
#include "game/rocket/flight/ZTL_Character.h"

class CameraManager;
class Joystick;
class ZTL_CharacterConfig;
class ZTL_PlayerControl;

// On the screen. Hidden while he flies.
class ZTL_PlayerGUI : public CachedComponent {
    COMPONENT(ZTL_PlayerGUI, CachedComponent)
public:
    Ref<SceneObject> GoMoveJoystick() const { return &_joystickArea->object(); }
    Ref<SceneObject> GoLookArea() const { return _goLookArea; }
    Ref<Rect> JoystickArea() const { return _joystickArea; }
    Ref<Joystick> JoystickMove() const;

    void SetControlEnabled(bool isEnabled) { _goControl->setActive(isEnabled); }

    // Given, and not called by the game yet
    Ref<SceneObject> GoActionJump() const { return _goActionJump; }
    void SetJump() { _goActionJump->setActive(true); }
    void DisableJump() { _goActionJump->setActive(false); }

private:
    Ref<SceneObject> _goControl, _goActionJump, _goLookArea;
    Ref<Rect> _joystickArea; // of the joystick itself
};

class ZTL_Player : public SingletonComponent<ZTL_Player> {
    COMPONENT(ZTL_Player, SingletonComponent<ZTL_Player>)
public:
    Ref<ZTL_Character> Character() const { return get<ZTL_Character>(); }
    Ref<ZTL_PlayerControl> Control() const;
    Ref<ZTL_PlayerGUI> GUI() const { return _gui; }

    float PositionY() const { return object().position().y; }

    // Given, and not called by the game yet
    void SetEnabled(bool isEnabled); // whether he is there at all
    void LoadSkin(const Ref<ZTL_CharacterConfig>& config);
    void Freeze(); // on the spot, also in the air
    void DeFreeze();
    Ref<::CameraManager> CameraManager() const; // none where his scene has none

private:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;
    void LetWalk(bool isOnGround); // in the air there is neither a stick nor a way that arrows could show
    void ShowWay();                // on the ground

    Ref<ZTL_PlayerGUI> _gui;
};
