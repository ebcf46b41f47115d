// The roof of a tower: a cup turns on it and pays whoever comes so far. It is back some time after the player has left.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"

class CupRewardArea : public Component, public TriggerListener {
    COMPONENT(CupRewardArea, Component)
public:
    void Reset(); // puts the cup back

    // Given, and not called by the game yet
    bool IsCollected() const { return isCollected; }
    int RewardAmount() const { return cupRewardAmount; }

private:
    void onFirstFrame() override;
    void onTriggerEnter(Ref<Collider> other) override;
    void SetupCupAnimations();
    void Pay() const;

    Ref<SceneObject> cup;
    float hoverDistance = 0.25f; // metres
    float hoverDuration = 1.5f;  // seconds up, and as many down
    float disappearDuration = 0.3f;
    float rotationSpeed = 90; // degrees a second
    int cupRewardAmount = 50;

    bool isCollected = false;
    Tween motion;
    vec3 originalPosition{0}, originalScale{1}; // of the cup
};

// The whole roof, the pad included.
class GoalArea : public Component, public TriggerListener {
    COMPONENT(GoalArea, Component)
public:
    Event<bool> OnPlayerEnterExit; // whether he has come

    bool PlayerInArea() const { return playerInArea; }
    void ForceReset(); // the cup is back now

private:
    void onFirstFrame() override;
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void onFrame() override;
    void ResetCupReward();

    Ref<CupRewardArea> cupReward; // the first one here or below when not given
    float respawnTime = 5;        // seconds
    bool resetOnPlayerExit = true;

    bool playerInArea = false;
    std::optional<float> respawning; // seconds until the cup is back
};
