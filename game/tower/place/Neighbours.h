// People on the balconies of a tower. They hold out a hand to whoever climbs past, and now and then one has a joke,
// each time another one. Whoever leans out to them gets a clap that one remembers, and each third time the whole house
// celebrates; in passing it is a light one.
#pragma once
#include "game/tower/place/Residents.h"

class OpenPalm;

class Neighbours : public Residents {
    COMPONENT(Neighbours, Residents)
    void onFirstFrame() override;
    void onFrame() override;
    void Await(int balcony); // or nobody: -1
    void Greet(int balcony);
    void Celebrate(Ref<SceneObject> who, vec3 hands);
    void CheerAll(); // for a great height

    Ref<OpenPalm> _palm;
    std::vector<std::string> _greetings, _feasts; // their jokes, and what great claps lead to, in turn: impacts

    size_t jokes = 0, greatClaps = 0; // since the start
    int next = 0;                     // the lowest balcony above the player
    int awaiting = -1;                // the one where a hand is held out
    double lastGreeting = -INFINITY, lastJoke = -INFINITY;
};
