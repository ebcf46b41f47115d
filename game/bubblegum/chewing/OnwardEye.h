// Shows whoever flies or rests where he goes next, if he looks away from it: the place that he is led to, or else the
// way up, and in the air the one after it. Whoever can't carry enough for that one yet, or carries nothing, sees the
// gum machine instead, unless he stands at it, and in the air the island. Who chews sees at once where a full balloon
// leads, so that the eye turns only once.
#pragma once
#include "engine/base/Clock.h"
#include "game/bubblegum/character/ThirdPersonCameraController.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Chewing {

class OnwardEye : public Component {
    COMPONENT(OnwardEye, Component)
public:
    void GoOn() { _doneAt = gameClock.time; } // he is done here
    void Begin();                             // here: not with a look into the sky
    void ComeBack();                          // to an island: he looks on from there at once

private:
    void onCreate() override { _eye = get<PhysicsCharacterController::ThirdPersonCameraController>(); }
    void onFrame() override;
    void RunOn();
    bool HasPopped();
    bool IsDone() const;
    bool HasRested() const;
    bool TurnsRound(); // from up to down
    bool LooksOut() const;
    bool LooksAwayFrom(const SceneObject& next) const;
    float OffSight(vec3 way) const; // degrees
    bool IsBehindBalloon(vec3 place) const;
    size_t IslandHere() const;                   // at it, or over it
    float FarFrom(const SceneObject& way) const; // metres
    bool IsThrown() const;                       // up from an island, and still in the air
    bool IsAtMachine() const;                    // or in a ring
    bool LeadsOn(size_t island) const;           // its way up, with all that he can carry
    Ref<SceneObject> Next() const;

    Ref<PhysicsCharacterController::CharacterManager> hero;
    Ref<SceneObject> balloon;                                // holds the one at his mouth
    std::vector<Ref<SceneObject>> ways;                      // up from each island, the lowest first
    std::vector<Ref<Items::ItemSO>> islands;                 // ... which are these
    std::vector<Ref<SceneObject>> machines;                  // to pop bubbles at, on each
    std::vector<PhysicsCharacterController::EyeView> sights; // another each time, until he moves

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    size_t _here = 0;           // the island where he last stood, from below
    float _full = 0;            // part of his storage, a frame ago
    bool _isThrown = false;     // up from an island, and still in the air
    bool _falls = false;        // a frame ago
    Ref<SceneObject> _shown;    // since he last ran
    bool _isAimed = false;      // the eye at it, and no finger has turned it since
    bool _isLooking = false;    // by one of these sights
    size_t _looks = 0;          // so far
    double _runsAt = INFINITY;  // game time: he did last, or began
    double _doneAt = -INFINITY; // game time: with what he came for
};

} // namespace Game::Pelodrin::Chewing
