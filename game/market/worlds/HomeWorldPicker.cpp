/*
 * Makes the cards on the first frame, then scrolls to the first world that cups can buy now, or
 * else to the last unlocked one in the list. The hand goes to the last unlocked card in both
 * cases, and _hint remembers it so that it can be moved. ShowOpened moves it to a card whose world
 * has just been opened.
 */
#include "game/market/worlds/HomeWorldPicker.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/hub/lessons/HandHint.h"
#include "game/market/worlds/WorldFeast.h"
#include "game/market/worlds/WorldLock.h"

DESCRIBE(HomeWorldPicker) {
    NEEDED(_scrollRect, _selectionItem)
    d.ignored("worldItems"); // they are made from one
}

void HomeWorldPicker::onCreate() {
    StaticBus<Event_Minigame_World_Selected>::Subscribe(this, [this](auto&) { CloseForGood(); });
}

void HomeWorldPicker::onFirstFrame() {
    Ref<SceneObject> row = &_scrollRect->content()->object(), newest, forSale;
    for (const Ref<WorldConfig>& world : Worlds()) {
        Ref<SceneObject> card = World::instantiate(_selectionItem, row);
        card->setName(world->SceneName()); // for scripts
        card->get<IHomeWorldCard>()->Init(world);
        if (world->IsUnlocked()) newest = card;
        const bool takesCups = bool(card->getBelow<WorldLock>(true)); // other locks open for a video
        // The first match is kept, while newest goes on to the last: with 1 and 2 unlocked and 3
        // affordable, the list scrolls to 3 and the hand points at 2.
        if (!forSale && takesCups && world->IsForSale()) forSale = card;
    }
    if (const Ref<SceneObject>& first = forSale ? forSale : newest) _scrollRect->show(first->get<Rect>());
    if (newest) PointAt(*newest);
}

void HomeWorldPicker::ShowOpened(SceneObject& card) {
    celebrateWorld(card);
    // A card outside a picker is cheered all the same.
    if (const Ref<HomeWorldPicker> picker = card.getAbove<HomeWorldPicker>()) picker->PointAt(card);
}
void HomeWorldPicker::PointAt(SceneObject& card) {
    // The old hand leaves first, or two cards would be pointed at. A card without a hint leaves
    // _hint empty.
    if (_hint) _hint->ShowWhile(false);
    _hint = card.getBelow<HandHint>(true);
    if (_hint) _hint->Show();
}
