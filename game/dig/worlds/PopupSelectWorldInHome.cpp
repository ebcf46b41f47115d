/*
 * Shows the digging worlds as cards at home, where the player enters an unlocked one or unlocks
 * another. A card gets its config through Init, fills itself in on its first frame, and afterwards
 * changes its lock and price only through UpdateGUI. The unlock button takes cups if the wallet
 * has enough and otherwise asks whether to watch a video. Both ways end in the config's Unlock,
 * followed by UpdateGUI.
 */
#include "game/dig/worlds/PopupSelectWorldInHome.h"

#include "engine/base/Format.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "game/core/popups/Popup.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/wallet/DataCurrency.h"

namespace GameModule {

DESCRIBE(PopupSelectWorldInHome) { NEEDED(buttonClose) }
DESCRIBE(WorldInHomeItem) {
    NEEDED(buttonWorld, buttonUnlock, textNameWorld, textCupUnlock, imageThumbnail, lockObject)
    FIELDS(world_Config)
    OPERATIONS(InitGUI, UpdateGUI, OnClickSelectWorld, OnButtonUnlockClicked, ShowPopupAds, UnlockWorld)
}

void PopupSelectWorldInHome::onCreate() {
    HomeWorldPicker::onCreate();
    buttonClose->_onClick.add(this, &PopupSelectWorldInHome::OnCloseButtonClicked);
}

std::vector<Ref<WorldConfig>> PopupSelectWorldInHome::Worlds() const {
    // A copy, so that taking out the worlds still to come leaves the factory's own list whole.
    std::vector<Ref<WorldConfig>> worlds(Factory_DigMode_World::Configs().begin(),
                                         Factory_DigMode_World::Configs().end());
    std::erase_if(worlds, [](const Ref<WorldConfig>& world) { return world->IsCommingSoon(); });
    return worlds;
}

void WorldInHomeItem::onFirstFrame() {
    buttonWorld->_onClick.add(this, &WorldInHomeItem::OnClickSelectWorld);
    buttonUnlock->_onClick.add(this, &WorldInHomeItem::OnButtonUnlockClicked);
    // Init must have run by now, as InitGUI leaves the card blank without a config.
    InitGUI();
}

void WorldInHomeItem::InitGUI() {
    if (!world_Config) return;
    textNameWorld->setText(world_Config->WorldName);
    world_Config->Paint(object());
    imageThumbnail->setSprite(world_Config->ThumbnailHome);
    UpdateGUI();
}

void WorldInHomeItem::UpdateGUI() {
    // Needs a config, since isUnlocked reads it without a check.
    lockObject->setActive(!isUnlocked());
    if (!isUnlocked()) textCupUnlock->setText(format("{}", world_Config->CostConverted()));
}

void WorldInHomeItem::OnClickSelectWorld() {
    if (!isUnlocked()) {
        ButtonAnswer::Refused(buttonWorld);
        return UINotificationText::Push("World Locked!");
    }
    world_Config->Switch();
    // Posted after Switch, so that listeners run once the change has been made.
    StaticBus<Event_Minigame_World_Selected>::Post();
}

void WorldInHomeItem::OnButtonUnlockClicked() {
    // The call both checks and takes the cups. Once it returns true they are spent, so the unlock
    // has to follow in this branch.
    if (Game::DataCurrency::pay(CurrencyType::Cup, world_Config->CostConverted())) {
        HomeWorldPicker::ShowOpened(object());
        UnlockWorld();
    } else
        ShowPopupAds();
}

// Whatever becomes of the list of worlds meanwhile, the question can be answered, and the video pays.
void WorldInHomeItem::ShowPopupAds() {
    Ref<UIPopupConfirm> confirm = UIPopupConfirm::Create();
    if (!confirm) return;
    // Holds the world by its own reference and unlocks it before looking at the card. If the card
    // is gone when the video ends, only the redrawing is skipped and the player still gets the
    // world.
    auto unlock = [self = Ref<WorldInHomeItem>(this), world = world_Config] {
        world->Unlock();
        if (!self) return;
        self->UpdateGUI();
        HomeWorldPicker::ShowOpened(self->object());
    };
    confirm->Construct(
        "Unlock New Map", "Unlock Desert ?", [confirm, unlock] { UnlockConfirm(confirm, unlock); }, {}, true);
    confirm->SetThumbnail(world_Config->ThumbnailHome);
}
// Static because the card may be gone when the player answers: whatever it needs comes in as
// arguments.
void WorldInHomeItem::UnlockConfirm(Ref<UIPopupConfirm> confirm, std::function<void()> unlock) {
    AdsHelper::WatchFor(std::move(unlock), AdsPlacement::UI_Home_UnlockWorld);
    confirm->Popup()->Close();
}

void WorldInHomeItem::UnlockWorld() {
    world_Config->Unlock();
    UpdateGUI();
}

} // namespace GameModule
