/*
 * Leads a newcomer from one step to the next by listening to the game: started climbs, heights,
 * jumps, shops and popups move a lesson's phase on, and an arrow is set to the next place or
 * stopped. The lessons share that one arrow. Wings and egg follow the same path: a height is
 * reached, the jump is made to pay enough, and its height and coins then decide between the goal
 * and the ladder. Progress is kept in DataTutorial, so a lesson can be taken up in a later phase.
 */
#include "game/tower/place/TutorialSteps.h"

#include "engine/base/StaticBus.h"
#include "engine/input/Input.h"
#include "engine/services/Services.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/egg/GachaEvents.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/worlds/WorldManager.h"
#include "game/market/worlds/WorldSelection.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/outfit/WingShop.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/worlds/MRV_Static.h"
#include "game/tower/worlds/TowerPointers.h"

using Game::DataCurrency, Game::DataTutorial, Game::DataWing;
using RiridAzaDuvu::Character::Movement::CoinRewardCalculator;

DESCRIBE(Tutorial_Singleton) { NEEDED(_root) }
DESCRIBE(Tutorial_Climb) { OPERATIONS(PointToLadder) }
DESCRIBE(Tutorial_Wings) { OPERATIONS(PointToShop, OnReached) }
DESCRIBE(Tutorial_Egg) { OPERATIONS(PointToLadder, Phase3, PointToEgg, CheckPhase5) }
DESCRIBE(Tutorial_10Cup) { OPERATIONS(PointToTeleport) }
DESCRIBE(Tutorial_FirstCup) { OPERATIONS(OnTutorialCompleted) }

// Displayed metres and coins that a jump has to bring.
constexpr float heightForWings = 70, heightForEgg = 100;
constexpr double coinsForWings = 30, coinsForEgg = 200;

// Does nothing if either end is missing, so callers may pass a pointer that this place doesn't
// have.
static void lead(const Ref<SceneObject>& player, const Ref<SceneObject>& place, std::function<void()> onReached = {}) {
    if (player && place) Tutorial_Arrow_Manager::PointTo(player, place, 1, std::move(onReached));
}
static void leadTo(const Ref<SceneObject>& place, std::function<void()> onReached = {}) {
    if (MRV_Static::TessarPlayer) lead(&MRV_Static::TessarPlayer->object(), place, std::move(onReached));
}

// The player hangs so high that his jump pays for what comes next: in any case, and he should see what to press.
static void askToJump(double coins) {
    const Ref<CoinRewardCalculator> reward = MRV_Static::TessarPlayer->CoinRewardCaculator();
    // Tops up the difference: with a reward of 12 so far and 30 asked for, 18 are added.
    reward->AddExtraCoinReward(coins - reward->CurrentReward());
    StaticBus<Event_MRV_Tutorial_ButtonJumpOff>::Post();
}

void Tutorial_Singleton::onFrame() {
    if (!MRV_Static::TessarPlayer) return;
    _root->setActive(true);
    // Once is enough: this stops its own onFrame after the lessons have been turned on.
    setEnabled(false);
}

// ---- climbing ----

void Tutorial_Climb::Begin() {
    MRV_Static::OnClimbStarted.add(this, [this] {
        if (!IsHandlable()) return;
        Tutorial_Arrow_Manager::Stop();
        DataTutorial::Next();
    });
}
void Tutorial_Climb::onFirstFrame() {
    if (IsHandlable()) PointToLadder();
}
void Tutorial_Climb::PointToLadder() { leadTo(Ladder_Pointer::Pointer()); }

// ---- wings ----

static bool canPayForWings(double coinsToCome = 0) {
    // Compares with the first wing in the list, whatever the others cost. With an empty list
    // nothing can be bought, so the answer is no.
    const auto wings = Factory_MRV_Wing::Configs();
    return !wings.empty() && DataCurrency::Get(CurrencyType::Coin).value() + coinsToCome >= wings[0]->CostConverted();
}

