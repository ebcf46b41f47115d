/*
 * Takes a flyer, the player or a bot, round one circle: he runs, takes off, rises, falls, lands
 * and respawns at the start. News on the bus drives most of these steps, and each character picks
 * out what is meant for him. A flight is a FlightPath worked out beforehand; onStep turns it into
 * velocities for the controller, whose gravity is off meanwhile. Rockets, auto mode and unlock
 * times come from the stored data for the player and from own fields for a bot, so the other
 * methods needn't tell them apart.
 */
#include "game/rocket/flight/ZTL_Character.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/RangeDetector.h"
#include "engine/services/Services.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Character_LookUp_Rocket.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;
using Factory = Factory_ZTL_Character;
using State = ZTL_Character_State;

DESCRIBE(ZTL_Character) {
    FIELDS(_type, _extendCollider)
    OPERATIONS(State, TakeOff, Respawn, CreateSuperMode, Stop, Unstop, PrepareLanding, Restart, CancelFly, CancelFall,
               SetAutoControl, SetLayer, ResetRocketStack)
    d.ignored("motor", "controller", "renderer", "animator", "petContainer", "lookUpRocket"); // the ones beside it
}
DESCRIBE(ZTL_CharacterComponent) {}

constexpr float botsLandWithin = 20;     // metres round the pad's middle; right there after an arc
constexpr float arcFalls = 0.45f;        // part of an arc from which on he looks down
constexpr float preparesLanding = 0.95f; // part of a way down from which on he stretches his feet

// News that names nobody is meant for the player.
bool ZTL_CharacterExtensions::Is(const ZTL_Character& character, const Ref<ZTL_Character>& target) {
    return target ? target.get() == &character : character.IsPlayer();
}

void ZTL_Character::onCreate() {
    _controller = get<ZTL_CharacterKC>();
    if (!_controller)
        return logError("ZTL_CharacterKC not found on " + object().name() + ". ZTL_Character requires one.");
    // Relies on the states being numbered without gaps from 0, with FlyLanding as the last one.
    for (int state = 0; state <= int(State::FlyLanding); state++) _stateMachine.AddState(ZTL_Character_State(state));
    SwitchState(State::Default);
    _speed = Factory::StableMoveSpeed();
    _controller->OnStartFallFromSky.add(this, &ZTL_Character::EventFallFromSky);
    _controller->OnFlyLanding.add(this, &ZTL_Character::OnFlyLanding);
    for (const char* impact : {"lift_rocket", "take_rocket", "rocket_row"}) Impact::expect(impact);
    ListenToNews();
    if (!_extendCollider) return;
    // The wider reach for rockets belongs to super mode; SetSuperMode turns it on and off.
    _extendCollider->setEnabled(false);
    _extendCollider->onDetected.add(this, [this](Ref<Collider> other) {
        if (auto rocket = other->object().getAbove<ZTL_Rocket>()) rocket->OnTriggerEnterFunc(*this);
    });
}

void ZTL_Character::ListenToNews() {
    // The handlers below copy this lambda, because they run long after this method has returned.
    auto isMe = [this](const ZTL_CharacterNews& news) { return ZTL_CharacterExtensions::Is(*this, news.Character); };
    StaticBus<Event_ZTL_Space_Construct_Completed>::Subscribe(this, &ZTL_Character::Respawn);
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [=, this](auto& event) {
        if (isMe(event)) OnRespawn();
    });
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [this](auto& event) {
        // Compared directly and not through isMe: news without a character must not send the
        // player onto the runway.
        if (event.Character.get() != this) return;
        if (_speed < Factory::StableFastRunSpeed())
            TransitionToSpeed(Factory::StableFastRunSpeed(), Factory::StableRunTransitionDuration());
        SwitchState(State::Runway);
    });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [=, this](auto& event) {
        if (!isMe(event)) return;
        TransitionToSpeed(Factory::StableMoveSpeed(), 0);
        SetAutoControl(false);
        TakeOff();
    });
    StaticBus<Event_ZTL_Character_SuperMode>::Subscribe(this, [=, this](auto& event) {
        if (!isMe(event)) return;
        // A time of 0 switches super mode on without touching the stored end.
        if (event.UnlockTime > 0) SuperModeUnlockTime().setValue(event.UnlockTime);
        SetSuperMode(true);
    });
    StaticBus<Event_ZTL_Character_SuperMode_Expired>::Subscribe(this, [=, this](auto& event) {
        if (isMe(event)) SetSuperMode(false);
    });
    StaticBus<Event_ZTL_Rocket_VIPArea_Unlocked>::Subscribe(this, [this](auto&) { _isVIPArea |= IsPlayer(); });
    // A flight isn't broken off when the area expires; only who is on the ground is sent back.
    StaticBus<Event_ZTL_Rocket_VIPArea_Expired>::Subscribe(this, [this](auto&) {
        if (IsPlayer() && !IsTakenOff()) Respawn();
    });
}

