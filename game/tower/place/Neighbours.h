// People who live in a tower. Wherever the player climbs, some of them stand on the next balconies. They hold out a
// hand to him, and now and then one has a joke, each time another one. Whoever leans out to them gets a clap that one
// remembers, and each third time the whole house celebrates; in passing it is a light one.
#pragma once
#include "engine/scene/Component.h"

class OpenPalm;

class Neighbours : public Component {
    COMPONENT(Neighbours, Component)
    void onFirstFrame() override;
    void onFrame() override;
    float HeightOf(int balcony) const; // metres above its object
    size_t HomeOf(int balcony) const;  // whose it is
    void MoveInto(int balcony);
    void Await(int balcony); // or nobody: -1
    void Greet(int balcony);
    void Celebrate(Ref<SceneObject> who, vec3 hands);
    void CheerAll(); // for a great height

    std::vector<float> _balconies; // heights of the first ones; the others follow `every` so many metres
    float _every = 25, _aside = 2.1f;
    Ref<SceneObject> _top; // of the tower
    Ref<OpenPalm> _palm;
    std::vector<std::string> _greetings, _feasts; // their jokes, and what great claps lead to, in turn: impacts

    std::vector<Ref<SceneObject>> people; // all that stand below its object
    std::vector<int> homes;               // the balcony of each
    int moved = 0;                        // by so many balconies since the start
    size_t jokes = 0, greatClaps = 0;     // since the start
    int next = 0;                         // the lowest one above the player
    int awaiting = -1;                    // the one where a hand is held out
    double lastGreeting = -INFINITY, lastJoke = -INFINITY;
};
