// Who digs, walks and throws in a world, and the things that answer to being touched by them.
#pragma once
#include "game/hub/shared/CharacterType.h"
#include "game/hub/walking/Touching.h"

class CVK_Character : public Component, public Touching<CVK_Character> {
    COMPONENT(CVK_Character, Component)
public:
    bool IsPlayer() const { return _type == CharacterType::Player; }
    // Whether an object belongs to the player: to no other character, here or above.
    static bool IsPlayer(const SceneObject& object) {
        Ref<CVK_Character> character = object.getAbove<CVK_Character>();
        return !character || character->IsPlayer();
    }

private:
    CharacterType _type = CharacterType::Npc;
};
using CVK_ICharacterCollidable = Touchable<CVK_Character>;

class CVK_Trigger_Detector : public PlayerDetector<CVK_Character> {
    COMPONENT(CVK_Trigger_Detector, Component)
};
