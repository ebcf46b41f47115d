// A player whose eye a CameraManager moves.
#pragma once
#include "game/character/camera/CameraManager.h"

class MRV_PlayerControl;
class PlayerGUI;

// What belongs to the player of a scene.
class MRV_Player : public Component {
    COMPONENT(MRV_Player, Component)
public:
    Ref<::CameraManager> CameraManager() const { return _cameraManager; }
    Ref<PlayerGUI> GUI() const { return _gui; }

    // Given, and not called by the game yet
    Ref<MRV_PlayerControl> Control() const { return _control; }

private:
    Ref<::CameraManager> _cameraManager;
    Ref<PlayerGUI> _gui;
    Ref<MRV_PlayerControl> _control;
};

// Turns his view with a finger, as far as it went in each frame.
class MRV_PlayerControl : public Component {
    COMPONENT(MRV_PlayerControl, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;

    Ref<MRV_Player> _player;
    float _lookSensitive = 6;
    bool _useMobileControl = true; // otherwise arrow keys
    vec2 _inputLook{0};            // inches
};
