// The pets before the booths: who plays with whom, who asks to be stroked, and who comes to see what has grown. The
// player's newest ones take the places of those that live here.
#pragma once
#include "engine/scene/AssetRef.h"
#include "game/hub/yard/YardPet.h"

class YardPets : public Component {
    COMPONENT(YardPets, Component)
public:
    const std::vector<Ref<YardPet>>& All() const { return pets; }
    void Call(vec3 place); // the three nearest come running
    float Line() const;    // before the booths, where they stand: on tablets nearer to the eye

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    vec2 FreePlace(const Ref<YardPet>& pet) const;
    void AskForIt();
    void PlayTag();

    float _line = 5.4f; // metres before the booths, at least
    int _guests = 3;
    bool _runIn = true; // as the yard opens
    std::vector<Ref<YardPet>> pets;
    size_t asker = 1;               // whose turn it is
    float toAsk = 5, toPlay = 2.6f; // seconds
};

// The model of somebody's body, from his template; empty when there is none.
std::string ModelOf(const AssetRef& somebody);
