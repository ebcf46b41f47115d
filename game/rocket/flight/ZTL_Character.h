// Everybody who flies: the player, and those who fly beside him. Rockets on their back carry them off the end of the
// runway, up through the spaces, and down to the landing pad of the one they started in.
#pragma once
#include "engine/base/CValue.h"
#include "engine/base/StaticBus.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/events/StateMachine.h"
#include "game/hub/walking/Touching.h"
#include "game/rocket/flight/FlightPath.h"
#include "game/rocket/flight/PickUpRow.h"
#include "game/rocket/spaces/Data_ZTL.h"

class KinematicMotor;
class RangeDetector;
class ZTL_Character_LookUp_Rocket;
class ZTL_CharacterAnimator;
class ZTL_CharacterKC;
class ZTL_CharacterRenderer;
class ZTL_PetContainer;
class ZTL_Rocket;
struct RocketTargetResult;

ENUM(ZTL_CharacterType, Npc, Player)
ENUM(ZTL_Character_State, Default, Runway, TakeOff, FallFromSky, PrepareLanding, FlyLanding)
ENUM(ZTL_Character_TakeOff_Type, Default, Parabolic) // through spaces, and a fall; up and down within one

class ZTL_Character : public CachedComponent, public Touching<ZTL_Character> {
    COMPONENT(ZTL_Character, CachedComponent)
public:
    bool IsPlayer() const { return _type == ZTL_CharacterType::Player; }
    Ref<ZTL_CharacterKC> Controller() const { return _controller; }
    Ref<KinematicMotor> Motor() const;
    Ref<ZTL_Character_LookUp_Rocket> LookUpRocket() const;
    Ref<ZTL_CharacterAnimator> Animator() const;
    Ref<ZTL_CharacterRenderer> Renderer() const;
    vec3 Center() const; // of the body
    bool IsStableOnGround() const;
    void SetPosition(vec3 position);
    void SetPositionAndRotation(vec3 position, quat rotation);
    void Stop();
    void Unstop();

    // ---- what he is about ----
    ZTL_Character_State State() const { return _stateMachine.CurrentState(); }
    ::StateMachine<ZTL_Character_State>& StateMachine() { return _stateMachine; }
    void SwitchState(ZTL_Character_State state) { _stateMachine.SetCurrentState(state); }
    bool IsFlightInProgress() const { return State() != ZTL_Character_State::Default; } // from the runway on
    bool IsTakenOff() const { return State() > ZTL_Character_State::Runway; }

    // ---- rockets ----
    CValue<double>& Rocket();      // that are held; a flight doesn't use them up
    CValue<double>& BoostFactor(); // more of them for each one that is picked up
    void AddRocket(const ZTL_Rocket& rocket);
    bool CollectsMany() const { return _pickUps.IsLong(); }
    double MaxLogicHeight();   // that his rockets are good for
    void RandomRocketFactor(); // as many as take bots somewhere into their space

    // ---- the flight ----
    void TakeOff();
    void PrepareLanding();
    void Respawn(); // back on the field, whatever he does
    void Restart() { CancelFly(), CancelFall(); }
    void CancelFly() { Drop(false); }              // his rockets go out, and he drops
    void CancelFall() { Drop(true); }              // the same for who falls: from now on as a stone does
    float FallDuration() const;                    // seconds of the whole way down
    float TopHeight() const { return _topHeight; } // metres, of the last flight
    float SecondsToTop() const;                    // until he begins to fall; 0 when he isn't on his way up
    float SecondsToLanding() const;                // 0 when he doesn't fall
    float SecondsOnPad() const { return _landed; } // until he is back on the field
    float SpeedY() const;                          // metres a second, upwards
    bool IsOnRamp() const { return _flight && _flight->time < -lit; }      // and his rocket draws breath
    float Steepness() const { return _flight ? _flight->Steepness() : 0; } // of the ramp: 0 at its foot, 1 above it

    // ---- what he does by himself: on the runway, and while he collects ----
    CValue<ZTL_Character_Auto_Mode>& AutoMode();
    void SwitchAutoMode(ZTL_Character_Auto_Mode mode);
    bool IsAutoControl() const { return _isAutoControl; }
    void SetAutoControl(bool isAuto);
    vec3 AutoControlMoveInput() const { return _autoControlMoveInput; }
    void SetAutoControlInput(vec3 way) { _autoControlMoveInput = way; } // over the ground, at most of length 1

    // ---- speed, and super mode: faster, and rockets come from further away ----
    void UpdateMoveSpeed(); // to what he walks with now
    void TransitionToSpeed(float metresPerSecond, float seconds);
    bool IsSuperModeExpired();
    CValue<int64_t>& SuperModeUnlockTime(); // when it ends, in Unix milliseconds
    void CreateSuperMode();                 // bots have theirs by chance

    // ---- the field of better rockets ----
    bool IsVIPArea() const { return _isVIPArea; } // open to him
    CValue<int64_t>& VIPAreaUnlockTime();         // when it closes, in Unix milliseconds
    bool IsVIPAreaExpired();