void Tutorial_Wings::Begin() {
    MRV_Static::OnClimbStarted.add(this, [this] {
        if (IsHandlable()) Tutorial_Arrow_Manager::Stop();
    });
    MRV_Static::OnHeightChanged.add(this, &Self::OnHeightChanged);
    MRV_Static::JumpOffFromLadder.add(this, &Self::OnJumpedOff);
    StaticBus<Event_MRV_Wing_ShopOpened>::Subscribe(this, [this] {
        if (!IsHandlable() || (IsPhase(1) && !canPayForWings())) return; // first he should learn how to earn them
        // To open the shop is what phases 1 and 2 lead to, so both are passed over here.
        Tutorial_Arrow_Manager::Stop();
        while (Phase() < 3) NextPhase();
    });
    StaticBus<Event_MRV_Wing_Shop_Unlocked>::Subscribe(this, [] { Tutorial_Focus_Pointer::StopFocus(true); });
    StaticBus<Event_MRV_Wing_Updated>::Subscribe(this, [this] { EndIfWorn(); });
}
void Tutorial_Wings::onFirstFrame() {
    // Comes before the question below, so that whoever already wears wings has this lesson ended
    // before an arrow is chosen.
    EndIfWorn();
    if (IsHandlable()) canPayForWings() ? PointToShop() : leadTo(Ladder_Pointer::Pointer());
}

void Tutorial_Wings::onFrame() {
    if (services().debugPanel.allowed && Input::wentDown(Key::H)) DataTutorial::Index().setValue(int(Type()));
}

void Tutorial_Wings::OnHeightChanged(float height) {
    if (!IsHandlable() || !IsPhase(1) || height < heightForWings) return;
    // The phase changes before the jump is asked for, so that further height events no longer find
    // phase 1 and don't raise the reward again.
    NextPhase();
    askToJump(coinsForWings);
}
void Tutorial_Wings::OnJumpedOff(float height, double coins) {
    // Stored before any check, since IsAvailableToPhase2 reads both fields for this very jump.
    _height = height;
    _coinReward = coins;
    if (!IsHandlable()) return;
    // Either a full jump or enough coins will do. In phase 1, a jump from 50 metres for 12 coins
    // still leads to the shop if the purse and those 12 pay for the first wing.
    if (!IsAvailableToPhase2() && !canPayForWings(coins))
        return leadTo(Ladder_Pointer::Pointer()); // he has let go too soon
    if (IsPhase(1)) NextPhase();
    PointToShop();
}
bool Tutorial_Wings::IsAvailableToPhase2() const {
    return Phase() > 1 && _height >= heightForWings && _coinReward >= coinsForWings;
}
void Tutorial_Wings::PointToShop() {
    // The arrow may be reached much later, so the callback tests its Ref before it calls back.
    leadTo(MRV_Stand_Wing_Shop::Trans(), [self = Ref<Self>(this)] {
        if (self) self->OnReached();
    });
}
void Tutorial_Wings::OnReached() {
    if (IsPhase(2)) NextPhase();
}
void Tutorial_Wings::EndIfWorn() {
    if (IsHandlable() && DataWing::IsEquipped()) DataTutorial::Next();
}

// ---- the egg ----

static bool canPayForEgg(double coinsToCome = 0) {
    return DataCurrency::Get(CurrencyType::Coin).value() + coinsToCome >= First_Egg_Pointer::Price();
}

void Tutorial_Egg::Begin() {
    MRV_Static::OnClimbStarted.add(this, [this] {
        if (!IsHandlable()) return;
        Tutorial_Arrow_Manager::Stop();
        // Phase 1 asks for no more than getting onto the ladder; the height counts from phase 2
        // on.
        if (IsPhase(1)) NextPhase();
    });
    MRV_Static::OnHeightChanged.add(this, &Self::OnHeightChanged);
    MRV_Static::JumpOffFromLadder.add(this, &Self::OnJumpedOff);
    StaticBus<Event_Gacha_Popup_Opened>::Subscribe(this, [this] { OnPopupOpened(); });
    StaticBus<Event_Gacha_Popup_Closed>::Subscribe(this, [this] { CheckPhase5(); });
    // CheckPhase5 gives up while a popup, a focus or a climb is in the way, so it is tried again
    // regularly.
    callEvery(1.5f, &Self::CheckPhase5);
}

// Takes whoever has a pet to phase 5 from any earlier one; without a pet the phase stays.
void Tutorial_Egg::SkipEgg() {
    while (Phase() < 5 && Game::DataInventory::instance().PetSlotCount() > 0) NextPhase();
}

void Tutorial_Egg::GoOn() {
    if (!IsHandlable()) return;
    SkipEgg();
    if (Phase() > 4) return;
    // Phase 3 alone isn't enough: if the coins have been spent meanwhile, he is sent up the ladder
    // again.
    Phase() > 2 && canPayForEgg() ? PointToEgg() : PointToLadder();
}