// Super mode that still runs from the stored time is announced again, so that all who listen take
// it up, this character included.
void ZTL_Character::onFirstFrame() {
    if (IsPlayer() && !IsSuperModeExpired())
        StaticBus<Event_ZTL_Character_SuperMode>::Post({{this}, SuperModeUnlockTime().value()});
    AutoMode().eventValueChanged.add(this, [this](ZTL_Character_Auto_Mode mode) {
        // On the runway a change from one automatic mode to another lets him run on; in any other
        // state he has to be steered anew.
        if (mode == ZTL_Character_Auto_Mode::None || State() != State::Runway) SetAutoControl(false);
    });
}

void ZTL_Character::onFrame() {
    UpdateBoosts();
    // A bot that is off the ground and below the landing area has missed it and starts again. The
    // player isn't caught here.
    if (IsPlayer())
        ReadShortcuts();
    else if (const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart())
        if (!IsStableOnGround() && object().position().y < space->AreaLanding()->Position().y) Respawn();
    // Counts down the hold that OnFlyLanding has set. The test for more than 0 comes first, so one
    // landing brings one respawn.
    if (_landed > 0 && (_landed -= gameClock.deltaTime) <= 0) Respawn();
}

// ---- his body ----

Ref<KinematicMotor> ZTL_Character::Motor() const { return _controller->Motor(); }
Ref<ZTL_Character_LookUp_Rocket> ZTL_Character::LookUpRocket() const { return get<ZTL_Character_LookUp_Rocket>(); }
vec3 ZTL_Character::Center() const { return object().position() + object().up() * (Motor()->height() / 2); }
bool ZTL_Character::IsStableOnGround() const { return _controller->IsStableOnGround(); }
void ZTL_Character::SetPosition(vec3 position) { SetPositionAndRotation(position, Motor()->rotation()); }
void ZTL_Character::SetPositionAndRotation(vec3 position, quat rotation) {
    _controller->SetPositionAndRotation(position, rotation);
}
void ZTL_Character::Stop() { _controller->Stop(); }
void ZTL_Character::Unstop() { _controller->Unstop(); }

// ---- rockets ----

CValue<double>& ZTL_Character::Rocket() { return IsPlayer() ? Data_ZTL::Rocket() : _rocket; }
CValue<double>& ZTL_Character::BoostFactor() { return IsPlayer() ? ZTL_Static::BoostFactor : _boostFactor; }
double ZTL_Character::MaxLogicHeight() { return Rocket().value() * Factory_ZTL_Config::RocketMultiplier(); }

void ZTL_Character::AddRocket(const ZTL_Rocket& rocket) {
    double amount = BoostFactor().value() + rocket.Config()->Boost();
    // Doubled after the boost is added: a boost of 2 and a rocket of 3 make 10, not 8.
    if (IsPlayer() && Data_ZTL::IsDoubleRocketUnlocked()) amount *= 2;
    Rocket().setValue(Rocket().value() + amount);
    if (!IsPlayer()) return;
    Data_ZTL::PickupRocket(rocket);
    _pickUps.Add(*this, amount);
}

