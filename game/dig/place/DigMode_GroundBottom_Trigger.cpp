/*
 * Handles the arrival at the bottom of a world. OnTriggerEnterFunc lets one arrival through at a
 * time, plans the renewal of ground, bots and treasures for later, and then pays the rewards and
 * sends the player home at once. The delayed steps end with this component. SetGround fills in the
 * world's coins and the area to renew, and the renewing steps can also be started singly as
 * operations.
 */
#include "game/dig/place/DigMode_GroundBottom_Trigger.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/buried/UndergroundItemSpawner.h"
#include "game/dig/place/BottomHall.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/RideHome.h"
#include "game/dig/scene/INPCSpawner.h"
#include "game/dig/worlds/DigMode_LogUtils.h"
#include "game/dig/worlds/DigMode_World_Selection.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/questions/Rating.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"

using Game::DataCurrency;

DESCRIBE(DigMode_GroundBottom_Trigger) {
    FIELDS(enableBotTrigger, cupReward, coinReward, enableAutoTeleport, teleportPosition, enableTerrainReset,
           resetDelay, resetBrushSize, resetAreaCenter, respawnItems, itemSpawner, autoFindItemSpawner, resetNPCs,
           npcSpawner, autoFindNPCSpawner, completionEffect, completionSound)
    OPERATIONS(TestTriggerCompletion)
    d.operation("TestTerrainReset", &Self::ResetTerrain);
    d.operation("TestItemRespawn", &Self::RespawnItems);
    d.operation("TestNPCReset", &Self::ReturnBots);
    d.ignored("audioSource"); // sounds have players of their own
}

void DigMode_GroundBottom_Trigger::onCreate() { Impact::expect("goal"); }

// Replaces what the fields hold. The cups aren't set here, because GiveRewards asks the current
// world for them.
void DigMode_GroundBottom_Trigger::SetGround(const DigMode_World_Config& world, vec3 center, float radius) {
    coinReward = world.CoinReward;
    resetAreaCenter = center;
    resetBrushSize = radius;
}

void DigMode_GroundBottom_Trigger::OnTriggerEnterFunc(CVK_Character& character) {
    // Where bots count, one that arrives still brings the rewards and the way home to the player.
    if (!character.IsPlayer() && !enableBotTrigger) return;
    Ref<SceneObject> player = character.IsPlayer() ? &character.object() : World::findByTag("Player");
    // The player is checked first: otherwise hasTriggered would be set without the call below that
    // clears it. The exchange sets it at once, so a second contact within two seconds pays
    // nothing.
    if (!player || std::exchange(hasTriggered, true)) return;
    constexpr float rearmDelay = 2; // seconds
    delayedCall(rearmDelay, [this] { hasTriggered = false; }).endWith(this);
    // The order matters: with a delay of 3 seconds the ground is renewed at 3, the bots return at
    // 3.2, and the treasures come at 3.5, into ground that is whole again.
    if (enableTerrainReset) delayedCall(resetDelay, [this] { ResetTerrain(); }).endWith(this);
    if (resetNPCs) delayedCall(resetDelay + 0.2f, [this] { ReturnBots(); }).endWith(this);
    if (respawnItems) delayedCall(resetDelay + 0.5f, [this] { RespawnItems(); }).endWith(this);
    Celebrate();
    GiveRewards();
    OnPaid();
    auto ride = player->get<DiggerMode::Character::RideHome>();
    Ref<BottomHall> hall = object().getBelow<BottomHall>();
    // Has to begin before ReturnToSurface moves the player, as without a hall it is given the
    // place where he stands now.
    const bool isSeen = enableAutoTeleport && ride && ride->Begin(hall ? hall->Middle() : player->position());
    // If the ride is seen, the message about his return waits for resetDelay; otherwise it has no
    // delay.
    if (enableAutoTeleport) ReturnToSurface(*player, isSeen ? resetDelay : 0);
    if (isSeen && hall) hall->GiveAway();
    if (!isSeen) Impact::play("goal", player->position()); // up there, where it is seen
    RatingHelper::Show();
    DigMode_LogUtils::LogDigModeCompletion(DiggerMode::DataDigMode_World::WorldIndex().value());
}

void DigMode_GroundBottom_Trigger::TestTriggerCompletion() {
    // Takes the same path as a real arrival, so it does nothing while hasTriggered is still set.
    if (auto player = World::findByTag<CVK_Character>("Player")) return OnTriggerEnterFunc(*player);
    logWarning("[DigMode_GroundBottom_Trigger] No player found for testing!");
}

