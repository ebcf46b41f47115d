#include "game/rocket/hud/ZTL_GUI_Progress_Space.h"

#include <ranges>

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_Static.h"

DESCRIBE(ZTL_GUI_Progress_Space) {
    NEEDED(_layers, _layerItem, _pointerYou, _goTakeOff, _txtCoin, _txtSpaceCurrent, _txtSpaceNext, _imgLayerSpace,
           _imgNextSpace, _progress)
}

void ZTL_GUI_Progress_Space::onAfterFrame() {
    Ref<FlightMeter> flight = ZTL_Static::Player ? ZTL_Static::Player->get<FlightMeter>() : nullptr;
    if (!flight) return;
    const auto [space, height] = flight->Where();
    if (space != _spaceNow) ShowSpace(space);
    const float target = clamp01(height / std::max(1.0f, space->RealWorldHeight())) * _layers->size().y;
    _place += (target - _place) * clamp01(gameClock.deltaTime * 10);
    _pointerYou->setAnchoredY(_place);
    _goTakeOff->setActive(ZTL_Static::Player->IsTakenOff());
    _txtCoin->setText(UtilsNumber::FormatWithSeparator(ZTL_Static::MaxLogicHeightReached.value()));
    _progress->setValue(ZTL_Static::SpaceProgress.value());
}

void ZTL_GUI_Progress_Space::ShowSpace(const Ref<ZTL_SpaceConfig>& space) {
    _spaceNow = space;
    _place = 0;
    const Ref<ZTL_SpaceConfig> next = Factory_ZTL_Space::Next();
    _txtSpaceCurrent->setText(space->SpaceName());
    _txtSpaceNext->setText(next ? next->SpaceName() : "Milky Way");
    _imgLayerSpace->setSprite(space->IconLayerSpace);
    _imgNextSpace->setSprite(space->IconNextSpace);
    while (_layers->object().childCount()) World::destroyNow(_layers->object().child(0));
    constexpr float room = 50; // of the interface; marks that lie closer to the one above stay hidden
    float above = INFINITY;
    for (const ZTL_SpaceLayer& layer : space->Infos() | std::views::drop(1) | std::views::reverse) {
        const float part =
            space->GetWorldHeightForLogicHeight(layer.LogicHeight()) / std::max(1.0f, space->RealWorldHeight());
        const float place = part * _layers->size().y;
        Ref<SceneObject> mark = World::instantiate(_layerItem, &_layers->object());
        mark->get<Rect>()->setAnchoredY(place);
        if (Ref<Text> text = mark->getBelow<Text>()) text->setText(layer.LogicHeightStr());
        mark->setActive(above - place >= room);
        if (mark->active()) above = place;
    }
}
