// Shows what a dig has paid: a number over the hole, and coins that fly to their bar.
#pragma once
#include "game/dig/player/reward/DigReward.h"

namespace DiggerMode::Character::UI {

class DigRewardPopupSpawner : public Component, public Interfaces::IDigRewardPopupSpawner {
    COMPONENT(DigRewardPopupSpawner, Component)
public:
    void SpawnRewardPopup(vec3 position, double rewardAmount) override;
    void SetPopupPrototype(Ref<Template> prototype) override { popupPrototype = prototype; }

    // Given, and not called by the game yet
    void SetPreloadCount(int count) { preloadCount = std::max(0, count); } // before the first frame

private:
    void onFirstFrame() override;
    bool IsOnLawn() const;
    vec3 InEarth(vec3 hole) const; // beside it
    float Size();                  // of the next number
    vec3 Jitter() const;
    void LetCoinsFly(double amount) const;

    Ref<Template> popupPrototype; // carries a DigRewardPopupWorldSpace; without one nothing is shown
    vec3 spawnOffset{0, 1, 0};    // from the middle of the hole
    vec2 inEarth{0};              // from there to the right and up, once he is below the lawn; more for larger holes
                                  // than plain bombs open
    bool besideFinds = false;     // down there, on the side where the hole has laid nothing bare
    bool useRandomOffset = true;
    float randomOffsetRange = 0.5f; // metres to each side, half of it up and down
    bool comesAlong = false;        // with who falls into the hole, and the eye after him
    int preloadCount = 5;
    int paid = 0;           // times since he was on the lawn, or since the last great number
    Ref<SceneObject> shown; // the newest number; it doesn't follow him home
};

} // namespace DiggerMode::Character::UI
