// Digs down beside the player and flies up again from time to time. All of it is only shown: the ground stays whole and
// treasures stay where they are. Who loses the ground underfoot moves to whole lawn near by, or drops to what is left.
// He races the player: never far ahead, and hurries when he falls behind.
#pragma once
#include "game/dig/bots/Burrows.h"
#include "game/dig/bots/NPCDepthTracker.h"
#include "game/dig/bots/NPCDiggerAnimator.h"
#include "game/dig/bots/NPCStatsController.h"

class TerrainRuntime;

namespace DiggerMode::NPC {

// Each bot has values of its own between these.
class NPCDiggerConfigSO : public Asset {
    ASSET(NPCDiggerConfigSO, Asset)
public:
    int minPickaxeId = 1, maxPickaxeId = 10, minPetId = 1, maxPetId = 20;
    vec2 digSizeRange{0.8f, 2.5f}, digSpeedRange{0.9f, 2};          // of his pickaxe
    vec2 digIntervalRange{1.5f, 3.5f}, returnIntervalRange{20, 40}; // seconds
    vec2 maxDepthRange{30, 60};                                     // metres
};

class NPCDiggerController : public Component, public IBurrower {
    COMPONENT(NPCDiggerController, Component)
public:
    Event<float> OnDepthChanged; // metres, after each dig and each return
    Event<> OnDigPerformed, OnReturnedToSurface;
    Event<bool> OnDiggingStateChanged;

    void SetConfig(Ref<NPCDiggerConfigSO> config) { configSO = config; } // before his first frame
    bool IsDigging() const { return isDigging; }
    bool IsMoving() const { return isMoving; }
    float CurrentDepth() const { return surfacePosition.y - object().position().y; }
    float MaxDepth() const { return maxDepth; }

    void SetMoveSpeed(float speed) { moveSpeed = std::max(0.1f, speed); }
    void StopDigging(); // now and then he still returns to the surface
    void ResumeDigging();
    void TestDigAction(); // a single one, for who does something else

    // Given, and not called by the game yet
    vec3 SurfacePosition() const { return surfacePosition; }
    vec3 CurrentPosition() const { return object().position(); }
    const std::string& NPCName() const { return npcName; }
    void SetDigInterval(float seconds) { digInterval = std::max(0.5f, seconds); }
    void SetMaxDepth(float metres) { maxDepth = std::max(1.f, metres); }
    void SetNPCName(std::string name) { npcName = std::move(name); }
    void ForceReturnToSurface(); // the last time, until he has stopped and resumes

private:
    float Soles() const override { return object().position().y; }
    void Appear(vec3 soles, quat rotation) override;
    void Disappear() override;
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void Begin(bool isDown);
    Task<> Work(bool isDown);
    Task<> Dig(float deepest); // metres
    Task<> FallTo(float height);
    Task<> Rest(float duration);
    float Floor() const; // height of the ground below the soles
    Task<> ReturnToSurface();
    void SetDigging(bool digs);
    void OnGroundModified();
    bool IsWhole(vec3 place) const; // the lawn round it
    void MoveAway();
    void WatchFaces();
    void ShowBody();
    static bool IsCutAway(vec3 place, float radius); // the ground round it, with the earth before the player
    bool StandsAtCut() const;
    void StepAside();
    float DepthAhead() const; // of the player
    float DeepestNow() const;

    // What is seen of its digging stays up there while it is down. It falls in before the player, who would stand on
    // it.
    Ref<SceneObject> hole;
    Ref<SceneObject> body;
    Ref<SceneObject> flames; // of its jetpack
    Ref<NPCDiggerConfigSO> configSO;
    std::string npcName = "Bot Digger";
    float digInterval = 2;                      // seconds
    float digDepthPerAction = 1, maxDepth = 50; // metres
    float returnToSurfaceInterval = 30;         // seconds
    float moveSpeed = 3;                        // metres a second on the way up
    bool useSmoothing = true;                   // which begins and ends gently

    Ref<NPCStatsController> statsController;
    Ref<NPCDiggerAnimator> npcAnimator;
    Ref<TerrainRuntime> ground;
    Ref<SceneObject> player;
    bool isDouble = false; // of the player
    bool hasGround = true; // round the hole
    float holeSize = 0;    // part of the whole one
    Color earth;           // of what flies when it digs
    vec3 surfacePosition{0};
    vec3 aside{0};     // from there, where his body stands as long as the player needs the room
    vec3 leapsFrom{0}; // the same, as he lost the ground underfoot
    float leapt = 1;   // part of that leap
    bool isDigging = false, isReturningToSurface = false, isMoving = false;
    bool isInBurrow = false;            // where the player sees him
    bool digs = false, returns = false; // by himself
    TaskHandle working;
};

} // namespace DiggerMode::NPC
