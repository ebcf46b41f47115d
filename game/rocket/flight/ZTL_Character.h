// Everybody who flies: the player, and those who fly beside him. Rockets on their back carry them off the end of the
// runway, up through the spaces, and down to the landing pad of the one they started in.
#pragma once
#include "engine/base/CValue.h"
#include "engine/base/StaticBus.h"
#include "engine/scene/Component.h"
#include "game/hub/walking/Touching.h"
#include "game/rocket/flight/FlightPath.h"

class RangeDetector;
class ZTL_CharacterKC;
class ZTL_Rocket;

ENUM(ZTL_CharacterType, Npc, Player)
ENUM(ZTL_Character_State, Default, Runway, TakeOff, FallFromSky, PrepareLanding, FlyLanding)

class ZTL_Character : public Component, public Touching<ZTL_Character> {
    COMPONENT(ZTL_Character, Component)
public:
    bool IsPlayer() const { return _type == ZTL_CharacterType::Player; }
    ZTL_Character_State State() const { return _state; }
    bool IsFlightInProgress() const { return _state != ZTL_Character_State::Default; } // from the runway on
    bool IsTakenOff() const { return _state > ZTL_Character_State::Runway; }
    Ref<ZTL_CharacterKC> Controller() const { return _controller; }
    vec3 Center() const; // of the body

    // ---- rockets ----
    CValue<double>& Rocket(); // that are held; a flight doesn't use them up
    void AddRocket(const ZTL_Rocket& rocket);
    void RandomRocketFactor(); // as many as take bots somewhere into their space
    Event<double> OnRocketAdded;

    // ---- the flight ----
    void Run(vec3 way); // along the runway, whatever the player wants ...
    void SpeedUp();     // ... and faster
    void TakeOff();
    void Respawn();                                // back on the field, whatever he does
    float TopHeight() const { return _topHeight; } // metres, of the last flight
    float SecondsToTop() const;                    // until he begins to fall; 0 when he isn't on his way up
    float SecondsToLanding() const;                // 0 when he doesn't fall
    float SpeedY() const;                          // metres a second, upwards

    // ---- what he does by himself: on the runway, and while he collects ----
    bool IsAutoControl() const { return _isAutoControl; }
    void SetAutoControl(bool isAuto);
    vec3 AutoControlMoveInput() const { return _autoControlMoveInput; }
    void SetAutoControlInput(vec3 way) { _autoControlMoveInput = way; } // over the ground, at most of length 1

    // ---- super mode: faster, and rockets come from further away ----
    bool IsSuperMode() const { return _isSuperMode; }
    void CreateSuperMode(); // bots have theirs by chance

private:
    struct Flight {
        FlightPath path;
        vec3 landing{0};
        bool isArc = false; // goes up and down in one sweep
        float time = 0;     // seconds
        vec3 aside{0};      // metres a second, towards the pad
    };

    void onCreate() override;
    void onFrame() override;
    void onStep(float dt) override;
    void SwitchState(ZTL_Character_State state);
    void Fly(FlightPath path, bool isArc);
    void FallFromSky();
    void Land();
    vec3 LandingPlace() const;
    void UpdateSuperMode();
    float WantedSpeed() const;

    ZTL_CharacterType _type = ZTL_CharacterType::Npc;
    float _stableMoveSpeed = 7.5f, _stableFastRunSpeed = 20, _superModeSpeed = 12; // metres a second
    float _stableRunTransitionDuration = 0.5f;                                     // seconds to the runway's speed
    float _landingHoldDuration = 2;                                                // seconds until he is back
    Character_TakeOff_Config _takeOffConfig;
    Ref<RangeDetector> _magnet; // draws rockets, in super mode only

    Ref<ZTL_CharacterKC> _controller;
    ZTL_Character_State _state = ZTL_Character_State::Default;
    CValue<double> _rocket{0}; // of bots; the player's are saved
    std::optional<Flight> _flight;
    float _topHeight = 0;
    float _landed = 0; // seconds until he goes back
    bool _isAutoControl = false;
    vec3 _autoControlMoveInput{0};
    bool _isSuperMode = false;
    int64_t _superModeEnd = 0; // of bots, in Unix milliseconds
};
using ZTL_ICharacterCollidable = Touchable<ZTL_Character>;

// News of somebody's flight, on the bus.
struct ZTL_CharacterNews {
    Ref<ZTL_Character> Character;
    bool IsPlayer() const { return Character && Character->IsPlayer(); }
};
struct Event_ZTL_Airport_CharacterSpeedUp : ZTL_CharacterNews {};
struct Event_ZTL_Airport_CharacterTakeOff : ZTL_CharacterNews {};
struct Event_ZTL_Character_StartFallFromSky : ZTL_CharacterNews {};
struct Event_ZTL_Character_PrepareLanding : ZTL_CharacterNews {};
struct Event_ZTL_Character_FlyLanding : ZTL_CharacterNews {};
struct Event_ZTL_Character_Respawn : ZTL_CharacterNews {};
struct Event_ZTL_Character_SuperMode : ZTL_CharacterNews {};
struct Event_ZTL_Character_SuperMode_Expired : ZTL_CharacterNews {};
