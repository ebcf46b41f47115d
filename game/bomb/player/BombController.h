// Throws bombs, and opens the ground where they burst. It is what others know as digging, so that they serve throwers
// as they are: gate, rewards, automatic throws, body and sounds.
#pragma once
#include "engine/scene/Component.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Bomb {
class BombConfig;
class ThrownBomb;
} // namespace BombMode::Bomb

namespace BombMode::Character::Movement {

class BombAim;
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
    bool IsInEarth(vec3 place) const;
    bool IsInHole() const { return object().position().y < -0.5f; }
    // All others fly there from anywhere, but who has come home knows no more where his hole is.
    bool BelongsInField() const override { return isFirstOfKind || isBack; }

    // On his way home from the bottom, and cheering there: a blast would fill the picture of it.
    bool IsCelebrated() const;

    // Of a bomb that is thrown now.
    vec3 Hand() const { return bombSpawnPoint->position(); } // where it begins
    vec3 Ahead() const;                                      // where he goes, or else looks
    vec3 LaunchVelocity(vec3 ahead) const;                   // metres a second
    vec3 ExpectedBlast(vec3 ahead) const;                    // over even ground
    vec3 IntoField(vec3 place) const; // from there to where no fence would cut off its crater, over the ground
    float AirDrag() const; // on the lawn: what it loses each second, for the cube of its speed over the ground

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
    void UpdateBombConfig(const Bomb::BombConfig& bomb);
    void UpdateBombTemplate(const AssetRef& bomb); // what it throws from now on

private:
    void onCreate() override;
    void ThrowUp(GroundKind kind, vec3 place) const;

    float explosionRadius = 3; // metres, before the world's factor
    TerrainBrush currentBrush = TerrainBrush::Sphere;
    float bombOpacity = 1;
    float throwSpeed = 10;    // metres a second
    float explosionDelay = 3; // seconds
    Color flames;
    vec3 throwDirection{0, 0.3f, 1};   // only upwards: metres for each one ahead
    Ref<SceneObject> bombSpawnPoint;   // the thrower's own place when not given
    bool useMoveDirection = true;      // who goes throws there; otherwise where he looks
    float inheritVelocityFactor = 1;   // the part of his own speed that a bomb gets
    float moveBoostScale = 0.5f;       // who runs throws harder: metres a second for each of his own
    bool ignoreVerticalInherit = true; // his own speed counts over the ground alone
    float maxInheritSpeed = 20;        // metres a second

    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    Ref<BombAim> aim; // of the player
    Ref<TerrainRuntime> ground;
    Ref<IBlastRules> rules; // the player minds none
    Ref<Template> bombTemplate;
    Ref<Bomb::ThrownBomb> thrown; // the last one; others may have it by now
    BombState currentState = BombState::Idle;
    bool isBack = false; // and hasn't thrown since
    bool isFirstOfKind = false;
};

} // namespace BombMode::Character::Movement
