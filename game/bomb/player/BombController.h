// Throws bombs, and opens the ground where they burst. It is what others know as digging, so that they serve throwers
// as they are: gate, rewards, automatic throws, body and sounds.
#pragma once
#include "engine/scene/Component.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Character::Movement {

class IBlastRules;

class BombController : public Component, public DiggerMode::Character::Movement::IDigController {
    COMPONENT(BombController, Component)
public:
    void ExecuteDigSequence() override;            // throws one, where the thrower goes or looks
    void PerformDig(vec3 position, vec3) override; // a blast
    bool IsDigging() const override { return isThrowing; }
    bool CanDig() const override { return ground && !isThrowing; }
    float DigPower() const override { return explosionRadius; }
    float DigRange() const override { return 0; } // it throws
    bool IsValidDigPosition(vec3) const override { return true; }
    bool IsOnDiggableLayer() const override { return true; }
    void TriggerDigAnimationOnly() override {}
    TerrainBrush CurrentBrush() const override { return currentBrush; }
    void SetDigParameters(TerrainBrush brush, float size, float opacity) override;
    float BlastRadius() const;            // in this world
    vec3 ExpectedBlast(vec3 ahead) const; // of a bomb thrown there now, over even ground
    bool IsInEarth(vec3 place) const;

    void SetExplosionRadius(float metres) { explosionRadius = std::max(0.5f, metres); }
    void UpdateBombConfig(const Bomb::BombConfig& bomb); // throws this kind from now on

private:
    void onCreate() override;
    void onFrame() override; // who waits in his hole looks where he throws next, and shows his face
    void ThrowBomb();
    vec3 LaunchVelocity() const;
    vec3 VelocityTowards(vec3 ahead) const;
    vec3 StandingDirection() const;
    bool IsInHole() const { return object().position().y < -0.5f; }
    void GoAfter(vec3 blast); // or remember that there is no way

    float explosionRadius = 3; // metres, before the world's factor
    TerrainBrush currentBrush = TerrainBrush::Sphere;
    float bombOpacity = 1;
    float throwSpeed = 10;           // metres a second
    float throwRise = 0.3f;          // metres up for each one ahead
    float moveBoostScale = 0.5f;     // who runs throws harder: metres a second for each of its own
    float maxInheritSpeed = 20;      // metres a second
    Ref<SceneObject> bombSpawnPoint; // the thrower's own place when not given
    bool goesAfterBombs = false;     // who stands jumps to where the last one burst, if that is far below him

    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    Ref<TerrainRuntime> ground;
    Ref<IBlastRules> rules; // the player minds none
    Ref<Template> bombTemplate;
    float explosionDelay = 3; // seconds
    bool isThrowing = false;
    // The last bomb opened the ground where he can't get to. The next one goes straight up and comes back to his feet,
    // or he could throw for ever into the depth beside him.
    bool wasTooFar = false;
    double staysUntil = 0; // whoever came up doesn't go after what he threw down there
};

} // namespace BombMode::Character::Movement
