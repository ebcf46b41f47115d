// Looks at somebody who stands and fills his balloon: the fuller it is, the further the eye has gone round him, from
// one sight to the next. When nothing more goes in, it shows him where he is led.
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

private:
    void onFirstFrame() override;
    void onFrame() override;
    bool Watches() const;
    Sight At(float percent) const;
    float ToGoal(float right) const;
    void LookOn(bool rests);
    bool IsThrown() const;
    bool IsAtMachine(float near) const; // metres
    Ref<SceneObject> WayUp(size_t further) const;
    float HeadingTo(const SceneObject& goal) const; // degrees of the world
    void LookTo(float heading);
    float Wander(float dt);
    float HeadingFor(const Sight& sight);

    Ref<PhysicsCharacterController::CharacterManager> hero;
    std::map<int, Sight> sights;        // by percent of what his storage holds
    std::vector<Ref<SceneObject>> ways; // up from each island, the lowest first

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    Ref<OrbitRig> _rig;
    double _chewedAt = -INFINITY;         // game time, if he hasn't moved since
    bool _isTurned = false;               // by a finger, since then: it has the last word
    float _full = 0;                      // percent, a frame ago
    double _asksFrom = 0, _asksUntil = 0; // game time, where to go next
    vec3 _poppedFrom{INFINITY};           // where he last popped his bubbles
    bool _isThrown = false;               // a frame ago
    float _side = -1;                     // the other way round each time
    float _percent = 0, _filling = 0;     // as it is shown, and its change a second
    float _emptyFor = 0;                  // seconds that he chews and has next to nothing
    float _part = 0;                      // of these views
    float _ahead = 0;                     // degrees, for who is full and begins to run
};

} // namespace Game::Pelodrin::Chewing
