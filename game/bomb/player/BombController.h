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

namespace BombMode::Bomb {
class ThrownBomb;
}

namespace BombMode::Character::Movement {

class IBlastRules;

ENUM(BombState, Idle, ThrowingBomb)

class IBombController : public DiggerMode::Character::Movement::IDigController {
public:
    virtual float ExplosionRadius() const = 0;       // metres, before the world's factor
    virtual float ThrowSpeed() const = 0;            // metres a second
    virtual float ExplosionDelay() const = 0;        // seconds
    virtual void ExecuteBombThrow() = 0;             // throws one, where the thrower goes or looks
    virtual void ThrowBomb(vec3 targetPosition) = 0; // the same, without telling anybody
    virtual void PerformExplosion(vec3 position) = 0;
    virtual void SetExplosionRadius(float radius) = 0;
    virtual void SetThrowSpeed(float speed) = 0;
    virtual void SetExplosionDelay(float delay) = 0;

    // What diggers call otherwise.
    Event<>& OnThrowAnimationStart = OnDigAnimationStart;
    Event<>& OnThrowSoundPlay = OnDigSoundPlay;
    Event<>& OnBombThrown = OnActualDigPerformed;
    Event<>& OnBombSequenceComplete = OnDigSequenceComplete;
    Event<vec3>& OnExplosionPerformed = OnDigPerformed;
    Event<> OnBombExploded; // and there was ground within its reach
};

class BombController : public Component, public IBombController {
    COMPONENT(BombController, Component)
public:
    void ExecuteBombThrow() override;
    void ThrowBomb(vec3) override;
    void PerformExplosion(vec3 position) override;
    BombState CurrentState() const { return currentState; }
    float BlastRadius() const;            // in this world
    vec3 ExpectedBlast(vec3 ahead) const; // of a bomb thrown there now, over even ground
    bool IsInEarth(vec3 place) const;
    bool IsInHole() const { return object().position().y < -0.5f; }
    void GoAfter(vec3 bomb); // down to where it lies or has burst, or remember that there is no way
    bool ThrowsToHisFeet() const { return wasTooFar; }
    static constexpr float besideFeet = 1.3f; // metres, where one sees both of them

    // For those who take it for a pickaxe.
    void ExecuteDigSequence() override { ExecuteBombThrow(); }
    void PerformDig(vec3 position, vec3) override { PerformExplosion(position); }
    void TriggerDigAnimationOnly() override {}
    bool IsDigging() const override { return currentState != BombState::Idle; }
    bool CanDig() const override { return ground && !IsDigging() && !IsCelebrated(); }
    float DigPower() const override { return explosionRadius; }
    float DigRange() const override { return 0; }
    bool IsValidDigPosition(vec3) const override { return true; }
    std::optional<vec3> ComingBlast() const override;
    bool IsOnDiggableLayer() const override { return true; }
    TerrainBrush CurrentBrush() const override { return currentBrush; }
    void SetDigParameters(TerrainBrush brush, float size, float opacity) override;

    float ExplosionRadius() const override { return explosionRadius; }
    float ThrowSpeed() const override { return throwSpeed; }
    float ExplosionDelay() const override { return explosionDelay; }
    void SetExplosionRadius(float radius) override { explosionRadius = std::max(0.5f, radius); }
    void SetThrowSpeed(float speed) override { throwSpeed = std::max(0.1f, speed); }
    void SetExplosionDelay(float delay) override { explosionDelay = std::max(0.1f, delay); }
    void UpdateBombConfig(const Bomb::BombConfig& bomb) { explosionDelay = bomb.ExplosionDelay; }
    void UpdateBombTemplate(const AssetRef& bomb); // what it throws from now on

private:
    void onCreate() override;
    void onFrame() override; // who waits in his hole looks where he throws next, and shows his face
    // On his way home from the bottom, and cheering there: a bomb would burst in the middle of the picture.
    bool IsCelebrated() const;
    vec3 LaunchVelocity() const;
    vec3 InSight(vec3 velocity) const;
    vec3 ThrownFrom(vec3 way) const;
    vec3 VelocityTowards(vec3 ahead) const;
    vec3 StandingDirection() const;
    float DropAt(vec3 place) const; // metres from there down to the ground; 0 within it
    void ThrowUp(GroundKind kind, vec3 place) const;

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
    Ref<Bomb::ThrownBomb> thrown; // the last one; others may have it by now
    float explosionDelay = 3;     // seconds
    BombState currentState = BombState::Idle;
    // The last bomb opened the ground where he can't get to. The next one goes straight up and comes back to his feet,
    // or he could throw for ever into the depth beside him.
    bool wasTooFar = false;
    bool isBack = false;   // and hasn't thrown since
    double staysUntil = 0; // whoever came up doesn't go after what he threw down there
};

} // namespace BombMode::Character::Movement
