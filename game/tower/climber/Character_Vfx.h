// Hands on the rungs, feet off the ground, air that rushes past and the landing are seen, heard and felt. It sits on a
// climber's figure, whose animation tells of each rung.
#pragma once
#include "game/core/impact/Impact.h"
#include "game/tower/climber/TessarCharacter.h"

class Shape;

class Character_Vfx : public TessarCharacter_Component {
    COMPONENT(Character_Vfx, TessarCharacter_Component)
    void onCreate() override;
    void onFrame() override;
    void Rung();
    void Land(bool hasJustClimbed);
    vec3 Soles() const; // where what he treads on is
    void Play(const std::string& impact, ImpactOptions options = {});

    LayerMask _groundLayer{~0u};            // on which he lands
    Ref<SceneObject> _vfxFalldown, _upRush; // seen while he falls, and climbs, fast
    Ref<SceneObject> _sweat;                // drops, as long as he is slow
    Ref<SceneObject> _nap;                  // over him now and then, and as long as he rests
    Ref<Shape> _rest;                       // fills up while he hangs still, until he is fresh

    Ref<RiridAzaDuvu::Character::Movement::CharacterMotor> motor;
    Ref<RiridAzaDuvu::Character::Movement::ClimbController> climbController;
    float _fastFallElapsedTime = 0; // seconds
    float _sinceTired = 0;          // seconds, of climbing
    float _cheered = 0;             // seconds left in which nothing tells that he is tired
    // By the height where the last climb ended.
    float _landingVolumn = 0.2f, _vfxScale = 1; // up to 1 and 3
    bool _isEnabledGroundCrack = false;
    float _climbed = 0, _highest = 0; // displayed metres: now, and in any climb of this visit
};
