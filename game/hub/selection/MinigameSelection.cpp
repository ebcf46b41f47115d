#include "game/hub/selection/MinigameSelection.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/wallet/DataCurrency.h"

using Game::DataMinigame;

DESCRIBE(MinigameSelection) {
    NEEDED(_root, _scrollRect, _selectionItem)
    FIELDS(_ownItems)
}
DESCRIBE(MinigameSelectionItem) {
    NEEDED(_goCommingSoon, _picture)
    FIELDS(_imgThumbnail, _imgTitle, _goNew)
}
DESCRIBE(MinigameOwnItem) { NEEDED(_minigame) }
DESCRIBE(MinigameWallet) { FIELDS(_minigame, _currency) }
DESCRIBE(StallRow) { FIELDS(_step) }

void MinigameSelection::onCreate() {
    StaticBus<Event_Minigame_Selected>::Subscribe(this, &MinigameSelection::OnMinigameSelected);
    StaticBus<Event_Minigame_World_Selected>::Subscribe(this, [this](auto&) { CloseForGood(); });
    PopupManager::eventPopupOpened.add(this, &MinigameSelection::OnPopupOpened);
}

void MinigameSelection::onFirstFrame() {
    std::vector<MinigameType> types = DataMinigame::AllActived();
    if (types.empty()) {
        DataMinigame::TryBuild();
        types = DataMinigame::AllActived();
    }
    Ref<SceneObject> row = &_scrollRect->content()->object();
    size_t place = 0; // before the stalls that stand there anyway
    for (MinigameType type : types) {
        Ref<MinigameConfig> config = FactoryMinigame::Get(type);
        if (!config || !Minigame::Get(type)) continue;
        auto own = _ownItems.find(type);
        auto item = ExtensionsSceneObject::Create<MinigameSelectionItem>(
            own == _ownItems.end() ? _selectionItem : own->second, row);
        if (!item) continue;
        item->object().setSiblingIndex(place++);
        item->Init(config);
    }
}

void MinigameSelection::OnMinigameSelected(Event_Minigame_Selected& event) {
    if (event.Config->State == Minigame_State::CommingSoon) return;
    if (const Minigame* minigame = Minigame::Get(event.Config->Type())) minigame->Enter();
}

void MinigameSelection::OnPopupOpened(Ref<::Popup> popup) {
    if (!popup->get<IHomeWorldPicker>()) return;
    _root->Hide(false);
    popup->onCloseEnd.add(this, &MinigameSelection::ShowRoot);
}

void MinigameSelectionItem::Init(Ref<MinigameConfig> config) {
    _config = config;
    UpdateGUI();
}

void MinigameSelectionItem::UpdateGUI() {
    if (_imgThumbnail) _imgThumbnail->setSprite(_config->Thumbnail);
    if (_imgTitle) _imgTitle->setSprite(_config->Title);
    if (_goNew) _goNew->setActive(_config->State == Minigame_State::New);
    SetCommingSoon(_config->State == Minigame_State::CommingSoon);
}

void MinigameSelectionItem::SetCommingSoon(bool isSoon) {
    button()->setInteractable(!isSoon);
    _goCommingSoon->setActive(isSoon);
    _picture->setAlpha(isSoon ? 0.45f : 1);
}

void MinigameSelectionItem::Button_OnClick() {
    UIButtonBase::Button_OnClick();
    StaticBus<Event_Minigame_Selected>::Post({_config});
}

void MinigameOwnItem::onCreate() {
    UIButtonBase::onCreate();
    SetCommingSoon(!Minigame::Get(_minigame));
}
void MinigameOwnItem::Button_OnClick() { Minigame::Get(_minigame)->Enter(); }

void MinigameWallet::onFrame() {
    const double balance = Game::DataCurrency::Get(_minigame, _currency).value();
    if (std::exchange(shown, balance) != balance)
        get<Text>()->setText(UtilsNumber::FormatPoint_CompactRounded(balance, 2));
}

vec2 StallRow::lay(const std::vector<Ref<Rect>>& children, const Box& room) {
    vec2 used{0};
    for (const Ref<Rect>& child : children)
        used = {used.x + child->size().x + (used.x > 0 ? _spacing.x : 0), std::max(used.y, child->size().y + _step)};
    // In a wide window they stand in the middle.
    const float window = get<Rect>()->parentBox().size().x;
    float x = room.min.x + std::max(0.0f, std::max(window, room.size().x) - used.x) / 2;
    bool lower = false;
    for (const Ref<Rect>& child : children) {
        put(child, {x, room.max.y - (lower ? _step : 0)});
        x += child->size().x + _spacing.x;
        lower = !lower;
    }
    return {std::max(used.x, window), used.y};
}
