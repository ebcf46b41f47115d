// The player's figure in a moment: it cheers, turns its face to the eye, and lifts a thing over its head.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/scene/AssetRef.h"

class Animator;

class MomentFigure {
public:
    bool find(); // false in a scene without a player
    explicit operator bool() const { return bool(figure); }
    vec3 soles() const;
    vec3 moved();        // its way since it was asked last
    bool isAway() const; // from the player, who waits where it is being brought

    void cheer(const std::string& gesture, bool isOn); // a switch of its animator
    // To a heading in degrees, or back to where it looks by itself. A frame later `turnBack` comes first.
    void turn(bool isWanted, float heading, float dt);
    void turnBack();

    void lift(const AssetRef& thing, Ref<SceneObject> hands); // which move over its head
    bool lifts() const { return thing.valid(); }
    // Part of its whole size; where it faces, and how far it has turned, in degrees; metres over his hands.
    void showThing(float part, float heading, float spin, float raised);
    void letGo();

private:
    float top() const; // metres over its soles, where what it lifts stands

    Ref<Animator> figure;
    vec3 place{0};                             // where it was
    quat own = noRotation, given = noRotation; // how it is turned, and was turned for the moment
    float turned = 0;                          // 0 to 1
    Ref<SceneObject> hands;
    AssetLoad thing;
    float thingSize = 0; // factor; 0 until the thing is there
    bool isTool = false; // flat, with a handle
};