void ZTL_Character::RandomRocketFactor() {
    constexpr double multiplier = 1.525; // whatever a rocket is good for
    // Works back from a random height within the present space to the rockets for it: 3050 gives
    // 2000.
    Rocket().setValue(Factory_ZTL_Space::Current()->RandomHighWithin() / multiplier);
}

// ---- the flight ----

void ZTL_Character::TakeOff() {
    if (State() == State::TakeOff || !ZTL_Static::GetSpaceStart()) return;
    Restart();
    // Has to be read before the state changes to TakeOff, or nobody would ride up the ramp.
    const bool isOnRunway = State() == State::Runway;
    SwitchState(State::TakeOff);
    _controller->StartFlyUp();
    const float startY = Factory_ZTL_Space::GetWorldYOfSpace(*Factory_ZTL_Space::Current());
    const RocketTargetResult target = Factory_ZTL_Space::FindTargetLayer_ByRocketBoost(Rocket().value());
    _topHeight = target.RealWorldHeight - startY;
    TakeOffAsync(target, _controller->gravity().y, startY);
    const float aside = IsPlayer() ? 0 : 2.8f; // metres: the middle is the player's
    // With hardly any rockets TakeOffAsync has landed him at once, and there is no flight left to
    // put on a ramp.
    if (isOnRunway && _flight) RideUp(ZTL_Static::GetSpaceStart()->Airport()->Ramp(object().position(), aside));
    // Who rides the ramp lifts off later, when onStep sees him leave it; the others do so now.
    if (_flight && !IsOnRamp()) StaticBus<Event_ZTL_Character_LiftOff>::Post({{this}});
}

constexpr float ridesUp = 0.6f, breath = 0.3f; // seconds on the ramp, and still on its edge

void ZTL_Character::RideUp(vec3 ramp) {
    if (ramp == vec3(0)) return;
    _flight->ramp = ramp;
    // Negative time is time on the ramp: it starts at -0.9 s, and the path itself begins at 0.
    _flight->time = -ridesUp - breath;
    // The ramp already covers part of the way to the pad. With 40 m to go in 8 s and 4 m of ramp,
    // 5 m/s become 4.5, else he would come down 4 m too far. A climb needs no such change, as its
    // fall is aimed afresh.
    if (!_flight->climbs) _flight->aside -= ramp * vec3(1, 0, 1) / _flight->path.Duration();
}
// Goes from 0 at -0.9 s to 1 at -0.3 s and stays there for the breath on the edge. Halfway, at
// -0.6 s, it is already about 0.65, so he slows down towards the edge.
float ZTL_Character::Flight::Steepness() const { return 1 - std::pow(clamp01(-(time + breath) / ridesUp), 1.5f); }
// What the ramp has lifted him is made up soon after it: he flies as high as without one.
vec3 ZTL_Character::Flight::Way() const {
    constexpr float madeUp = 1.2f; // seconds
    const vec3 ahead = ramp * vec3(1, 0, 1), up = ramp * axisUp;
    // At time 0 this equals the end of the curve below, the full ramp ahead and up, so he leaves
    // the edge without a jump.
    if (time >= 0) return ahead + up * (1 - glm::smoothstep(0.f, madeUp, time)) + axisUp * path.HeightAt(time);
    // A quarter of an ellipse: he starts level along the ground and ends straight up.
    const float angle = Steepness() * pi / 2;
    return ahead * std::sin(angle) + up * (1 - std::cos(angle));
}
void ZTL_Character::TakeOffAsync(const RocketTargetResult& target, float gravityY, float startY) {
    // A target within this space needs one arc. For a higher one he climbs first, and the fall
    // gets its own path at the top.
    if (target.Config == Factory_ZTL_Space::Current()) return ParabolaFlyAsync(target, startY);
    _controller->DisableGravityAndForceUnground();
    Fly(FlightPath::Climb(Factory::TakeOffConfig(), startY, target, gravityY), ZTL_Character_TakeOff_Type::Default,
        true);
}
void ZTL_Character::ParabolaFlyAsync(const RocketTargetResult& target, float startY) {
    constexpr float least = 0.1f; // metres; else his rockets don't even lift him out of this space's floor
    const float height = target.RealWorldHeight - startY;
    // No flight exists here from which OnFlyLanding could take the place, so he is put there
    // first.
    if (height <= least) return SetPosition(LandingPlace(ZTL_Character_TakeOff_Type::Parabolic)), OnFlyLanding();
    _controller->DisableGravityAndForceUnground();
    Fly(FlightPath::Arc(Factory::TakeOffConfig(), height, *target.Config), ZTL_Character_TakeOff_Type::Parabolic,
        false);
}

