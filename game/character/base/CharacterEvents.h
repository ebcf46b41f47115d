// What happens to characters, for whoever wants to know.
#pragma once
#include "engine/scene/Component.h"

class CharacterBase;

struct Event_Character_Death {
    Ref<CharacterBase> Character;
};
// Its wait for the next life begins.
struct Event_Character_ReviveSubscribe {
    Ref<CharacterBase> Character;
    float AwaitDuration = 0; // seconds
};
// The wait is over. Without a character the player is meant.
struct Event_Character_Revive {
    Ref<CharacterBase> Character;
    vec3 Position{0};
    quat Rotation = noRotation;
};
// It lives again at once, over there, and looks that way.
struct Event_Character_ReviveDestination {
    Ref<CharacterBase> Character;
    vec3 Destination{0}, Direction = axisForward;
};
struct Event_Character_PreRevive {
    Ref<CharacterBase> Character;
};
struct Event_Character_PostRevive {
    Ref<CharacterBase> Character;
};
// Drops it through the ground that it stands on.
struct Event_Character_Fall {
    Ref<CharacterBase> Character;
};

// The camera looks over this character's shoulder.
struct Event_Camera_LookPlayer {
    Ref<CharacterBase> Character;
};
// It looks at something from there: metres, along the world's axes.
struct Event_Camera_ForceOffset {
    Ref<SceneObject> Target;
    vec3 Offset{0};
};
