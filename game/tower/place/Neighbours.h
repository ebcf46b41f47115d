// People who live in a tower. Wherever the player climbs, some of them stand on the next balconies; as he passes, they
// hold out a hand, he claps it, and now and then one has a joke, each time another one. Whoever leans out to them by
// himself gets a clap that one remembers.
#pragma once
#include "engine/scene/Component.h"

class Neighbours : public Component {
    COMPONENT(Neighbours, Component)
    void onFirstFrame() override;
    void onFrame() override;
    float HeightOf(int balcony) const; // metres above its object
    size_t HomeOf(int balcony) const;  // whose it is
    void MoveInto(int balcony);
    void HoldOutHands(int balcony);
    void Greet(int balcony);
    void CheerAll(); // for a great height

    std::vector<float> _balconies; // heights of the first ones; the others follow `every` so many metres
    float _every = 25, _aside = 2.1f;
    Ref<SceneObject> _top;               // of the tower
    std::vector<std::string> _greetings; // their jokes, in turn: impacts

    std::vector<Ref<SceneObject>> people; // all that stand below its object
    std::vector<int> homes;               // the balcony of each
    int moved = 0;                        // by so many balconies since the start
    size_t jokes = 0;                     // told since the start
    int next = 0, awaited = 0;            // the lowest one above the player: now, and soon
    double lastGreeting = -INFINITY, lastJoke = -INFINITY;
};
