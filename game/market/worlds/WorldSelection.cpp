/*
 * Fills a popup with one card for each world, and lets a card pay for its world or start the
 * journey there. Once onFirstFrame has handed a card its config, the card works alone: Unlock
 * pays, unlocks and repaints it, and Go leaves the journey to Travel in the derived class.
 */
#include "game/market/worlds/WorldSelection.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/core/popups/Popup.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/worlds/WorldFeast.h"

DESCRIBE(WorldSelection) { NEEDED(_content, _item, _handClose) }
DESCRIBE(WorldCard) {
    NEEDED(_thumbnail, _txtName, _txtCup, _btnUnlock, _btnGo, _goLocked, _goCommingSoon, _goHere)
    OPERATIONS(SetInteractable)
    d.ignored("root", "goButtons"); // each button comes and goes by itself
}
DESCRIBE(WorldPad) { OPERATIONS(Open, Close) }

void WorldSelection::onFirstFrame() {
    Ref<SceneObject> here;
    for (const Ref<WorldConfig>& world : Worlds()) {
        Ref<SceneObject> card = World::instantiate(_item, _content);
        card->get<WorldCard>()->Init(world);
        if (world->IsSelected()) here = card;
    }
    // With no worlds at all none_of is true as well, so the hand shows then too.
    _handClose->ShowWhile(std::ranges::none_of(Worlds(), &WorldConfig::IsForSale));
    const Ref<ScrollView> row = _content->getAbove<ScrollView>();
    if (!row) return;
    // The layout has to be up to date here: FitToCards reads the content's width, and the row
    // scrolls to a card's place.
    row->layOutNow();
    FitToCards();
    if (here) row->show(here->get<Rect>());
}
void WorldSelection::FitToCards() {
    constexpr float frame = 140;
    const float needed = _content->get<Rect>()->size().x + frame;
    // This can narrow the popup but not widen it: content of 500 needs 640, so a width of 900
    // shrinks to 640 and one of 600 stays.
    if (needed < get<Rect>()->size().x) get<Rect>()->setSize(0, needed);
}

void WorldSelection::Close(std::function<void()> onClosed) {
    // Added before the closing starts, so the callback can't miss its end.
    if (onClosed) Popup()->onCloseEnd.add(this, std::move(onClosed));
    CloseForGood();
}

void WorldCard::onCreate() {
    _btnUnlock->_onClick.add(this, &WorldCard::Unlock);
    _btnGo->_onClick.add(this, &WorldCard::Go);
}

void WorldCard::Init(Ref<WorldConfig> config) {
    _config = config;
    UpdateGUI();
}

void WorldCard::UpdateGUI() {
    _config->Paint(object());
    _thumbnail->setSprite(_config->Thumbnail);
    _txtName->setText(_config->WorldName);
    _txtCup->setText("x" + _config->CostCup.Text());
    const bool isOpen = !_config->IsCommingSoon(), isUnlocked = _config->IsUnlocked();
    _goCommingSoon->setActive(!isOpen);
    _goLocked->setActive(isOpen && !isUnlocked);
    _btnGo->object().setActive(isOpen && isUnlocked && !_config->IsSelected());
    _goHere->setActive(_config->IsSelected());
}

void WorldCard::Unlock() {
    // Payment comes first: when it fails, the world stays locked and the card unchanged.
    if (!Game::DataCurrency::pay(CurrencyType::Cup, _config->CostConverted())) {
        ButtonAnswer::Refused(_btnUnlock);
        return UINotificationText::Push(GameConstants::MsgNotEnoughCup);
    }
    _config->Unlock();
    UpdateGUI();
    celebrateWorld(object());
    if (const Ref<HandHint> hint = _btnGo->object().getBelow<HandHint>(true)) hint->Show();
}

void WorldCard::Go() {
    // Both buttons are locked before the journey starts, so a second tap can't start another. If
    // Travel can come back without leaving, it has to unlock them itself.
    SetInteractable(false);
    Travel(_config);
}
void WorldCard::SetInteractable(bool isInteractable) {
    _btnUnlock->setInteractable(isInteractable);
    _btnGo->setInteractable(isInteractable);
}