void ZTL_Character::Fly(FlightPath path, ZTL_Character_TakeOff_Type type, bool climbs) {
    // The fall after a climb keeps the landing place of that climb. A new one would be drawn at
    // random for a bot and lose what he has swerved so far.
    Flight flight{std::move(path), _flight ? _flight->landing : LandingPlace(type), type, climbs};
    const vec3 way = (flight.landing - object().position()) * vec3(1, 0, 1);
    if (!climbs) flight.aside = way / flight.path.Duration();
    _flight = std::move(flight);
}

vec3 ZTL_Character::LandingPlace(ZTL_Character_TakeOff_Type type) const {
    const vec3 pad = ZTL_Static::GetSpaceStart()->AreaLanding()->Position();
    if (IsPlayer()) return pad;
    const vec3 within = gameRandom.inSphere() * vec3(1, 0, 1);
    // After an arc bots stand on a ring exactly 20 m from the middle, times the world's scale;
    // otherwise they are anywhere within it.
    const vec3 off = type == ZTL_Character_TakeOff_Type::Parabolic ? normalized(within) : within;
    return pad + off * botsLandWithin * Factory_ZTL_Config::WorldScale();
}

void ZTL_Character::onStep(float dt) {
    if (!_flight) return;
    Flight& flight = *_flight;
    // The way before and after the step gives the velocity, so he stays on the path however long a
    // step is.
    const vec3 before = flight.Way();
    const bool wasOnRamp = IsOnRamp();
    flight.time += dt;
    if (wasOnRamp && !IsOnRamp()) StaticBus<Event_ZTL_Character_LiftOff>::Post({{this}});
    constexpr float pace = 5; // metres a second
    const vec3 aside = IsPlayer() ? vec3(0) : outOfPlayersRoom(object().position(), true) * pace;
    // The landing place moves along with a bot that swerves, or he would be pulled back at the
    // end.
    flight.landing += aside * dt;
    Motor()->forceUnground();
    _controller->SetVelocity((flight.time < 0 ? vec3(0) : flight.aside + aside) + (flight.Way() - before) / dt);
    const float part = flight.time / flight.path.Duration();
    // Both calls can replace or end the flight that the reference above points to, so the step has
    // to stop here.
    if (part >= 1) return flight.climbs ? _controller->FallFromSky() : OnFlyLanding();
    if (flight.climbs) return;
    // This is for an arc, which has one path for both ways: in one of 10 s he looks down after 4.5
    // s and stretches his feet after 9.5 s. A fall after a climb comes here with its state already
    // set.
    if (State() == State::TakeOff && part >= arcFalls) _controller->FallFromSky();
    if (State() == State::FallFromSky && part >= preparesLanding) PrepareLanding();
}

void ZTL_Character::EventFallFromSky() {
    if (State() == State::FallFromSky) return;
    SwitchState(State::FallFromSky);
    PlayFalldownVisual();
    // Only a climb needs a new path for the way down; an arc just goes on along its own.
    if (_flight && _flight->climbs) FallAsync(object().position(), _flight->landing);
    if (State() != State::FallFromSky) return; // he is down already
    StaticBus<Event_ZTL_Character_StartFallFromSky>::Post({{this}});
}

