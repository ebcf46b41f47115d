/*
 * Shows the pictures and the state of a minigame on its sign and answers presses. A sign from the
 * table gets its config through Init and only posts the selection, while MinigameOwnItem finds its
 * minigame by name and enters it directly.
 */
#include "game/hub/selection/MinigameSelectionItem.h"

#include "engine/base/StaticBus.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/minigames/Minigame.h"

DESCRIBE(MinigameSelectionItem) {
    NEEDED(_goCommingSoon, _picture)
    FIELDS(_imgThumbnail, _imgTitle, _goNew)
    OPERATIONS(UpdateGUI)
}
DESCRIBE(MinigameOwnItem) { NEEDED(_minigame) }

const Minigame* MinigameSelectionItem::LeadsTo() const { return _config ? Minigame::Get(_config->Type()) : nullptr; }

void MinigameSelectionItem::Init(Ref<MinigameConfig> config) {
    _config = config;
    UpdateGUI();
}

void MinigameSelectionItem::UpdateGUI() {
    // The config must be there by now, so Init comes before any call of this; the pictures may be
    // missing.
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
    // Button_OnClick uses the minigame without asking for null, and relies on the button being
    // switched off here.
    SetCommingSoon(!LeadsTo());
}
const Minigame* MinigameOwnItem::LeadsTo() const { return Minigame::Get(_minigame); }
void MinigameOwnItem::Button_OnClick() { LeadsTo()->Enter(); }
