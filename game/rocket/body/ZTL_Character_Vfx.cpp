/*
 * Surrounds a flyer with wind, trails, flocks, dust and the glow of super mode. Wind is chosen
 * anew in each frame from the character's state, so a flight that breaks off leaves none behind;
 * super mode is switched by events and then shifts its hue frame by frame. Events on the bus
 * concern any flyer, so the handlers compare the character before they act. Trails, the music's
 * pace and the turbo moment are the player's alone.
 */
#include "game/rocket/body/ZTL_Character_Vfx.h"

#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/SceneLook.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/rocket/body/ZTL_CharacterAnimator.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_Character_Vfx) {
    NEEDED(_figure, _upRush, _downRush, _falldown, _vfxSuperMode)
    FIELDS(_windTrails, _windTrailPrototype, _aloft, _flocks)
    OPERATIONS(SetWindEnabled, SetSuperMode)
}

void ZTL_Character_Vfx::onCreate() {
    if (_windTrailPrototype)
        for (Ref<Trail>& trail : _windTrails)
            trail = World::instantiate(_windTrailPrototype, &trail->object())->get<Trail>();
    for (const char* impact : {"jump", "land", "launch", "land_cloud", "land_hard"}) Impact::expect(impact);
    get<ZTL_CharacterKC>()->OnJump.add(this, [this] { Hit("jump"); });
    get<ZTL_CharacterKC>()->OnStepDown.add(this, [this] { Hit("land"); });
    StaticBus<Event_ZTL_Character_LiftOff>::Subscribe(this, [this](Event_ZTL_Character_LiftOff& event) {
        if (event.Character == Character()) Hit("launch");
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](Event_ZTL_Character_FlyLanding& event) {
        if (event.Character != Character()) return;
        ClearWind();
        if (!Character()->IsPlayer()) return Hit("land_hard", Factory_ZTL_Character::SfxLanding());
        // The player's cloud grows with the height he reached; others land with the default size.
        Hit("land_cloud", Factory_ZTL_Character::SfxLanding(),
            FlightMeter::HowGreat(ZTL_Static::MaxLogicHeightReached.value()));
    });
    auto isMe = [this](auto& event) { return ZTL_CharacterExtensions::Is(*Character(), event.Character); };
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [=, this](auto& event) {
        if (isMe(event)) ClearWind(); // he didn't walk there
    });
    StaticBus<Event_ZTL_Character_SuperMode>::Subscribe(this, [=, this](auto& event) {
        if (isMe(event)) SetSuperMode(true);
    });
    StaticBus<Event_ZTL_Character_SuperMode_Expired>::Subscribe(this, [=, this](auto& event) {
        if (isMe(event)) SetSuperMode(false);
    });
}

// The music of other places keeps its pace.
void ZTL_Character_Vfx::onDestroy() {
    // If he is destroyed during super mode, its end can't reach him any more, and the music would
    // stay at 1.5.
    if (_isSuperMode && Character()->IsPlayer()) BGMHelper::SetPitch(1);
}

void ZTL_Character_Vfx::onFrame() {
    ShowWind();
    if (_isSuperMode) ShowHue();
}

