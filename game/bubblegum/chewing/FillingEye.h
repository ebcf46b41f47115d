// Looks at somebody who stands and fills his balloon: the fuller it is, the further the eye has gone round him, from
// one sight to the next. As soon as it is full, it shows him where he is led. Beside a gum machine, where it never
// fills, it only comes near.
#pragma once
#include "game/bubblegum/character/ThirdPersonCameraController.h"

namespace Game::Pelodrin::Chewing {

class FillingEye : public Component {
    COMPONENT(FillingEye, Component)
public:
    struct Sight {
        RECORD(Sight)
        PhysicsCharacterController::EyeView view;
        float heading = 0; // degrees round him, from where the eye was before
    };
    void Chew(); // or he tries to
    bool IsFilling() const;

private:
    void onFirstFrame() override { _eye = get<PhysicsCharacterController::ThirdPersonCameraController>(); }
    void onFrame() override;
    bool IsBehindBalloon() const;
    void ShowFace(bool isLed);
    void ShowWay(const Ref<SceneObject>& goal);
    void GoRoundHim(float calm); // seconds that it lags behind
    Sight At(float percent) const;

    Ref<PhysicsCharacterController::CharacterManager> hero;
    std::map<int, Sight> sights; // by percent of what his storage holds

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    double _chewedAt = -INFINITY;     // game time, if he hasn't moved since
    bool _watches = false;            // him, while he does
    bool _isTurned = false;           // by a finger, since then: it has the last word
    Ref<SceneObject> _way;            // that he has been shown
    float _side = -1;                 // the other way round each time
    float _percent = 0, _filling = 0; // as it is shown, and its change a second
    float _part = 0;                  // of these views
};

} // namespace Game::Pelodrin::Chewing
