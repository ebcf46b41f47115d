// The player in a scene: his character, the camera that follows it, and his controls.
#pragma once
#include "game/character/camera/CameraManager.h"
#include "game/character/life/Character.h"
#include "game/character/look/FactoryCharacter.h"
#include "game/character/player/PlayerControl.h"
#include "game/character/player/PlayerGUI.h"

class Player : public SingletonComponent<Player> {
    COMPONENT(Player, SingletonComponent<Player>)
public:
    Ref<::Character> Character() const { return _character; }
    Ref<::CameraManager> CameraManager() const { return _cameraManager; }
    Ref<PlayerGUI> GUI() const { return _gui; }
    Ref<PlayerControl> Control() const { return _control; }

    void SetRenderer() { LoadSkin(FactoryCharacter::GetSkinCurrent()); } // what he wears
    void LoadSkin(Ref<Character_SkinConfig> config);
    void WearSkin(Ref<Character_SkinConfig> config); // next time as well
    void PlayerWin();                // he stands and cheers, with confetti, and the camera looks into his face
    void FreezeCharacter();          // where he is
    void DeFreezeCharacter();        // he goes on, with the camera behind him
    void SetEnabled(bool isEnabled); // whether he is there, with his controls
    void ResetControl();             // lets go of the stick

    // Given, and not called by the game yet
    void Dead(float t); // so many seconds later

protected:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;

private:
    void onFirstFrame() override { SetRenderer(); }
    void ShowControls(bool isActive) { _gui->object().setActive(isActive); }

    Ref<::Character> _character;
    Ref<::CameraManager> _cameraManager;
    Ref<PlayerGUI> _gui;
    Ref<PlayerControl> _control;
    std::vector<Ref<SceneObject>> _victoryConfetties;
};

// Given, and not called by the game yet
namespace PlayerExtensions {
inline bool IsValid(const Ref<Player>& player) { return bool(player); }
} // namespace PlayerExtensions
