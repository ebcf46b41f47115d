#include "game/rocket/flight/ZTL_Character.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/RangeDetector.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Rocket.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Character) {
    FIELDS(_type, _stableMoveSpeed, _stableFastRunSpeed, _superModeSpeed, _stableRunTransitionDuration,
           _landingHoldDuration, _takeOffConfig, _magnet)
    OPERATIONS(State, TakeOff, Respawn)
}

constexpr float botsLandWithin = 20;     // metres round the pad's middle
constexpr float arcFalls = 0.45f;        // part of an arc from which on he looks down
constexpr float preparesLanding = 0.95f; // part of a way down from which on he stretches his feet

void ZTL_Character::onCreate() {
    _controller = get<ZTL_CharacterKC>();
    if (!_controller) logError("ZTL_CharacterKC not found on " + object().name() + ". ZTL_Character requires one.");
    if (IsPlayer()) ZTL_Static::Player = this;
    if (!_magnet) return;
    _magnet->setEnabled(false);
    _magnet->onDetected.add(this, [this](Ref<Collider> other) {
        if (auto rocket = other->object().getAbove<ZTL_Rocket>()) rocket->OnTriggerEnterFunc(*this);
    });
}

vec3 ZTL_Character::Center() const { return object().position() + object().up() * (_controller->Height() / 2); }

void ZTL_Character::SwitchState(ZTL_Character_State state) { _state = state; }

// ---- rockets ----

CValue<double>& ZTL_Character::Rocket() { return IsPlayer() ? Data_ZTL::Rocket() : _rocket; }

void ZTL_Character::AddRocket(const ZTL_Rocket& rocket) {
    double amount = rocket.Config()->Boost();
    if (IsPlayer()) amount += ZTL_Static::BoostFactor.value();
    if (IsPlayer() && !Data_ZTL::IsOver(Data_ZTL::DoubleRocketUnlockTime())) amount *= 2;
    Rocket().setValue(Rocket().value() + amount);
    if (IsPlayer()) Data_ZTL::FillGauge(rocket.Config()->BoostPercent(rocket.IsVIP()));
    OnRocketAdded(amount);
}

void ZTL_Character::RandomRocketFactor() {
    const Ref<ZTL_SpaceConfig> space = Factory_ZTL_Space::Current();
    const double height = space->MinLogicHeight() + space->LogicHeightRange() * gameRandom.range(0.f, 1.f);
    Rocket().setValue(height / Factory_ZTL_Config::RocketMultiplier());
}

// ---- the flight ----

void ZTL_Character::Run(vec3 way) {
    if (IsTakenOff()) return;
    SwitchState(ZTL_Character_State::Runway);
    SetAutoControl(true);
    SetAutoControlInput(way);
}
void ZTL_Character::SpeedUp() {
    if (_state != ZTL_Character_State::Runway) return;
    _controller->SetSpeed(std::max(_controller->StableMoveSpeedMax(), _stableFastRunSpeed),
                          _stableRunTransitionDuration);
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Post({this});
}

void ZTL_Character::TakeOff() {
    if (IsTakenOff() || !ZTL_Static::Space) return;
    SwitchState(ZTL_Character_State::TakeOff);
    SetAutoControl(false);
    _controller->SetSpeed(_stableMoveSpeed);
    const Ref<ZTL_SpaceConfig> start = Factory_ZTL_Space::Current();
    const float floor = Factory_ZTL_Space::GetWorldYOfSpace(*start);
    const RocketTargetResult target = Factory_ZTL_Space::FindTargetLayer_ByRocketBoost(Rocket().value());
    _topHeight = target.RealWorldHeight - floor;
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post({this});
    if (_topHeight <= 0) return Land(); // his rockets don't even lift him out of this space's floor
    if (target.Config == start) return Fly(FlightPath::Arc(_takeOffConfig, _topHeight, *start), true);
    Fly(FlightPath::Climb(_takeOffConfig, floor, target.RealWorldHeight, _controller->Gravity()), false);
}

void ZTL_Character::Fly(FlightPath path, bool isArc) {
    Flight flight{std::move(path), _flight ? _flight->landing : LandingPlace(), isArc};
    const bool climbs = !isArc && _state == ZTL_Character_State::TakeOff;
    const vec3 way = (flight.landing - object().position()) * vec3(1, 0, 1);
    if (!climbs) flight.aside = way / flight.path.Duration();
    _flight = std::move(flight);
}

vec3 ZTL_Character::LandingPlace() const {
    const vec3 pad = ZTL_Static::Space->LandingPlace();
    if (IsPlayer()) return pad;
    const vec2 off = gameRandom.inDisc() * botsLandWithin;
    return pad + vec3(off.x, 0, off.y);
}

