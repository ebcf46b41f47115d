/*
 * Turns a repeating timer into either a plain interstitial or an offer of a random pet, as the
 * remote config decides. An offer is a coroutine: it first waits until the player is calm on the
 * lawn, then tests again whether it still fits, and only then opens the popup. Accepting leads to
 * a rewarded video and the pet, refusing to an interstitial.
 */
#include "game/dig/place/TaskShowPopup.h"

#include "engine/scene/World.h"
#include "game/dig/eggs/DigEggScreens.h"
#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/pets/DigMode_UI_Confirm_Pet.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigCooldownSystem.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/questions/Calm.h"
#include "game/sdk/remote/RemoteConfig.h"

using namespace DiggerMode::Pet;

DESCRIBE(TaskShowPopup) {}

void TaskShowPopup::onFirstFrame() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    IsShowPopup = config.isShowPopupPet;
    repeatTimeInSeconds = float(config.timeShowPopupPet);
    // An interval of zero or less switches off both the offers and the plain ads.
    if (repeatTimeInSeconds > 0) callEvery(repeatTimeInSeconds, &TaskShowPopup::Tick);
}

static void watchFor(Ref<PetKind> pet) {
    auto receive = [pet] {
        // The event goes out only if the pet was really received.
        if (pet->Receive()) StaticBus<EventShowPet>::Post({pet});
    };
    AdsHelper::WatchFor(receive, AdsPlacement::DigMode_UI_Popup_ConfirmPet_Confirm);
}

// Who rests between two strokes, or stands in his hole, is about to go on.
static Task<> calmOnLawn() {
    using namespace DiggerMode::Character::Movement;
    constexpr float calm = 1, deep = 1; // seconds; metres
    const auto isBusy = [rest = World::findByTag<DigCooldownSystem>("Player"),
                         depth = World::findByTag<DepthTracker>("Player")] {
        return (rest && rest->IsDigging()) || (depth && depth->CurrentDepth() > deep);
    };
    // He may start to dig during the calm second, so being busy is tested again after it, and the
    // wait begins anew. A missing component counts as not busy.
    do {
        while (isBusy()) co_await nextFrame();
        co_await Calm::lasting(calm, "pet offer");
    } while (isBusy());
}

Task<> TaskShowPopup::OfferPet() {
    co_await calmOnLawn();
    // The tick asked this too, but the wait before may have been long.
    if (!AdsHelper::IsInterstitialOKToShow()) co_return; // he has seen one meanwhile
    // Nobody is disturbed at a pet or at an egg, or watches for a pet that he has no room for.
    const bool isHatching = DigMode_Gacha_Static::Instance().IsInProgress.value();
    if (DigMode_Static::PopupConfirmPet || DigMode_Static::GachaPopup() || isHatching || !PetData::HasRoom()) co_return;
    _petConfig = GetRandomPet();
    if (!_petConfig) co_return;
    DigMode_UI_Confirm_Pet::Create(
        {{.Title = "Get Free Pet",
          .Description = "Get Free Pet",
          .OnConfirm = [pet = _petConfig] { watchFor(pet); },
          .OnRefuse = [] { AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_ConfirmPet_Refuse); },
          .IsAds = true},
         _petConfig,
         true});
}

void TaskShowPopup::Tick() {
    if (!AdsHelper::IsInterstitialOKToShow()) return;
    if (!IsShowPopup) return AdsHelper::ShowInterstitial(AdsPlacement::DigMode_Gameplay_BreakTime);
    // Ticks go on while an offer waits; without this test, several would open at the first calm
    // moment.
    if (!_offer.running()) _offer = OfferPet().handle();
}
