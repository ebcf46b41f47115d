// The pets before the booths: who plays with whom, who asks to be stroked, and who comes to see what has grown. The
// player's rarest ones take the places of those that live here: first some of the minigame that he played last, then
// those of others, who come running when the yard is open. Those that live here are nobody's twins.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/task/Task.h"
#include "game/hub/yard/YardPet.h"

class Minigame;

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
    ptrdiff_t Twins(const std::string& model) const;
    std::string Local() const;
    std::string GuestFrom(const Minigame& minigame);
    Task<> FollowLater();
    void RunIn(const Ref<YardPet>& pet, vec2 home);
    std::vector<float> Gaps() const;   // on their line
    std::vector<float> Places() const; // on their line, clear of the buttons
    vec2 Ends() const;                 // of that line: from beside the hand on the first button to the last booth
    void MakeRoom();                   // nobody rests or lands in another, nor before or behind him
    // Where it gets without passing before anybody.
    std::vector<float> WithinReach(const Ref<YardPet>& pet, std::vector<float> places) const;
    vec2 FreePlace(const Ref<YardPet>& pet, const std::vector<float>& places) const;
    void AskForIt();
    void PlayTag();

    bool _runIn = true; // as the yard opens
    float line = 0;     // metres before the booths where they stand now
    std::vector<Ref<YardPet>> pets, late;
    std::vector<std::string> locals; // models of those that live here
    std::vector<AssetRef> here;      // of the player's own
    size_t asker = 1;                // whose turn it is
    float toAsk = 5, toPlay = 2.6f;  // seconds
};
