// A pet that trails its player's side, and circles round him while he is high up.
#pragma once
#include "game/market/pets/PetFollower.h"

class CirclingPet : public PetFollower {
    COMPONENT(CirclingPet, PetFollower)
protected:
    virtual bool IsHigh(const SceneObject& place) const = 0;
    // High up, but left of him in the picture: the eye is so near that they would hide him, or fly below it.
    virtual bool IsBeside(const SceneObject& place) const { return false; }

    bool Circles() const { return _circles; } // in this frame

    float _orbitOffset = 1.5f;    // metres from the middle of all places to that of the circle, ahead ...
    float _orbitHeightOffset = 1; // ... and up
    float _orbitRadius = 1.5f;
    float _orbitSpeed = 1; // turns a second, as long as the player rises

private:
    vec3 Goal(const SceneObject& place) override;
    vec3 Direction(const SceneObject& place) const override;
    vec3 Wish(const SceneObject& place); // whatever is seen of him
    float room() const;
    vec3 middle(const SceneObject& place) const;
    float _orbitAngle = 0; // degrees
    float _lastTargetHeight = 0;
    bool _circles = false; // in this frame ...
    vec3 _middle{0};       // ... round here
};
