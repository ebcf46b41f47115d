// After each great moment the eye comes to rest on what comes next: for who is thrown up, the island after the next
// one; for who has landed, popped his bubbles, left a stand or looks away from his island, the place that he is led
// to, or else the way up. Whoever can't carry enough for that one yet, or carries nothing, sees the gum machine
// instead.
#pragma once
#include "game/bubblegum/character/ThirdPersonCameraController.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Chewing {

class OnwardEye : public Component {
    COMPONENT(OnwardEye, Component)
public:
    void GoOn() { LookSoon(true); } // he is done here
    void ComeBack();                // caught as he fell: over the start he looks to the way up, not into the sky

private:
    void onFirstFrame() override;
    void onFrame() override;
    void LookSoon(bool isDone);
    bool HasPopped();
    void LookDown();
    void LookHome();
    void GoAlong();
    void LeadRunner();
    bool IsCalledAnew();
    void ComeRound();
    bool LooksAway() const;
    bool IsBehindBalloon(vec3 place) const;
    size_t WayHere() const;                      // up from the island that he is at, or over
    float FarFrom(const SceneObject& way) const; // metres
    bool IsThrown() const;                       // up from an island, and still in the air
    bool LeadsOn() const;                        // the way up, with all that he can carry
    Ref<SceneObject> Next() const;
    void LookOnTo(const SceneObject& next);

    Ref<PhysicsCharacterController::CharacterManager> hero;
    Ref<SceneObject> balloon;                                // holds the one at his mouth
    std::vector<Ref<SceneObject>> ways;                      // up from each island, the lowest first
    std::vector<Ref<Items::ItemSO>> islands;                 // ... which are these
    std::vector<Ref<SceneObject>> machines;                  // to pop bubbles at, on each
    std::vector<PhysicsCharacterController::EyeView> sights; // another each time, until he moves

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    float _full = 0;                        // part of his storage, a frame ago
    bool _isThrown = false, _falls = false; // a frame ago
    Ref<SceneObject> _goal;                 // of the arrows, a frame ago
    Ref<SceneObject> _seenFromAir;          // where arrows led him on the way down
    bool _isLooking = false;                // by one of these sights
    size_t _looks = 0;                      // so far
    vec3 _runsAt{0};                        // where he has been, give or take a step, ...
    double _runsAtSince = 0;                // ... since that game time
    bool _leadsRunner = false;              // who got nowhere there
    double _restsSince = 0;                 // game time; never, once the eye has come round
    bool _isDone = false;                   // what he came for: where nothing calls him, he goes up
    double _looksFrom = 0, _looksUntil = 0; // game time: on to what comes next, as soon as he rests
};

} // namespace Game::Pelodrin::Chewing
