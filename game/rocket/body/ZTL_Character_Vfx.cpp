#include "game/rocket/body/ZTL_Character_Vfx.h"

#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/core/impact/Impact.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

DESCRIBE(ZTL_Character_Vfx) {
    NEEDED(_figure, _upRush, _downRush, _falldown, _vfxSuperMode)
    FIELDS(_windTrails, _aloft)
}

void ZTL_Character_Vfx::onCreate() {
    for (const char* impact : {"jump", "land", "launch", "land_sky", "land_hard"}) Impact::expect(impact);
    _character = get<ZTL_Character>();
    get<ZTL_CharacterKC>()->OnJump.add(this, [this] { Hit("jump"); });
    get<ZTL_CharacterKC>()->OnLanded.add(this, [this] { Hit("land"); });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.Character == _character) Hit("launch");
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [this](Event_ZTL_Character_FlyLanding& event) {
        if (event.Character == _character) Hit(_character->IsPlayer() ? "land_sky" : "land_hard");
    });
}

// The music of other places keeps its pace.
void ZTL_Character_Vfx::onDestroy() {
    if (_isSuperMode && _character->IsPlayer()) BGMHelper::SetPitch(1);
}

void ZTL_Character_Vfx::onFrame() {
    ShowWind();
    if (_isSuperMode || _character->IsSuperMode()) ShowSuperMode();
}

void ZTL_Character_Vfx::ShowWind() {
    constexpr float fast = 25; // metres a second
    const float speed = _character->IsTakenOff() ? _character->SpeedY() : 0;
    _upRush->setActive(speed > fast);
    _downRush->setActive(speed < -fast);
    _falldown->setActive(_character->SecondsToLanding() > 0);
    if (_aloft) _aloft->setActive(_character->IsTakenOff());
    const bool draws = _character->IsFlightInProgress() || _character->IsSuperMode();
    for (const Ref<Trail>& trail : _windTrails) trail->setOn(_character->IsPlayer() && draws);
}

void ZTL_Character_Vfx::ShowSuperMode() {
    constexpr float turn = 240; // degrees of hue a second
    const bool isSuper = _character->IsSuperMode();
    if (std::exchange(_isSuperMode, isSuper) != isSuper) {
        _vfxSuperMode->setActive(isSuper);
        if (_character->IsPlayer()) BGMHelper::SetPitch(isSuper ? 1.5f : 1);
    }
    Ref<ModelRenderer> skin = _figure->getBelow<ModelRenderer>(); // another one may have come
    if (!skin) return;
    if (_character->IsPlayer()) _hue = wrap(_hue + turn * gameClock.deltaTime, 360);
    skin->setHue(isSuper ? _hue : 0);
    skin->setGlow(isSuper ? 0.25f : 0);
}

void ZTL_Character_Vfx::Hit(const std::string& impact) const {
    constexpr float paving = 0.12f; // metres: it must not hide what lies on the ground
    Impact::play(impact, object().position() + axisUp * paving,
                 {.tint = Color::hex(0xD8B08C), .figure = _figure, .strength = 0.8f});
}
