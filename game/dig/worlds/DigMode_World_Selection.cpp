#include "game/dig/worlds/DigMode_World_Selection.h"

#include "engine/base/Log.h"
#include "engine/base/StaticBus.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(DigMode_World_Selection) { NEEDED(_content, _item) }
DESCRIBE(DigMode_World_Selection_Item) {
    NEEDED(_thumbnail, _txtName, _txtCup, _btnUnlock, _btnGo, _goLocked, _goCommingSoon)
}
DESCRIBE(DigMode_Teleport) { OPERATIONS(Open, Close) }

static const std::vector<Ref<DigMode_World_Config>>& worldsOf(MinigameType minigame) {
    if (minigame == MinigameType::Cavrosk) return Factory_DigMode_World::Configs();
    if (minigame == MinigameType::Dremlock) return BombMode::Factory_BombMode_World::Configs();
    logError("There are no worlds to travel to in " + nameOf(minigame));
    static const std::vector<Ref<DigMode_World_Config>> none;
    return none;
}

void DigMode_World_Selection::onCreate() {
    MarketPopup::onCreate();
    DigMode_Static::WorldSelection = this;
}
void DigMode_World_Selection::onFirstFrame() {
    for (const Ref<DigMode_World_Config>& world : worldsOf(Game::DataMinigame::Type().value()))
        World::instantiate(_item, _content)->get<DigMode_World_Selection_Item>()->Init(world);
}
void DigMode_World_Selection::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Popup_PetGacha_Close);
}

void DigMode_Static::CloseWorldSelection(std::function<void()> onClosed) {
    if (!WorldSelection) return;
    if (onClosed) WorldSelection->Popup()->onCloseEnd.add(WorldSelection.get(), std::move(onClosed));
    WorldSelection->CloseForGood();
}

void DigMode_World_Selection_Item::onCreate() {
    _btnUnlock->_onClick.add(this, &DigMode_World_Selection_Item::Unlock);
    _btnGo->_onClick.add(this, &DigMode_World_Selection_Item::Travel);
}

void DigMode_World_Selection_Item::Init(Ref<DigMode_World_Config> config) {
    _config = config;
    UpdateGUI();
}

void DigMode_World_Selection_Item::UpdateGUI() {
    _config->Paint(object());
    _thumbnail->setSprite(_config->Thumbnail);
    _txtName->setText(_config->WorldName);
    _txtCup->setText("x" + _config->CostCup);
    const bool isOpen = !_config->IsCommingSoon, isUnlocked = _config->IsUnlocked();
    _goCommingSoon->setActive(!isOpen);
    _goLocked->setActive(isOpen && !isUnlocked);
    _btnGo->object().setActive(isOpen && isUnlocked && !_config->IsSelected());
}

void DigMode_World_Selection_Item::SetInteractable(bool isInteractable) {
    _btnUnlock->setInteractable(isInteractable);
    _btnGo->setInteractable(isInteractable);
}

void DigMode_World_Selection_Item::Unlock() {
    if (!Game::DataCurrency::pay(CurrencyType::Cup, _config->CostConverted())) {
        ButtonAnswer::Refused(_btnUnlock);
        return UINotificationText::Push(GameConstants::MsgNotEnoughCup);
    }
    _config->Unlock();
    UpdateGUI();
    ButtonAnswer::Bought(object());
}

void DigMode_World_Selection_Item::Travel() {
    SetInteractable(false);
    StaticBus<Event_DigMode_Teleport>::Post({_config});
}

void DigMode_Teleport::Open() {
    if (!DigMode_Static::WorldSelection) PopupManager::Create(Factory_DigMode_World::SelectionPopup());
}