void DigMode_GroundBottom_Trigger::Celebrate() {
    constexpr float seen = 5; // seconds
    if (completionEffect) {
        Ref<SceneObject> effect = World::instantiate(completionEffect, object().position(), object().rotation());
        // The effect is held by the call itself, so each arrival removes its own.
        delayedCall(seen, [effect] { World::destroy(effect); }).endWith(this);
    }
    AudioManager::Play(completionSound, object().position(), false);
}

// Once he is up there, and not twice in a row in the same way.
void DigMode_GroundBottom_Trigger::CelebrateCup(int earned) {
    const double all = DataCurrency::Get(CurrencyType::Cup).value();
    // The new cups are in the wallet already, so a total no greater than them means that he had
    // none before. isFirst is asked only in that case.
    if (all <= earned && Moment::isFirst("cup"))
        return Moment::play("first_cup", {.words = earned > 1 ? "First cups!" : ""});
    // earned must not be 0; GiveRewards sees to that. At 2 cups a trip, a total of 6 gives 3, odd,
    // and 8 gives 4, even, so the two moments take turns.
    const bool isOdd = int(all / earned) % 2;
    const Ref<WorldConfig> next = DigMode_Static::NextWorld();
    // Without a next world, or once its price is reached, the words name just the total.
    const bool isOnTheWay = next && all < next->CostConverted();
    const std::string words =
        isOnTheWay ? format("{} of {} Cups!", all, next->CostConverted()) : format("{} Cups!", all);
    Moment::play(isOdd ? "next_cup_thrown" : "next_cup", {.words = words});
}

// What a reward sets off must not cost him the next one, or the way home.
static void give(std::string_view what, const std::function<void()>& reward) {
    // What was done before the exception stays done; the rest of this one reward is skipped.
    try {
        reward();
    } catch (const std::exception& e) {
        logError(format("[DigMode_GroundBottom_Trigger] Error giving {0} reward: {1}", what, e.what()));
    }
}

void DigMode_GroundBottom_Trigger::GiveRewards() const {
    const Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    // The field counts only when there is no current world.
    const int cups = world ? world->CupReward : cupReward;
    if (cups > 0)
        give("cup", [cups] {
            // Comes first: CelebrateCup reads the new total, and the cups are his even if
            // something after it throws.
            DataCurrency::earn(CurrencyType::Cup, cups);
            CelebrateCup(cups);
            flyToWallet(CurrencyType::Cup, cups);
            UINotificationText::Push(format("+{0} Cups!", cups));
        });
    if (coinReward > 0)
        give("coin", [this] {
            DataCurrency::earn(CurrencyType::Coin, coinReward);
            UINotificationText::PushNext(format("+{0} Coins!", coinReward));
        });
}

void DigMode_GroundBottom_Trigger::ReturnToSurface(SceneObject& player, float ride) {
    auto wayHome = player.get<DiggerMode::Character::Management::ReturnToSurfaceController>();
    // Without a controller, or when it declines, he is put straight at teleportPosition.
    if (wayHome && wayHome->CanReturnToSurface())
        wayHome->ReturnToSurface();
    else
        player.setPosition(teleportPosition);
    // ride is the number of seconds until the message, not until the return, which has happened
    // above.
    delayedCall(ride, [] { UINotificationText::PushNext("Returned to surface!"); }).endWith(this);
}

void DigMode_GroundBottom_Trigger::ResetTerrain() {
    if (Ref<TerrainRuntime> ground = World::find<TerrainRuntime>())
        ground->modify({.position = resetAreaCenter, .action = TerrainAction::Reset, .size = resetBrushSize});
    // Called even when no terrain was found.
    OnGroundRenewed();
}

void DigMode_GroundBottom_Trigger::ReturnBots() const {
    if (Game::DataMinigame::Type().value() != MinigameType::Dremlock) return; // those who dig come up by themselves
    // A spawner given in the fields comes first. The scene is searched only when there is none and
    // searching is allowed; otherwise this stays null and no bot is moved.
    auto bots = npcSpawner || !autoFindNPCSpawner ? npcSpawner : World::find<BombMode::Character::NPC::INPCSpawner>();
    if (bots) bots->ReturnAllNPCsToSurface();
}

void DigMode_GroundBottom_Trigger::RespawnItems() const {
    Ref<UndergroundItemSpawner> treasures =
        itemSpawner || !autoFindItemSpawner ? itemSpawner : World::find<UndergroundItemSpawner>();
    // Without a spawner there are no new treasures, so the message is left out as well.
    if (!treasures) return;
    treasures->ClearAndRespawnItems();
    UINotificationText::PushNext("New treasures discovered!");
}