void Tutorial_Egg::OnHeightChanged(float height) {
    if (!IsHandlable() || !IsPhase(2) || height < heightForEgg) return;
    // Unlike with the wings, the phase stays at 2 until he jumps, so this flag keeps the request
    // to one for each climb. OnJumpedOff clears it.
    if (!std::exchange(_animatedJumpOff, true)) askToJump(coinsForEgg);
}
void Tutorial_Egg::OnJumpedOff(float height, double coins) {
    _height = height;
    _coinReward = coins;
    _animatedJumpOff = false;
    if (!IsHandlable() || Phase() > 4) return;
    if (!IsAvailableToPhase3()) return GoOn(); // he has let go too soon
    if (IsPhase(2)) return Phase3();
    if (IsPhase(3)) PointToEgg();
}
bool Tutorial_Egg::IsAvailableToPhase3() const {
    return Phase() > 1 && _height >= heightForEgg && _coinReward >= coinsForEgg;
}
void Tutorial_Egg::Phase3() {
    NextPhase();
    // Comes after the step to phase 3: if he has a pet already, this goes on to 5 and no arrow to
    // the egg appears.
    SkipEgg();
    if (Phase() < 5) PointToEgg();
}

void Tutorial_Egg::PointToLadder() { leadTo(Ladder_Pointer::Pointer()); }
void Tutorial_Egg::PointToEgg() { leadTo(First_Egg_Pointer::Pointer()); }

void Tutorial_Egg::OnPopupOpened() {
    if (!IsHandlable() || Phase() > 4) return;
    Tutorial_Arrow_Manager::Stop();
    // The popup shows how to hatch to those who can pay for it; others are led on to more coins.
    if (canPayForEgg() || Phase() > 3) DataTutorial::Phase(Type()).setValue(canPayForEgg() ? 4 : 3);
}
void Tutorial_Egg::CheckPhase5() {
    const bool isBusy = PopupManager::Count() > 0 || Tutorial_Focus_Pointer::IsFocusing() ||
                        (MRV_Static::TessarPlayer && MRV_Static::TessarPlayer->IsClimbing());
    if (!IsHandlable() || isBusy) return;
    // Stands before the test for phase 5, so that a pet found here opens the way to the bag in the
    // same call.
    if (IsPhase(4)) SkipEgg(); // he has closed the window before his egg had opened
    if (IsPhase(5)) StaticBus<Event_MRV_Inventory_Focus>::Post();
}

// ---- the next tower ----

void Tutorial_10Cup::Begin() {
    // Leaves before anything is subscribed, as this lesson has nothing more to do once it was
    // shown.
    if (DataTutorial::HasShown10CupTutorial().value()) return World::destroy(&object());
    DataCurrency::Get(CurrencyType::Cup).eventValueChanged.add(this, &Self::OnCupsChanged);
    MRV_Static::OnClimbStarted.add(this, [this] { End(); }); // he would rather climb
}
void Tutorial_10Cup::OnCupsChanged(double cups) {
    const bool isThere = bool(MRV_Static::WorldSelection); // and pays with some
    if (cups < 10 || isThere || DataTutorial::HasShown10CupTutorial().value()) return;
    // In Dremlock without a target, PointToTeleport returns without marking the lesson as shown,
    // so a later change of cups tries again. Elsewhere a missing target ends it for good.
    if (Game::DataMinigame::Type().value() == MinigameType::Dremlock || GetTutorialTarget()) return PointToTeleport();
    DataTutorial::HasShown10CupTutorial().setValue(true); // here is nowhere to go
}
void Tutorial_10Cup::onFrame() {
    if (MRV_Static::WorldSelection) End(); // there he is
}
void Tutorial_10Cup::End() {
    // A climb or the world selection before the arrow was ever due must not remove the lesson, so
    // it waits for the mark.
    if (!DataTutorial::HasShown10CupTutorial().value()) return;
    Tutorial_Arrow_Manager::Stop();
    World::destroy(&object());
}
void Tutorial_10Cup::PointToTeleport() {
    if (!GetTutorialTarget()) return;
    DataTutorial::HasShown10CupTutorial().setValue(true);
    lead(GetCurrentPlayer(), GetTutorialTarget());
}
Ref<SceneObject> Tutorial_10Cup::GetTutorialTarget() const {
    if (Ref<SceneObject> pointer = MRV_Teleport_Pointer::Pointer()) return pointer;
    const Ref<WorldPad> pad = World::find<WorldPad>();
    return pad ? &pad->object() : nullptr;
}
Ref<SceneObject> Tutorial_10Cup::GetCurrentPlayer() const {
    // Where no tower climber exists, the world's own player is led instead; hence lead with both
    // ends, and not leadTo.
    if (MRV_Static::TessarPlayer) return &MRV_Static::TessarPlayer->object();
    const Ref<WorldManager> world = World::find<WorldManager>();
    return world ? world->Player() : nullptr;
}
