// A pet that trails the place it is meant to stand at. Stands on the root of every pet's model.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/describe/Kinds.h"
#include "engine/tween/Tween.h"

class PetKind;
class PetPlaces;

template<> struct Kind<Bounds> { // its lowest corner, and its highest one
    using Corners = std::array<vec3, 2>;
    static bool read(Bounds& f, const Value& v, Reading& r) {
        Corners corners{f.min, f.max};
        if (!Kind<Corners>::read(corners, v, r)) return false;
        f = {corners[0], corners[1]};
        return true;
    }
    static Value write(const Bounds& f) { return Kind<Corners>::write({f.min, f.max}); }
};

class PetFollower : public Component {
    COMPONENT(PetFollower, Component)
public:
    // Whose it is, and its number among their pets. The player's own have a trail.
    void Initialize(Ref<PetKind> config, Ref<PetPlaces> owner, int number);
    void SetFollowTarget(Ref<SceneObject> target); // none: it stays where it is
    void Rejoin();                                 // at its place at once, where it grows as new ones do
    void Carry(vec3 way) { _place += way; }        // at once, however far
    void Hop() { hopped = gameClock.time; }        // once, on the spot
    void TurnOver();                               // head over heels, one after the other
    void StayAway() { away = gameClock.time; }     // for now: it is seen elsewhere
    void SetTrailEnabled(bool isOn);
    void SetLayer(int layer) { object().setLayerBelow(layer); }
    void Spawn(Ref<SceneObject> parent, int layer); // stays where it is seen
    // Grows and turns on its way: so a new one comes before the player's eye. The curve is that of its way; without
    // keys it flies a little too far, and back.
    Tween FlyToCenter(vec3 start, vec3 target, float flightTime, float startScale, float endScale, int rotateRounds,
                      const Curve& curve, std::function<void()> onComplete);
    Bounds Body() const; // in the world

    // Given, and not called by the game yet
    vec3 Center() const { return Body().center(); }

protected:
    Ref<PetPlaces> Owner() const { return _owner; }
    int Number() const { return _number; }
    virtual vec3 Goal(const SceneObject& target); // where it wants to be; asked in every frame
    // Where it looks to: towards its place on its way there, then the same way as whoever it follows.
    virtual vec3 Direction(const SceneObject& target) const;

    virtual bool IsSeen() const { return true; } // else it shrinks away

    float _followDamping = 8; // the part of the way that it makes in a second, if it were to go on like that

private:
    void onAfterFrame() override;
    void Follow(const SceneObject& target);
    void MoveRoot(); // how it hovers, hops and turns over
    float SizeNow(); // of its root: while it comes, goes or is right before the eye it is smaller

    Ref<SceneObject> _root;                // all that is seen of it; hovers
    Ref<AnimationMachine> _movement;       // of the root, by its Speed; none: it only glides
    Ref<SceneObject> _trail;               // of every rarity
    std::vector<Ref<SceneObject>> _trails; // one for each; the last also for those beyond
    vec3 _followOffset{0};
    bool _lookAtTarget = true; // else it never turns
    Bounds _bounds;            // of its model, as it stands there; empty: of all that is drawn
    float _furthest = 1e9f;    // metres from where it wants to be: nobody is too fast for it
    float _hoverAmplitude = 0.2f, _hoverSpeed = 2;

    Ref<PetKind> _config;
    Ref<PetPlaces> _owner;
    int _number = 0;
    Ref<SceneObject> _followTarget;
    vec3 _place{0}; // in the world: what carries its place doesn't carry the pet
    float _timeOffset = 0;
    double joined = 0, hopped = -INFINITY, away = -INFINITY, turned = -INFINITY; // on the game's clock
    vec3 rootScale{1};
    float seen = 1; // part of its size
    Ref<Animator> figure;
};
