// A rival who races the player down: as soon as he is below the lawn, she is seen in a burrow beside him, with a small
// blast for every few metres. All of it is only shown: she herself rests on the lawn meanwhile, and the ground stays
// whole.
#pragma once
#include "game/dig/bots/Burrows.h"

namespace DiggerMode::Character::Movement {
class DepthTracker;
}

namespace BombMode::Character::NPC {

class BombRacer : public Component, public DiggerMode::NPC::IBurrower {
    COMPONENT(BombRacer, Component)
public:
    bool IsSeen() const { return isSeen; }

private:
    float Soles() const override { return height; }
    void Appear(vec3 soles, quat rotation) override;
    void Disappear() override;
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void Race(float playersSoles);
    void Fall();

    Ref<SceneObject> _body;
    Ref<DiggerMode::Character::Movement::DepthTracker> _depth; // hears how deep she seems to be

    vec3 bodyPlace{0}; // in the rival, who stands on the lawn
    Ref<SceneObject> player;
    bool isSeen = false;
    vec3 seenAt{0};
    float height = 0, floor = 0; // of the soles, and of what they stand on soon
    float falling = 0;           // metres a second
    float ahead = 0;             // metres that she wants to be deeper than the player
    double changesMind = 0, nextBlast = 0;
};

} // namespace BombMode::Character::NPC
