/*
 * Holds the rules for buying, unlocking and wearing skins, and tells the rest of the game about
 * them. Every question about ownership goes through CharacterSkinData, which picks the record of
 * the minigame being played, so one list of skins serves both. Celebrate shows a skin on the
 * player without equipping it.
 */
#include "game/dig/outfit/DigSkins.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/outfit/DigCharacterSkin.h"
#include "game/dig/outfit/HeldModel.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/moments/Moment.h"
#include "game/market/goods/PurchaseMoment.h"

namespace DiggerMode::CharacterSkin {

DESCRIBE(DigMode_CharacterSkin_Config) {
    FIELDS(Avatar)
    d.field<std::string>("SkinName", &Self::Name);
}
DESCRIBE(Factory_DigMode_CharacterSkin) {}
DESCRIBE(DataDigMode_CharacterSkin) {}

// Chosen anew on each call, so don't hold on to the result when the minigame may change.
OwnedGoods& CharacterSkinData::instance() {
    if (Game::DataMinigame::Type().value() == MinigameType::Dremlock)
        return BombMode::CharacterSkin::DataBombMode_CharacterSkin::instance();
    return DataDigMode_CharacterSkin::instance();
}
void CharacterSkinData::Save() {
    // Makes sure that the record of this minigame is loaded, and so among those saved.
    instance();
    Game::DataMinigame::Save(); // and all others that are loaded
}

bool Factory_DigMode_CharacterSkin::CanPreview(const std::string& ID) {
    const Ref<DigMode_CharacterSkin_Config> skin = Get(ID);
    return skin && skin->CanPreview();
}
GoodsList& DigMode_CharacterSkin_Config::List() const { return Asset::only<Factory_DigMode_CharacterSkin>(); }

UnlockType DigMode_CharacterSkin_Config::PaidWith() const {
    // Every way of unlocking other than coins counts as a video.
    return UnlockType == UnlockType::Coin ? UnlockType::Coin : UnlockType::Ads;
}
bool DigMode_CharacterSkin_Config::IsViewNext() const {
    // With a best of 4 and a count of 5, skins up to sort order 9 can be seen, and 10 can't.
    return SortOrder() <= CharacterSkinData::Best().value() + Factory_DigMode_CharacterSkin::ViewNextCount();
}

void DigMode_CharacterSkin_Config::Buy() {
    Good::Buy();
    // Sent after the base has done its part, so that the shop doesn't redraw the state from
    // before.
    CharacterSkinEventBroadcaster::BroadcastCharacterSkinShopRefresh();
}
void DigMode_CharacterSkin_Config::Unlock() {
    Data().Unlock();
    SaveBest();
}
void DigMode_CharacterSkin_Config::SaveBest() {
    // With a best of 7, unlocking skin 3 leaves it at 7.
    if (SortOrder() > CharacterSkinData::Best().value()) Good::SaveBest();
}
void DigMode_CharacterSkin_Config::Equip() {
    // A locked skin is passed over without a word.
    if (IsUnlocked()) Good::Equip();
}

// Takes the skin by value, because the coroutine goes on after its caller has returned.
static Task<> showOff(Ref<DigMode_CharacterSkin_Config> skin) {
    const Ref<SceneObject> player = World::findByTag("Player");
    const Ref<DigMode_CharacterSkin_Container> figure =
        player ? player->getBelow<DigMode_CharacterSkin_Container>() : nullptr;
    if (figure) figure->Load(skin);
    // Three neighbours share a step: 6, 7 and 8 all give 2. The moment must start before
    // FreeHands, which waits only while one is on.
    Moment::play(purchaseMoment(skin->SortOrder() / 3), {.words = skin->Name});
    co_await HeldModel::FreeHands();
    // Asked only now, so a skin chosen during the party is the one he ends up in.
    if (figure) figure->Load(Factory_DigMode_CharacterSkin::GetCurrent());
}
void DigMode_CharacterSkin_Config::Celebrate() const { showOff(Factory_DigMode_CharacterSkin::Get(ID)).forget(); }

template<class Event> static void broadcast(const Ref<DigMode_CharacterSkin_Config>& config) {
    if (!config) return logWarning("[CharacterSkinEventBroadcaster] Config is null!");
    StaticBus<Event>::Post({config});
}
void CharacterSkinEventBroadcaster::BroadcastCharacterSkinUpdated(const Ref<DigMode_CharacterSkin_Config>& config) {
    broadcast<Event_DigMode_CharacterSkin_Updated>(config);
}
void CharacterSkinEventBroadcaster::BroadcastCharacterSkinShopItemSelected(
    const Ref<DigMode_CharacterSkin_Config>& config) {
    broadcast<Event_DigMode_CharacterSkin_Shop_ItemSelected>(config);
}

} // namespace DiggerMode::CharacterSkin

namespace BombMode::CharacterSkin {
DESCRIBE(DataBombMode_CharacterSkin) {}
} // namespace BombMode::CharacterSkin
