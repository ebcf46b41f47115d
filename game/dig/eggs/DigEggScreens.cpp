/*
 * Presents pets that were found, and tidies up after the popup with the eggs. EventShowPet starts
 * ShowInTurn, which waits for the pet's delay and for other celebrations; PlayHatchingAnimation
 * then gives a first of its kind the whole screen and sends any other to _again. While somebody
 * new is awaited or shown, onFrame holds back notifications or digging, by way of _awaitedAt and
 * _isSeen.
 */
#include "game/dig/eggs/DigEggScreens.h"

#include "engine/base/Clock.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/DigMode_PetContainer.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Pet {

ALIASES(DigMode_Gacha_Item, DigMode_Gacha_Toggle_Fast, DigMode_Gacha_Info, DigMode_Gacha_Camera)
DESCRIBE(UI_PetGachaPopup) {}
DESCRIBE(DigMode_Gacha_Manager) {}
DESCRIBE(DigMode_EggHatchingVisual) {
    NEEDED(_again, _album)
    d.also("petRevealDelay", "revealDelay");
    d.also("onHatchingAnimationComplete", "onShowAnimationComplete");
}

// To where there is room: between the egg, its price and the cups behind it nobody would see who has come along.
static void hopAway() {
    const auto player = DigMode_Static::TessarPlayer;
    const auto legs = player ? player->get<Character::Movement::DiggerCharacterMotor>() : nullptr;
    const auto home = player ? player->get<Character::Management::ReturnToSurfaceController>() : nullptr;
    if (!legs || !home || !legs->IsGrounded()) return;
    constexpr float far = 2.2f; // metres
    // The height is taken out before the direction is measured: with the surface point 3 and 4
    // metres away along the ground, the way is 0.6 and 0.8, and the hop goes 1.32 and 1.76 metres.
    const vec3 here = player->object().position(), way = (home->SurfacePoint() - here) * vec3(1, 0, 1);
    const Character::Movement::Leap hop{
        .from = here, .to = here + normalized(way) * far, .rise = 0.7f, .seconds = 0.45f};
    if (hop.IsFree(player->object())) legs->Begin(hop);
}

void UI_PetGachaPopup::OnClosed() {
    // The hop follows only when something has hatched; the break for the ad is asked for in either
    // case.
    HatchPopup::OnClosed();
    if (HasHatched()) hopAway();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_PetGacha_Close);
}

// Nobody digs behind the back of somebody new, not by itself either.
static void letDig(bool allowed) {
    const auto gate = World::findByTag<Character::Movement::DigControllerCooldownIntegration>("Player");
    if (gate) gate->SetCanDig(allowed);
}

void DigMode_EggHatchingVisual::onCreate() {
    // ShowInTurn takes the event by value, as it goes on over many frames after this handler has
    // returned.
    StaticBus<EventShowPet>::Subscribe(this, [this](auto& event) { ShowInTurn(event).forget(); });
    _again->onShowAnimationComplete.add(this, [this] { onShowAnimationComplete(); });
}

void DigMode_EggHatchingVisual::onFrame() {
    if (IsOn()) UINotificationText::Postpone();
    constexpr double moment = 0.1; // seconds
    // ShowInTurn renews _awaitedAt in each frame of its wait. The tenth of a second bridges the
    // gap until the screen is on, so digging isn't allowed for a moment in between.
    const bool isSeen = IsOn() || gameClock.time < _awaitedAt + moment;
    if (std::exchange(_isSeen, isSeen) != isSeen) letDig(!isSeen);
}

// The pet was received before its event was posted, so the first of a kind already counts as 1.
bool DigMode_EggHatchingVisual::IsNew(const PetKind& kind) { return PetData::Current().CountOf(kind.ID) <= 1; }

// Whatever else is celebrated comes first. Until then it doesn't stand beside him.
Task<> DigMode_EggHatchingVisual::ShowInTurn(EventShowPet pet) {
    const auto player = DigMode_Static::TessarPlayer;
    const auto company = player ? player->object().getBelow<DigMode_PetContainer>() : nullptr;
    const double comes = gameClock.time + double(pet.Delay);
    // The body runs before the test, so even a pet without delay waits one frame.
    do {
        if (IsNew(*pet.Config)) _awaitedAt = gameClock.time;
        if (company) company->KeepAway(*pet.Config);
        co_await nextFrame();
    } while (gameClock.time < comes || Moment::holdsEye());
    PlayHatchingAnimation(pet.Config);
}

void DigMode_EggHatchingVisual::PlayHatchingAnimation(const Ref<PetKind>& config) {
    if (!IsNew(*config)) return _again->Meet(config, _revealDelay);
    _album->Show(*config);
    Show(*config);
}

} // namespace DiggerMode::Pet
