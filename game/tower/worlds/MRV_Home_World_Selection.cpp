/*
 * Draws the card of a tower and answers taps on it. Init has to come first, since everything after
 * it reads the tower's config without a check. A tap on an open tower switches to it, a tap on a
 * locked one is refused, and the card's second button unlocks it for a video. UpdateGUI derives
 * the whole look from the config, so it is simply run again after an unlock.
 */
#include "game/tower/worlds/MRV_Home_World_Selection.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(MRV_Home_World_Selection) {}
DESCRIBE(MRV_Home_World_Selection_Item) {
    NEEDED(_imgThumbnail, _txtName, _txtCup, _btnUnlock, _goLocked, _goCommingSoon)
    OPERATIONS(Refuse)
}

void MRV_Home_World_Selection_Item::onCreate() {
    UIButtonBase::onCreate();
    _btnUnlock->_onClick.add(this, &MRV_Home_World_Selection_Item::WatchToUnlock);
}

void MRV_Home_World_Selection_Item::Init(Ref<WorldConfig> config) {
    _config = config;
    UpdateGUI();
}

void MRV_Home_World_Selection_Item::UpdateGUI() {
    const bool isLocked = !_config->IsUnlocked();
    _config->Paint(object());
    _imgThumbnail->setSprite(_config->Thumbnail);
    _txtName->setText(_config->WorldName);
    _txtCup->setText(_config->CostCup.Text());
    _btnUnlock->object().setActive(isLocked && RemoteConfig::CONFIG().MorvaneConfig.isWorldUnlockByRewardInHome);
    // A tower that is still to come shows its own sign instead of the lock, so the two are never
    // on together.
    _goLocked->setActive(isLocked && !_config->IsCommingSoon());
    _goCommingSoon->setActive(_config->IsCommingSoon());
    button()->setInteractable(!isLocked && !_config->IsCommingSoon());
}

void MRV_Home_World_Selection_Item::Button_OnClick() {
    if (!_config->IsUnlocked()) return Refuse();
    // Switched before the news goes out, so listeners already find the new tower chosen.
    _config->Switch();
    StaticBus<Event_Minigame_World_Selected>::Post();
}
void MRV_Home_World_Selection_Item::Refuse() {
    ButtonAnswer::Refused(button());
    UINotificationText::Push("You need to complete previous world first!");
}

void MRV_Home_World_Selection_Item::WatchToUnlock() {
    // The world is captured beside the card: the video may outlast the card, and the unlock still
    // counts then. Only the redrawing needs the card and is left out without it.
    AdsHelper::WatchFor(
        [self = Ref<MRV_Home_World_Selection_Item>(this), world = _config] {
            world->Unlock();
            if (!self) return;
            self->UpdateGUI();
            HomeWorldPicker::ShowOpened(self->object());
        },
        AdsPlacement::Morvane_UI_Home_WorldSelection_UnlockByReward);
}