FlightPath ZTL_Character::FallPath(vec3 start, vec3 target) {
    // Positions count from the floor of the present space, but paths from that of the first one,
    // so both ends are shifted alike.
    const float floor = Factory_ZTL_Space::GetWorldYOfSpace(*Factory_ZTL_Space::Current());
    return FlightPath::Fall(Factory::TakeOffConfig(), start.y + floor, target.y + floor);
}
void ZTL_Character::FallAsync(vec3 start, vec3 target) {
    if (start.y <= target.y) return OnFlyLanding();
    Fly(FallPath(start, target), ZTL_Character_TakeOff_Type::Default, false);
}

void ZTL_Character::PrepareLanding() {
    if (State() == State::PrepareLanding) return;
    SwitchState(State::PrepareLanding);
    StaticBus<Event_ZTL_Character_PrepareLanding>::Post({{this}});
}

void ZTL_Character::OnFlyLanding() {
    // The controller and onStep can both report the same landing; the second report is dropped.
    if (State() == State::FlyLanding) return;
    // The last step seldom ends exactly with the path, so he is set on the spot. This needs the
    // flight and must come before the reset.
    if (_flight) SetPosition(_flight->landing);
    _flight.reset();
    _controller->EnableGravity();
    // He stands still from here until OnRespawn lets him go.
    _controller->Stop();
    SwitchState(State::FlyLanding);
    _landed = Factory::LandingHoldDuration();
    StaticBus<Event_ZTL_Character_FlyLanding>::Post({{this}});
}

void ZTL_Character::Drop(bool isFalling) {
    // A fall is a flight of the default type that doesn't climb. So true ends only a fall, and
    // false only a climb or an arc; a call for the wrong one does nothing.
    if (!_flight || isFalling != (!_flight->climbs && _flight->type == ZTL_Character_TakeOff_Type::Default)) return;
    _flight.reset();
    _controller->EnableGravityWithResetVelocity();
}

float ZTL_Character::FallDuration() const { return _flight && !_flight->climbs ? _flight->path.Duration() : 0; }
float ZTL_Character::SecondsToTop() const {
    if (!_flight || State() != State::TakeOff) return 0;
    // For an arc the top is where he begins to look down: one of 10 s has 2.5 s left after 2 s. On
    // the ramp the negative time adds what is still to come before the path.
    return _flight->path.Duration() * (_flight->climbs ? 1 : arcFalls) - _flight->time;
}
float ZTL_Character::SecondsToLanding() const {
    return _flight && State() != State::TakeOff ? _flight->path.Duration() - _flight->time : 0;
}
float ZTL_Character::SpeedY() const { return Motor()->baseVelocity.y; }

// Only posts the news; OnRespawn does the work when it comes back, and others such as the flight
// meter start anew with it.
void ZTL_Character::Respawn() { StaticBus<Event_ZTL_Character_Respawn>::Post({{this}}); }
void ZTL_Character::OnRespawn() {
    _flight.reset();
    _controller->EnableGravity();
    Stop();
    // Ends a hold that is still running, which would otherwise respawn him a second time.
    _landed = 0;
    // Must come before UpdateMoveSpeed, which doesn't return to the walking speed while the state
    // is Runway.
    SwitchState(State::Default);
    SetAutoControl(false);
    if (const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart())
        SetPositionAndRotation(space->AreaRocket()->GetRandom(), space->AreaRocket()->object().rotation());
    UpdateMoveSpeed();
    Unstop();
}

// ---- by himself ----

CValue<ZTL_Character_Auto_Mode>& ZTL_Character::AutoMode() { return IsPlayer() ? Data_ZTL::AutoMode() : _autoMode; }
void ZTL_Character::SwitchAutoMode(ZTL_Character_Auto_Mode mode) {
    AutoMode().setValue(mode);
    if (mode == ZTL_Character_Auto_Mode::None) SetAutoControl(false);
}
void ZTL_Character::SetAutoControl(bool isAuto) {
    _isAutoControl = isAuto;
    // Without this the last direction would remain and be there when he is next steered
    // automatically.
    if (!isAuto) _autoControlMoveInput = vec3(0);
}

