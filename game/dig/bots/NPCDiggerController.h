// Digs down beside the player and flies up again from time to time. All of it is only shown: the ground stays whole and
// treasures stay where they are. Who loses the ground underfoot drops to what is left of it. He races the player: never
// far ahead, and hurries when he falls behind.
#pragma once
#include "game/dig/bots/Burrows.h"

class Animator;
class TerrainRuntime;

namespace DiggerMode::NPC {

class NPCDiggerController : public Component, public IBurrower {
    COMPONENT(NPCDiggerController, Component)
    float Soles() const override { return object().position().y; }
    void Appear(vec3 soles, quat rotation) override;
    void Disappear() override;
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    Task<> Work();
    Task<> Dig(float deepest); // metres
    Task<> FallTo(float height);
    Task<> Rest(float duration);
    float Floor() const; // height of the ground below the soles
    Task<> ReturnToSurface();
    void Show(std::string_view action); // a parameter of the figure's machine; none: it stands
    void OnGroundModified();
    void ShowBody();
    float CurrentDepth() const { return surfacePosition.y - object().position().y; }
    float DepthAhead() const; // of the player
    float MaxDepth() const;

    // What is seen of its digging stays up there while it is down. It falls in before the player, who would stand on
    // it.
    Ref<SceneObject> hole;
    Ref<SceneObject> body;
    Ref<SceneObject> flames; // of its jetpack
    Ref<Animator> figure;
    float digDepthPerAction = 1, moveSpeed = 3; // metres, and metres a second on the way up
    // Each bot has values of its own between these.
    vec2 digSizeRange{2.6f, 3.6f};                                   // of its pickaxe: factor of the depth
    vec2 digIntervalRange{1.5f, 3.5f}, returnIntervalRange{70, 130}; // seconds
    vec2 maxDepthRange{-1.6f, 0.8f};                                 // metres below the player, anew for each dig

    Ref<TerrainRuntime> ground;
    Ref<SceneObject> player;
    bool hasGround = true; // round the hole
    float holeSize = 0;    // part of the whole one
    Color earth;           // of what flies when it digs
    vec3 surfacePosition{0};
    float digDepth = 1, digInterval = 2, returnToSurfaceInterval = 30;
    bool isInBurrow = false; // where the player sees him
};

} // namespace DiggerMode::NPC
