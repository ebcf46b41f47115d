/*
 * Pays the player for each landing by the greatest height of that flight, and cheers him when it
 * beats what he had before. At take-off the saved best is copied to _bestHeight, and on landing
 * the reached height goes to _landingCoins; what is celebrated follows from comparing these two.
 * After that a landing goes one of two ways: an offer to double its coins, which waits until he
 * rests, or a question for a rating once he is back on the field.
 */
#include "game/rocket/place/ZTL_GameManager.h"

#include <ranges>

#include "engine/base/Clock.h"
#include "engine/physics/KinematicMotor.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/questions/Rating.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/eggs/RocketPetStands.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/hud/RocketOffers.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/place/SummitFriends.h"
#include "game/rocket/rewards/Rewards.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

using Game::Data_ZTL;

void ZTL_Static::LoadBoostFactor() { BoostFactor.setValue(Game::Data_ZTL_Pet::instance().GetBoostFactor()); }
void ZTL_Static::ReceivePet(const Ref<ZTL_PetConfig>& config) {
    Game::Data_ZTL_Inventory::instance().TryAddNewPet(*config);
    Game::Data_ZTL_Pet::instance().EquipBest();
    Game::Data_ZTL_Inventory::instance().Sort();
}

DESCRIBE(ZTL_GameManager) { NEEDED(_viewGameplay) }

void ZTL_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(MinigameType::Olvestra);
    ZTL_Static::LoadBoostFactor();
    ZTL_Static::TimeStartEnter = float(gameClock.time);
    LogHelper::EnterMinigame(MinigameType::Olvestra);
    // Kept from before the flight, because the landing has to be measured against the old best and
    // not against one that this flight has set itself.
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) _bestHeight = Data_ZTL::BestHight().value();
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, &ZTL_GameManager::OnLanding);
    // The exchange clears the flag as it reads it, so one landing leads to one question at most,
    // however often he respawns.
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        if (event.IsPlayer() && std::exchange(_asksForRating, false)) RatingHelper::Show();
    });
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this](auto&) { Greet(); });
}
void ZTL_GameManager::onAfterFrame() {
    Game::Data_ZTL_LuckyWheel::Tend();
    Data_ZTL::LimitBoosts();
}
void ZTL_GameManager::onDestroy() {
    ZTL_Static::Release();
    BGMHelper::Stop();
    LogHelper::ExitMinigame(MinigameType::Olvestra);
}

static void pay(double coins) {
    Game::DataCurrency::earn(MinigameType::Olvestra, CurrencyType::Coin, coins);
    flyToWallet(CurrencyType::Coin, coins);
}
// The last match wins without a comparison of heights, so the result is the highest layer only
// while spaces and their layers are listed from low to high. With a best of 500, a landing at 2000
// and layers at 400, 1000, 1800 and 3000, it is the one at 1800.
const ZTL_SpaceLayer* ZTL_GameManager::NewLayer() const {
    const ZTL_SpaceLayer* highest = nullptr;
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces())
        for (const ZTL_SpaceLayer& layer : space->Infos())
            if (layer.LogicHeight() > _bestHeight && layer.LogicHeight() <= _landingCoins) highest = &layer;
    return highest;
}

// He brings something along from up there: of a new space what it looks like.
void ZTL_GameManager::CelebrateHeight() const {
    const std::string height = UtilsNumber::FormatWithSeparator(_landingCoins); // as he read it up there
    // Goes from the last space down and returns at the first match, so a flight past two new
    // floors cheers the later space alone.
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces() | std::views::reverse)
        if (space->MinLogicHeight() > _bestHeight && space->MinLogicHeight() <= _landingCoins)
            return Moment::play("space_reached",
                                {.words = space->SpaceName() + "!", .thing = Moment::thingOn(space->Thumbnail)});
    // To equal the old best is no record: 300 after 300 stays quiet, and so does a flight that
    // ends below 1.
    if (_landingCoins < 1 || _landingCoins <= _bestHeight) return;
    const ZTL_SpaceLayer* const layer = NewLayer();
    const std::string reached = layer ? layer->LayerName + "! " + height : height + "!";
    const Ref<ZTL_ShowRoom_Gacha_Egg> egg = NextEgg();
    // A new layer goes before a saved egg; the egg is mentioned only when the flight was a record
    // within known layers.
    if (!layer && egg && egg->Savings().AreComplete()) return Moment::play("egg_saved", {.words = reached});
    Moment::play(layer ? "sky_reached" : "record",
                 {.words = layer || _bestHeight > 0 ? reached : "First flight!",
                  .thing = ZTL_Static::Player->object().getBelow<SummitFriends>()->Souvenir()});
}
// _landingCoins must be set before CelebrateHeight, which reads it, as NewLayer does. The event is
// posted for flights without coins too.
void ZTL_GameManager::OnLanding(Event_ZTL_Character_FlyLanding& event) {
    if (!event.IsPlayer()) return;
    _landingCoins = ZTL_Static::MaxLogicHeightReached.value();
    if (_landingCoins > 0) pay(_landingCoins);
    CelebrateHeight();
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Post();
    // Returns before the flag for the rating is set; on this way the question comes when the
    // window of the offer closes.
    if (_landingCoins > 0 && Factory_ZTL_Config::IsDoubleCoinAvailable()) {
        OfferDouble(_landingCoins).forget();
        return;
    }
    _asksForRating = Data_ZTL::IsTutorialComplete(RocketLesson::CoinCounter);
}

// Nobody asks him where he is cheered, nor as he runs.
static bool isAtRest(const ZTL_Character& player) {
    return player.State() == ZTL_Character_State::Default && glm::length(player.Motor()->baseVelocity) < 0.1f;
}
// Who flies on without a rest is asked about one landing alone.
Task<> ZTL_GameManager::OfferDouble(double coins) {
    // Each call takes a number and compares it after its last wait. If landing 1 still waits when
    // landing 2 makes its own offer, _offers is 2, and the first one ends without a window.
    const int number = ++_offers;
    co_await seconds(1.25);
    co_await Moment::over();
    // A missing player ends this wait too, or it would go on for ever after he is gone.
    co_await until([] { return !ZTL_Static::Player || isAtRest(*ZTL_Static::Player->Character()); });
    co_await seconds(1);
    co_await PopupManager::NoneOpen();
    if (number != _offers) co_return;
    const Ref<ZTL_GUI_PopupConfirm_DoubleCoin> offer = Factory_ZTL_Config::CreateDoubleCoin();
    if (!offer) co_return;
    offer->ShowCoins(coins);
    // The landing has been paid already, so accepting pays the same sum once more: 120 coins
    // become 240 in all.
    offer
        ->Construct([coins] { pay(coins); },
                    [] { AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_DoubleCoin_Close); })
        ->onCloseEnd.add(this, [] { RatingHelper::Show(); });
}