void ZTL_Character::onStep(float dt) {
    if (!_flight) return;
    Flight& flight = *_flight;
    const float before = flight.path.HeightAt(flight.time);
    flight.time += dt;
    constexpr float pace = 5; // metres a second
    const vec3 aside = IsPlayer() ? vec3(0) : outOfPlayersRoom(object().position(), true) * pace;
    flight.landing += aside * dt;
    _controller->Fly(flight.aside + aside + axisUp * ((flight.path.HeightAt(flight.time) - before) / dt));
    const float part = flight.time / flight.path.Duration();
    const bool climbs = !flight.isArc && _state == ZTL_Character_State::TakeOff;
    if (part >= 1) return climbs ? FallFromSky() : Land();
    if (climbs) return;
    if (_state == ZTL_Character_State::TakeOff && part >= arcFalls) FallFromSky();
    if (_state == ZTL_Character_State::FallFromSky && part >= preparesLanding) {
        SwitchState(ZTL_Character_State::PrepareLanding);
        StaticBus<Event_ZTL_Character_PrepareLanding>::Post({this});
    }
}

void ZTL_Character::FallFromSky() {
    SwitchState(ZTL_Character_State::FallFromSky);
    if (!_flight->isArc) {
        const float floor = Factory_ZTL_Space::GetWorldYOfSpace(*Factory_ZTL_Space::Current());
        const float from = object().position().y + floor, to = _flight->landing.y + floor;
        if (from <= to) return Land();
        Fly(FlightPath::Fall(_takeOffConfig, from, to), false);
    }
    StaticBus<Event_ZTL_Character_StartFallFromSky>::Post({this});
}

float ZTL_Character::SecondsToTop() const {
    if (!_flight || _state != ZTL_Character_State::TakeOff) return 0;
    return _flight->path.Duration() * (_flight->isArc ? arcFalls : 1) - _flight->time;
}
float ZTL_Character::SecondsToLanding() const {
    return _flight && _state != ZTL_Character_State::TakeOff ? _flight->path.Duration() - _flight->time : 0;
}
float ZTL_Character::SpeedY() const { return _controller->Motor()->baseVelocity.y; }

void ZTL_Character::Land() {
    const vec3 place = _flight ? _flight->landing : LandingPlace();
    _flight.reset();
    _controller->SetPlace(place, object().rotation());
    _controller->Stop();
    SwitchState(ZTL_Character_State::FlyLanding);
    _landed = _landingHoldDuration;
    StaticBus<Event_ZTL_Character_FlyLanding>::Post({this});
}

void ZTL_Character::Respawn() {
    _flight.reset();
    _landed = 0;
    SwitchState(ZTL_Character_State::Default);
    SetAutoControl(false);
    if (ZTL_Static::Space) _controller->SetPlace(ZTL_Static::Space->RandomStart(), ZTL_Static::Space->StartRotation());
    _controller->SetSpeed(WantedSpeed());
    _controller->Unstop();
    StaticBus<Event_ZTL_Character_Respawn>::Post({this});
}

void ZTL_Character::onFrame() {
    UpdateSuperMode();
    if (_landed > 0 && (_landed -= gameClock.deltaTime) <= 0) Respawn();
}

// ---- by himself ----

void ZTL_Character::SetAutoControl(bool isAuto) {
    _isAutoControl = isAuto;
    if (!isAuto) _autoControlMoveInput = vec3(0);
}

// ---- super mode ----

float ZTL_Character::WantedSpeed() const { return _isSuperMode ? _superModeSpeed : _stableMoveSpeed; }

void ZTL_Character::CreateSuperMode() {
    _superModeEnd = unixMilliseconds() + RemoteConfig::CONFIG().ZTLRemoteConfig.superModeTimeExpireInSeconds * 1000ll;
}

void ZTL_Character::UpdateSuperMode() {
    const int64_t end = IsPlayer() ? Data_ZTL::SuperModeUnlockTime().value() : _superModeEnd;
    const bool isSuper = unixMilliseconds() < end;
    if (std::exchange(_isSuperMode, isSuper) == isSuper) return;
    if (_magnet) _magnet->setEnabled(isSuper);
    if (!IsFlightInProgress()) _controller->SetSpeed(WantedSpeed());
    if (isSuper)
        StaticBus<Event_ZTL_Character_SuperMode>::Post({this});
    else
        StaticBus<Event_ZTL_Character_SuperMode_Expired>::Post({this});
}
