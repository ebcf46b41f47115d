// A bomb. In a hand or on a stand it only lies there; thrown it flies and rolls until its fuse has burnt down.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;
class EarthCut;

namespace BombMode {
namespace Character::Movement {
class BombController;
}
namespace Bomb {

class BombEffect;

class ThrownBomb : public Component {
    COMPONENT(ThrownBomb, Component)
public:
    // Lights it: seconds until it bursts, the metres it reaches, and who throws it.
    void Initialize(float delay, float radius, Ref<Character::Movement::BombController> controller);
    void Explode(); // now, if it is lit; opens the ground if any is within reach
    void Despawn();
    float GetRemainingTime() const;
    // Whether he threw it, and it hasn't burst yet.
    bool IsOf(const Character::Movement::BombController& thrower) const {
        return isLit && parentController.get() == &thrower;
    }

    // Given, and not called by the game yet
    void ForceExplode() { Explode(); }

private:
    void onCreate() override;
    void onStep(float dt) override;
    void onFrame() override;
    void onAfterFrame() override;
    void onDisable() override { StopFuse(); }
    bool IsPlayers() const;
    Ref<EarthCut> CutEarth() const; // before the player who threw it; none while he is on the lawn
    void StopFuse();
    void Drop(float way, float dt);
    void SlowDown(float drag, float dt); // over the ground
    void RollInwards(vec3 way);
    void ShowGlow(float overGround);    // metres
    vec3 FromHands() const;             // how far from there it is drawn
    vec3 SeenIn(EarthCut& earth) const; // the same, below ground
    float Beats() const;                // of its fuse so far: faster and faster, and with the last one it bursts
    vec3 Hop();                         // the same, as it lies there
    void Bounce();
    void StayInSight(const EarthCut& earth, float dt);
    bool LeavesHisHole(vec3 middle) const;

    Ref<BombEffect> bombEffect;
    Ref<SceneObject> fuse;                       // burns while it is lit
    Ref<SceneObject> glow;                       // round it
    std::string explosionEffect = "bombs/plain"; // the impact that shows what it burns to
    Ref<AudioConfig> explosionSound;             // on top of what all blasts sound like
    Ref<AudioConfig> fuseSound;                  // of the player's own bombs
    float flashStartWindow = 0.8f;               // seconds before the blast

    Ref<Character::Movement::BombController> parentController;
    bool isLit = false;
    float loudness = 1; // of who threw it
    Ref<AudioScript> asFuse;
    double endTime = 0;
    float falling = 0; // metres a second, upwards, in the last step
    vec3 lastFree{0};  // where it last was outside of the ground
    bool lies = false; // or rolls
    int hops = 0;      // beats so far
};

} // namespace Bomb
} // namespace BombMode
