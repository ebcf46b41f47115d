// Knows where he goes next: to what he is led to, or to the way up, and in the air to the one after it. Whoever
// can't carry enough for that one yet, or carries nothing, goes to the gum machine instead, unless he stands at it, and
// in the air to the island. The eye turns there in the air. On an island it goes with who runs where he is led, and
// once round who rests after he is done with something: one picture shows him and what comes next.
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
    static bool IsEmpty(); // his balloon
    bool LooksOut() const;
    size_t IslandHere() const;         // at it, or over it
    bool IsThrown() const;             // up from an island, and still in the air
    bool LeadsOn(size_t island) const; // its way up, with all that he can carry
    Ref<SceneObject> Next() const;

    Ref<PhysicsCharacterController::CharacterManager> hero;
    std::vector<Ref<SceneObject>> ways;      // up from each island, the lowest first
    std::vector<Ref<Items::ItemSO>> islands; // ... which are these
    std::vector<Ref<SceneObject>> machines;  // to pop bubbles at, on each

    Ref<PhysicsCharacterController::ThirdPersonCameraController> _eye;
    size_t _here = 0;           // the island where he last stood, from below
    bool _isThrown = false;     // up from an island, and still in the air
    bool _runs = false;         // a frame ago
    Ref<SceneObject> _shown;    // that the eye turns to in the air
    double _ranAt = INFINITY;   // game time; who hasn't run yet looks across the picture
    double _doneAt = -INFINITY; // game time: with what he came for, until he has run on and rests again
};

} // namespace Game::Pelodrin::Chewing