    // Given, and not called by the game yet
    ZTL_CharacterType Type() const { return _type; }
    Ref<ZTL_PetContainer> PetContainer() const;
    void SetLayer(int layer) { object().setLayer(layer); }
    void ResetRocketStack() { _pickUps.Reset(); } // the number beside the player begins anew
    void Release() { Restart(); }
    static float CalculateFallDuration(vec3 start, vec3 target) { return FallPath(start, target).Duration(); }

private:
    static constexpr float lit = 0.12f; // seconds that it burns before it lifts him off
    struct Flight {
        FlightPath path;
        vec3 landing{0};
        ZTL_Character_TakeOff_Type type = ZTL_Character_TakeOff_Type::Default;
        bool climbs = false; // and another way follows, down
        float time = 0;      // seconds; below 0 he is on the ramp
        vec3 aside{0};       // metres a second, towards the pad
        vec3 ramp{0};        // metres to its edge
        float Steepness() const;
        vec3 Way() const; // from where he left the runway, but for what he is carried aside
    };

    void onCreate() override;
    void ListenToNews();
    void onFirstFrame() override;
    void onFrame() override;
    void onStep(float dt) override;
    void OnRespawn();
    void SetSuperMode(bool isSuper);
    void UpdateBoosts();  // that have begun or ended
    void ReadShortcuts(); // keys for developers

    // Up through the spaces, or up and down within this one.
    void TakeOffAsync(const RocketTargetResult& target, float gravityY, float startY);
    void ParabolaFlyAsync(const RocketTargetResult& target, float startY);
    void FallAsync(vec3 start, vec3 target);
    static FlightPath FallPath(vec3 start, vec3 target);
    void PlayFalldownVisual();
    void Fly(FlightPath path, ZTL_Character_TakeOff_Type type, bool climbs);
    void RideUp(vec3 ramp);
    void Drop(bool isFalling); // if that is what he does
    void EventFallFromSky();
    void OnFlyLanding();
    vec3 LandingPlace(ZTL_Character_TakeOff_Type type) const;

    ZTL_CharacterType _type = ZTL_CharacterType::Npc;
    Ref<RangeDetector> _extendCollider; // draws rockets, in super mode only

    Ref<ZTL_CharacterKC> _controller;
    ::StateMachine<ZTL_Character_State> _stateMachine;
    // Of bots; the player's are saved.
    CValue<double> _rocket{0}, _boostFactor{0};
    CValue<ZTL_Character_Auto_Mode> _autoMode{ZTL_Character_Auto_Mode::None};
    CValue<int64_t> _superModeUnlockTime{0}, _VIPAreaUnlockTime{0};

    std::optional<Flight> _flight;
    float _topHeight = 0;
    float _landed = 0; // seconds until he goes back
    float _speed = 0;  // metres a second, that he walks with
    bool _isAutoControl = false;
    vec3 _autoControlMoveInput{0};
    bool _isSuperMode = false, _isVIPArea = false;

    PickUpRow _pickUps;
    Tween _speedTween;
};
using ZTL_ICharacterCollidable = Touchable<ZTL_Character>;

// Something that a character is made of, on his object or below.
class ZTL_CharacterComponent : public CachedComponent {
    COMPONENT(ZTL_CharacterComponent, CachedComponent)
public:
    Ref<ZTL_Character> Character() const {
        if (!_character) _character = object().getAbove<ZTL_Character>();
        return _character;
    }

private:
    mutable Ref<ZTL_Character> _character;
};

namespace ZTL_CharacterExtensions {
// Whether news of `target` are his. Those of nobody are the player's.
bool Is(const ZTL_Character& character, const Ref<ZTL_Character>& target);
} // namespace ZTL_CharacterExtensions

// News of somebody, on the bus.
struct ZTL_CharacterNews {
    Ref<ZTL_Character> Character; // none: the player
    bool IsPlayer() const { return !Character || Character->IsPlayer(); }
};
struct Event_ZTL_Airport_CharacterSpeedUp : ZTL_CharacterNews {};
struct Event_ZTL_Airport_CharacterTakeOff : ZTL_CharacterNews {};
struct Event_ZTL_Character_LiftOff : ZTL_CharacterNews {}; // his rocket is lit on the ramp's edge
struct Event_ZTL_Character_StartFallFromSky : ZTL_CharacterNews {};
struct Event_ZTL_Character_Somersault {}; // the player has asked for it
struct Event_ZTL_Character_PrepareLanding : ZTL_CharacterNews {};
struct Event_ZTL_Character_FlyLanding : ZTL_CharacterNews {};
struct Event_ZTL_Character_Respawn : ZTL_CharacterNews {};
struct Event_ZTL_Rocket_Row { // the player has picked up many without a pause, or is about to hear of them
    vec3 Place{0};
    float Size = 1; // the more, the larger
};
struct Event_ZTL_Character_SuperMode : ZTL_CharacterNews {
    int64_t UnlockTime = 0; // when it ends, in Unix milliseconds; 0: as before
};
struct Event_ZTL_Character_SuperMode_Expired : ZTL_CharacterNews {};
struct Event_ZTL_Rocket_VIPArea_Unlocked {};
struct Event_ZTL_Rocket_VIPArea_Expired : ZTL_CharacterNews {};
struct Event_ZTL_Camera_LookPlayer : ZTL_CharacterNews {}; // the eye goes back behind him