void ZTL_Character_Vfx::ShowWind() {
    constexpr float hangs = 0.8f;   // seconds at the top
    constexpr float tumbles = 0.5f; // seconds after that: his hands and feet would tangle their trails
    const bool rises = Character()->SecondsToTop() > hangs, falls = Character()->SecondsToLanding() > 0;
    // Both clocks count seconds in a row and fall back to 0 as soon as he no longer climbs or
    // falls.
    _rising = Character()->SecondsToTop() > 0 ? _rising + gameClock.deltaTime : 0;
    _falling = falls ? _falling + gameClock.deltaTime : 0;
    const bool isTumbling = falls && _falling < tumbles;
    const bool isOnRunway = Character()->State() == ZTL_Character_State::Runway;
    _upRush->setActive(rises);
    _downRush->setActive(falls);
    _falldown->setActive(falls && Character()->IsPlayer()); // others' would stand before him
    if (_aloft) _aloft->setActive(Character()->IsTakenOff());
    if (!_flocks.empty()) ShowFlocks();
    const bool isFast = _isSuperMode || isOnRunway || rises || falls || Character()->CollectsMany();
    // The trails pause for the first half second of a fall, even in super mode.
    SetWindEnabled(Character()->IsPlayer() && !isTumbling && isFast);
}
void ZTL_Character_Vfx::ShowFlocks() {
    constexpr float thick = 0.3f;
    constexpr float alone = 2;             // seconds from the ramp on
    constexpr float slows = 3, top = 1.3f; // seconds before it; then his friend comes
    const float toTop = Character()->SecondsToTop();
    // A climb of ten seconds meets the flock from 7 to 8.7 seconds. One of 3.3 seconds or less has
    // no such stretch, as both limits can't hold at once.
    const bool isLongClimb = _rising > alone && toTop < slows && toTop > top;
    const bool isMet = isLongClimb || SceneLook::now().milk > thick;
    // The rest runs when a meeting starts or ends, so the kind that was picked stays for the whole
    // meeting.
    if (std::exchange(_isMet, isMet) == isMet) return;
    for (const Ref<SceneObject>& flock : _flocks) {
        flock->setActive(isMet);
        // One kind is shown for each meeting: with three children they go 0, 1, 2, 0. A flock
        // without children skips the loop, so there is no division by zero.
        for (size_t kind = 0; kind < flock->childCount(); kind++)
            flock->child(kind)->setActive(kind == _flocksMet % flock->childCount());
    }
    if (isMet) _flocksMet++;
}
void ZTL_Character_Vfx::ClearWind() {
    for (const Ref<Trail>& trail : _windTrails) trail->clear();
}
void ZTL_Character_Vfx::SetWindEnabled(bool isOn) {
    for (const Ref<Trail>& trail : _windTrails) trail->setOn(isOn);
}

void ZTL_Character_Vfx::SetSuperMode(bool isOn) {
    // True just for the step from off to on, so a repeated event during super mode doesn't
    // celebrate again.
    const bool begins = !std::exchange(_isSuperMode, isOn) && isOn;
    if (begins && Character()->IsPlayer()) Celebrate().forget();
    _hue = Factory_ZTL_Character::MaterialSuperMode().hue;
    _vfxSuperMode->setActive(isOn);
    if (Character()->IsPlayer()) BGMHelper::SetPitch(isOn ? 1.5f : 1);
    Character()->Animator()->SetMoveMotionFactor(isOn ? 1.5f : 1);
    // Needed when it ends, too: onFrame stops calling it then, and this last call takes the light
    // off the skin.
    ShowHue();
}
// Not over a window that he reads while he collects by himself, nor over the pet that he gets there. Where a window
// opened over it, as he ran to an egg, he sees it afterwards.
Task<> ZTL_Character_Vfx::Celebrate() {
    constexpr float comes = 0.5f, seen = 1; // seconds from the window to the pet, and until he has read it
    do {
        co_await PopupManager::NoneOpen();
        co_await seconds(comes);
        co_await until([this] { return get<ZTL_Player>()->GUI()->object().active(); });
        // Super mode may have run out during the waits above; then there is nothing left to
        // celebrate.
        if (!_isSuperMode) co_return;
        // In this loop continue jumps to the condition at the end, which holds while a window is
        // open, so the wait begins again.
        if (PopupManager::Count()) continue; // opened meanwhile
        Moment::play("turbo");
        co_await seconds(seen);
    } while (PopupManager::Count());
}
// In each frame: another skin may have come.
void ZTL_Character_Vfx::ShowHue() {
    const SkinShine& shine = Factory_ZTL_Character::MaterialSuperMode();
    const Ref<ModelRenderer> skin = _figure->getBelow<ModelRenderer>();
    if (!skin) return;
    // The hue wraps round the colour circle: 350 plus 20 becomes 10. Other flyers keep the hue
    // that their skin started with.
    if (Character()->IsPlayer()) _hue = wrap(_hue + shine.hueShift * gameClock.deltaTime, 360);
    skin->setLight(rainbow(_hue, 0.85f).withAlpha(_isSuperMode ? shine.light : 0));
}

void ZTL_Character_Vfx::Hit(const std::string& impact, const Ref<AudioConfig>& sound, float size) const {
    constexpr float paving = 0.12f; // metres: it must not hide what lies on the ground
    Impact::play(impact, object().position() + axisUp * paving,
                 {.tint = SceneLook::now().cloudTop, // each space has dust of its own
                  .figure = _figure,
                  .strength = 0.8f * size,
                  .size = size,
                  .loudness = sound ? 1.f : 0.f,
                  .sound = sound});
}
