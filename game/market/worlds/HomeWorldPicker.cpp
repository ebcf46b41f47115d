#include "game/market/worlds/HomeWorldPicker.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/hub/lessons/HandHint.h"

DESCRIBE(HomeWorldPicker) { NEEDED(_scrollRect, _selectionItem) }

void HomeWorldPicker::onCreate() {
    StaticBus<Event_Minigame_World_Selected>::Subscribe(this, [this](auto&) { CloseForGood(); });
}

void HomeWorldPicker::onFirstFrame() {
    Ref<SceneObject> row = &_scrollRect->content()->object(), lastPlayed;
    for (const Ref<WorldConfig>& world : Worlds()) {
        Ref<SceneObject> card = World::instantiate(_selectionItem, row);
        card->setName(world->SceneName()); // for scripts
        card->get<IHomeWorldCard>()->Init(world);
        if (world->IsSelected()) lastPlayed = card;
    }
    if (!lastPlayed) return;
    _scrollRect->show(lastPlayed->get<Rect>());
    if (const Ref<HandHint> hint = lastPlayed->getBelow<HandHint>(true)) hint->Show(); // newcomers begin there
}
