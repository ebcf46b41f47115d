/*
 * Keeps a range detector in tune with its character: on only while his auto mode is Rocket, and
 * wider during super mode. Rockets that come into range are announced by EventNewRocket, and
 * FindFirst picks one from those the detector holds.
 */
#include "game/rocket/flight/ZTL_Character_LookUp_Rocket.h"

#include "game/rocket/flight/ZTL_Rocket.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"

DESCRIBE(ZTL_Character_LookUp_Rocket) {
    NEEDED(_rangeDetector)
    OPERATIONS(SetEnabled)
}

void ZTL_Character_LookUp_Rocket::onFirstFrame() {
    _baseRange = _rangeDetector->radius();
    _rangeDetector->onDetected.add(this, [this](Ref<Collider> other) {
        if (const Ref<ZTL_Rocket> rocket = other->object().getAbove<ZTL_Rocket>()) EventNewRocket(rocket);
    });
    auto follow = [this](ZTL_Character_Auto_Mode mode) { SetEnabled(mode == ZTL_Character_Auto_Mode::Rocket); };
    Character()->AutoMode().eventValueChanged.add(this, follow);
    // The event tells only of later changes, so the present mode is applied by hand.
    follow(Character()->AutoMode().value());
    UpdateRange();
    StaticBus<Event_ZTL_Character_SuperMode>::Subscribe(this, [this](auto&) { UpdateRange(); });
    StaticBus<Event_ZTL_Character_SuperMode_Expired>::Subscribe(this, [this](auto&) { UpdateRange(); });
}
void ZTL_Character_LookUp_Rocket::UpdateRange() {
    const float further = Character()->IsSuperModeExpired() ? 1 : Factory_ZTL_Character::SuperModeRadiusPercent();
    // Always reckoned from the first radius, so repeated news can't add up: 4 metres at a factor
    // of 2 stay 8.
    _rangeDetector->setRadius(_baseRange * further);
}
// Leaves a detector that is off as it is, since switching it on would override the auto mode.
void ZTL_Character_LookUp_Rocket::Release() {
    if (!_rangeDetector->enabled()) return;
    SetEnabled(false);
    SetEnabled(true);
}

Ref<ZTL_Rocket> ZTL_Character_LookUp_Rocket::FindFirst(bool isVIP) const {
    // Colliders may be null, and rockets already taken may still be listed; both are passed over.
    for (const Ref<Collider>& collider : _rangeDetector->colliders()) {
        const Ref<ZTL_Rocket> rocket = collider ? collider->object().getAbove<ZTL_Rocket>() : nullptr;
        if (rocket && !rocket->IsTaken() && rocket->IsVIP() == isVIP) return rocket;
    }
    return nullptr;
}
