/*
 * Measures the player's height after each frame of a flight and turns it into a running maximum, a
 * stored record and events for new layers and spaces. Take-off fixes the height to beat, the
 * frames raise the maximum, and the first frame without a gain stores it. Landing stores it once
 * more, and a respawn clears what belongs to one flight. The maximum is shared through ZTL_Static,
 * where Owed also finds what the flight is worth so far.
 */
#include "game/rocket/flight/FlightMeter.h"

#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(FlightMeter) {}

void FlightMeter::onCreate() {
    _character = get<ZTL_Character>();
    ZTL_Static::MaxLogicHeightReached.setValue(0);
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        if (!event.IsPlayer()) return;
        _space = _layersPassed = 0;
        _isRecord = false;
        ZTL_Static::MaxLogicHeightReached.setValue(0);
    });
    // The best height is copied at take-off because KeepRecord may raise the stored one before the
    // flight is over.
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) _toBeat = Data_ZTL::BestHight().value();
    });
    for (const char* impact : {"new_height", "new_sky"}) Impact::expect(impact);
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](Event_ZTL_Character_FlyLanding& event) {
        if (event.IsPlayer()) Remember();
    });
}

// Soles may stand a hair below the ground; for the column that would be the highest space.
float FlightMeter::WorldY() const {
    // His position counts from the floor of the present space, so that floor's own height is
    // added: 40 m up in a space that begins at 1000 m gives 1040.
    return std::max(object().position().y, 0.f) + Factory_ZTL_Space::GetWorldYOfSpace(*Factory_ZTL_Space::Current());
}
FlightMeter::Place FlightMeter::Where() const {
    const float worldY = WorldY();
    const Ref<ZTL_SpaceConfig> space = Factory_ZTL_Space::GetSpaceByWorldY(worldY);
    return {space, worldY - Factory_ZTL_Space::GetWorldYOfSpace(*space)};
}

void FlightMeter::onAfterFrame() {
    PaysLater::onAfterFrame();
    const auto [space, above] = Where();
    if (!_character->IsTakenOff()) return;
    // What everybody rises anyway doesn't count.
    const double height = space->GetLogicHeightFromWorldY(
        space == Factory_ZTL_Space::Current() ? std::max(0.f, above - Factory_ZTL_Config::MinFlyHeight()) : above);
    // Both must run before the return below, and TellLayers also has to see the frames in which he
    // enters a higher space.
    TellLayers(*space, height);
    TellRecord(height);
    if (height <= ZTL_Static::MaxLogicHeightReached.value()) return KeepRecord();
    ZTL_Static::MaxLogicHeightReached.setValue(height);
}
void FlightMeter::KeepRecord() {
    // Taking the larger value keeps a low flight from lowering the record, and makes repeated
    // calls harmless.
    Data_ZTL::BestHight().setValue(std::max(Data_ZTL::BestHight().value(), ZTL_Static::MaxLogicHeightReached.value()));
}
void FlightMeter::Remember() {
    PaysLater::Remember();
    KeepRecord();
}

double FlightMeter::Owed() const {
    // The character changes to FlyLanding before it posts its landing, so whoever hears of that
    // already gets 0 here.
    const bool isUp = _character->IsTakenOff() && _character->State() != ZTL_Character_State::FlyLanding;
    return isUp ? ZTL_Static::MaxLogicHeightReached.value() : 0;
}

// Where he has never been: often just where he hardly rises any more.
void FlightMeter::TellRecord(double height) {
    // Without an earlier height there is nothing to beat, so a first flight isn't cheered as a
    // record.
    if (_isRecord || _toBeat <= 0 || height <= _toBeat) return;
    _isRecord = true;
    Cheer("new_height", height);
}
float FlightMeter::HowGreat(double number) {
    constexpr double million = 6; // noughts
    // Grows with the number of digits and stops at 2: 0 gives 1, 999 gives 1.5, and a million or
    // more gives 2.
    return 1 + clamp01(float(std::log10(1 + number) / million));
}
void FlightMeter::Cheer(const char* impact, double height) const {
    const float great = HowGreat(height);
    Impact::play(impact, _character->Center(), {.figure = &object(), .rides = true, .strength = great, .size = great});
}

void FlightMeter::TellLayers(const ZTL_SpaceConfig& space, double height) {
    // _space is 0 until the first call of a flight, so the space where he starts isn't announced
    // as entered. As only the maximum is kept, falling back announces nothing either.
    const int before = std::exchange(_space, std::max(_space, space.ID()));
    if (before && _space > before) StaticBus<Event_ZTL_Space_Entered>::Post({&space.Infos().front()});
    const int layer = space.LayerAt(height);
    constexpr float lasts = 1.6f; // seconds; two at once would hide him
    // Tested before the loop, which marks the layers as passed. A cheer that comes too soon is
    // dropped, not made up later.
    if (layer > 0 && _layersPassed <= layer && gameClock.time > _cheersAgain) {
        _cheersAgain = gameClock.time + lasts;
        Cheer("new_sky", height);
    }
    // A fast flight can skip layers within one frame: with _layersPassed at 2 and layer 4, it
    // posts 2, 3 and 4 and ends at 5.
    for (; _layersPassed <= layer; _layersPassed++)
        StaticBus<Event_ZTL_Space_Layer_Passed>::Post({&space.Infos()[_layersPassed]});
}
