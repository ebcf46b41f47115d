// The end of the way down: whoever reaches it is rewarded and comes back to the surface, and the ground closes again.
#pragma once
#include "game/dig/scene/CVK_Character.h"

class AudioConfig;
class DigMode_World_Config;
class UndergroundItemSpawner;

namespace BombMode::Character::NPC {
class INPCSpawner;
}

class DigMode_GroundBottom_Trigger : public Component, public CVK_ICharacterCollidable {
    COMPONENT(DigMode_GroundBottom_Trigger, Component)
public:
    // What it pays, and what is whole again afterwards.
    void SetGround(const DigMode_World_Config& world, vec3 center, float radius);
    Event<> OnPaid; // he is still down there
    Event<> OnGroundRenewed;

private:
    void onCreate() override;
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void TestTriggerCompletion(); // this, and its steps, can be bound to a button
    void Celebrate();
    static void CelebrateCup(int earned);
    void GiveRewards() const;
    void ReturnToSurface(SceneObject& player, float ride); // seconds until the eye is up there
    void ResetTerrain();
    void RespawnItems() const;
    void ReturnBots() const;

    bool enableBotTrigger = false; // bots reach it for the player, too
    int cupReward = 100;           // where no world says how many
    int coinReward = 1000;
    bool enableAutoTeleport = true;
    vec3 teleportPosition{0, 2, 0}; // for a player who knows no surface
    bool enableTerrainReset = true;
    float resetDelay = 1; // seconds
    float resetBrushSize = 100;
    vec3 resetAreaCenter{0};
    // Soon after the ground has closed. Without spawners of its own it looks for the scene's.
    bool respawnItems = true;
    Ref<UndergroundItemSpawner> itemSpawner;
    bool autoFindItemSpawner = true;
    bool resetNPCs = true;
    Ref<BombMode::Character::NPC::INPCSpawner> npcSpawner;
    bool autoFindNPCSpawner = true;
    Ref<Template> completionEffect; // appears here, beside what every goal looks and sounds like
    Ref<AudioConfig> completionSound;

    bool hasTriggered = false; // one way down is paid once
};
