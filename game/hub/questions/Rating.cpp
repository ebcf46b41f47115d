/*
 * Opens the rating window at a quiet moment and records the answer. RatingHelper::Show() notes the
 * visit and starts a single waiting task, which opens the popup after a calm spell. The buttons
 * set flags in DataMaster that CanShow() reads, which ends further asking.
 */
#include "game/hub/questions/Rating.h"

#include "engine/base/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/elements/Button.h"
#include "game/core/app/AppStore.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/views/View.h"
#include "game/hub/questions/Calm.h"
#include "game/hub/shared/DataMaster.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::DataMaster;

DESCRIBE(Rating) { NEEDED(_btnRateGood, _btnRateBad, _btnClose) }

bool RatingHelper::CanShow() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    return gameClock.time >= config.timeStartToShowRating && config.ratingEnabled &&
           !DataMaster::RatingDone().value() && !DataMaster::RatingInThisSession().value();
}
// Here or where he goes next, such as home to the yard. Who closes it without an answer isn't asked again before he has
// left the place.
static int earned; // the latest visit in which something went well
// The visit may change while it waits. If something went well in visit 4, it still asks in 4 or 5,
// but not in 6. CanShow() is asked again because its answer may have changed meanwhile. After
// opening the popup the task lives on until the visit ends, which keeps Show() from starting
// another.
static Task<> askWhenCalm() {
    constexpr float calm = 5; // seconds
    co_await Calm::lasting(calm, "rating");
    const int asked = Scenes::active().visit;
    if (asked > earned + 1 || !RatingHelper::CanShow()) co_return;
    PopupManager::Create(FactoryPrototype::RatingPopup());
    while (Scenes::active().visit == asked) co_await nextFrame();
}
void RatingHelper::Show() {
    static TaskHandle waiting;
    if (!CanShow()) return;
    // Noted even while a task waits, so a later success extends its chance.
    earned = Scenes::active().visit;
    if (!waiting.running()) waiting = askWhenCalm().handle();
}

void Rating::onFirstFrame() {
    _view = get<UI::View>();
    _btnRateGood->_onClick.add(this, &Rating::RateGood);
    _btnRateBad->_onClick.add(this, &Rating::RateBad);
    _btnClose->_onClick.add(this, &Rating::Close);
    AppStore::Init();
}

// RatingDone is set before RateBad(), which adds the session flag and closes.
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
