/*
 * Waits for a calm moment to ask for a rating, and notes the answer. Show() starts a task that
 * looks again every frame until popups, moments, flying coins and notifications are gone, and then
 * opens the popup. A good answer sets the lasting mark and then takes the way of a bad one, which
 * sets the mark for this run and closes.
 */
#include "game/hub/settings/Rating.h"

#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "game/core/app/AppStore.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/views/View.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/DataMaster.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/CurrencySpread.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::DataMaster;

DESCRIBE(Rating) { NEEDED(_btnRateGood, _btnRateBad, _btnClose) }

bool RatingHelper::CanShow() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    return gameClock.time >= config.timeStartToShowRating && config.ratingEnabled &&
           !DataMaster::RatingDone().value() && !DataMaster::RatingInThisSession().value();
}
// Among flying coins nobody would read it, and it would cover what he is told about his reward.
static Task<> askWhenCalm() {
    // Tells this stay in the scene from a later one: when it changes, the task ends without
    // asking.
    const int visit = Scenes::active().visit;
    const auto stays = [visit] { return visit == Scenes::active().visit; };
    while (stays() && (PopupManager::Count() || Moment::isOn() || World::running<CurrencySpread>() ||
                       UINotificationText::IsShown()))
        co_await nextFrame();
    // Asked anew, since the conditions may have changed during the wait.
    if (stays() && RatingHelper::CanShow()) PopupManager::Create(FactoryPrototype::RatingPopup());
}
void RatingHelper::Show() {
    // Kept between calls, so that a second Show() during the wait doesn't start a second task.
    static TaskHandle waiting;
    if (CanShow() && !waiting.running()) waiting = askWhenCalm().handle();
}

void Rating::onFirstFrame() {
    _view = get<UI::View>();
    _btnRateGood->_onClick.add(this, &Rating::RateGood);
    _btnRateBad->_onClick.add(this, &Rating::RateBad);
    _btnClose->_onClick.add(this, &Rating::Close);
    AppStore::Init();
}

void Rating::RateGood() {
    if (!CanAnswer()) return;
    AppStore::Review();
    DataMaster::RatingDone().setValue(true);
    RateBad();
}
void Rating::RateBad() {
    if (!CanAnswer()) return;
    DataMaster::RatingInThisSession().setValue(true);
    Close();
}
void Rating::Close() {
    if (_view) _view->Close();
    if (Popup()) Popup()->Close();
}
