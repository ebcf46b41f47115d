// What pets play round an egg, and round whoever has come out of it: each time something else, by motion and sound.
#pragma once
#include "engine/tween/Tween.h"

enum class PetGame {
    Cheer,
    Headers,     // two knock the egg to one another, as it rocks
    Somersaults, // as high as the egg
    Ninepins,    // he hops, and all of them fall over
    Chase,       // two run after each other, round him
};

// The games take turns, so that the next time isn't the one before.
PetGame GameRoundEgg(int time);
PetGame GameRoundNewcomer(int time);

struct PetPlayer { // one of them, as its parent sees it
    Ref<SceneObject> pet;
    int number = 0; // the first two stand beside him, on both sides, others further out
    vec3 place{0}, middle{0};
    float size = 1;  // of him in the middle
    float since = 0; // seconds, from the moment when all were called until it stands at its place

    void Play(PetGame game) const;                                              // until it has gone
    static Tween Lead(PetGame game, const Ref<SceneObject>& star, float since); // what he in the middle does
};