// ---- speed, and what runs out ----

void ZTL_Character::UpdateMoveSpeed() {
    if (State() != State::Runway)
        _speed = _isSuperMode ? Factory::SuperModeSpeed() : Factory::StableMoveSpeed();
    else if (_isSuperMode)
        _speed = std::max(_speed, Factory::SuperModeSpeed());
    TransitionToSpeed(_speed, 0);
}
void ZTL_Character::TransitionToSpeed(float metresPerSecond, float seconds) {
    // An older tween would go on writing to the same maximum. The new one starts from the speed
    // reached so far, so a change halfway doesn't jump.
    _speedTween.kill();
    if (seconds <= 0) return _controller->SetStableMoveSpeedMax(metresPerSecond);
    _speedTween = tween(numberTo(this, _controller->StableMoveSpeedMax(), metresPerSecond, seconds,
                                 [this](float speed) { _controller->SetStableMoveSpeedMax(speed); }));
}

CValue<int64_t>& ZTL_Character::SuperModeUnlockTime() {
    return IsPlayer() ? Data_ZTL::SuperModeUnlockTime() : _superModeUnlockTime;
}
CValue<int64_t>& ZTL_Character::VIPAreaUnlockTime() {
    return IsPlayer() ? Data_ZTL::RocketVIPUnlockTime() : _VIPAreaUnlockTime;
}
bool ZTL_Character::IsSuperModeExpired() { return UtilsTime::IsExpired(SuperModeUnlockTime().value()); }
bool ZTL_Character::IsVIPAreaExpired() { return UtilsTime::IsExpired(VIPAreaUnlockTime().value()); }

void ZTL_Character::CreateSuperMode() {
    const int seconds = RemoteConfig::CONFIG().ZTLRemoteConfig.superModeTimeExpireInSeconds;
    // Carries the moment at which it ends; the handler in ListenToNews stores that and switches
    // the mode on.
    StaticBus<Event_ZTL_Character_SuperMode>::Post({{this}, UtilsTime::CreateExpireAfterSeconds(seconds)});
}
void ZTL_Character::SetSuperMode(bool isSuper) {
    _isSuperMode = isSuper;
    UpdateMoveSpeed();
    if (_extendCollider) _extendCollider->setEnabled(isSuper);
}

void ZTL_Character::UpdateBoosts() {
    // The handler clears _isSuperMode, which keeps this from being posted again in the next frame.
    if (_isSuperMode && IsSuperModeExpired()) StaticBus<Event_ZTL_Character_SuperMode_Expired>::Post({{this}});
    // Old and new value are compared so that the end is noticed in one frame only, when the area
    // was open before and has now expired.
    const bool wasVIPArea = std::exchange(_isVIPArea, !IsVIPAreaExpired());
    if (!wasVIPArea || _isVIPArea) return;
    StaticBus<Event_ZTL_Rocket_VIPArea_Expired>::Post({{this}});
    // Collecting rockets automatically ends together with the area; other modes go on.
    if (AutoMode().value() == ZTL_Character_Auto_Mode::Rocket) SwitchAutoMode(ZTL_Character_Auto_Mode::None);
}

void ZTL_Character::ReadShortcuts() {
    if (!services().debugPanel.allowed) return;
    // Goes over the bus like a real take-off, so that everyone who listens, such as the flight
    // meter, takes part.
    if (Input::wentDown(Key::F)) StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Post({{this}});
    if (Input::wentDown(Key::Z)) Data_ZTL::SuperModeProgress().setValue(99.99f);
    for (auto [key, rockets] : {std::pair(Key::H, 500.0), std::pair(Key::Digit5, 100e6), std::pair(Key::Digit6, 1e9),
                                std::pair(Key::K, 100e3)})
        if (Input::wentDown(key)) Rocket().setValue(Rocket().value() + rockets);
}
