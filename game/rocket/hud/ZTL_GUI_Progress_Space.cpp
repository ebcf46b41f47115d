/*
 * Draws the bar of the space the player is in: marks for its layers, his pointer, his best height
 * and the height of this flight. After each frame the world height picks the space; a new one
 * rebuilds the marks through ShowSpace() and SyncGUI(), while the rest is refreshed every time.
 * The frame ends by writing ZTL_Static::SpaceProgress, whose change event moves the slider of the
 * second class. Places on the bar go through a square root, so a quarter of the height lies at
 * half the bar.
 */
#include "game/rocket/hud/ZTL_GUI_Progress_Space.h"

#include <ranges>

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_GUI_Progress_Space) {
    NEEDED(_layers, _layerItem, _pointerYou, _best, _imgYou, _goTakeOff, _record, _txtCoin, _txtSpaceCurrent,
           _txtSpaceNext, _imgLayerSpace, _imgNextSpace)
    OPERATIONS(TrySyncNowSpace, SyncGUI, ResetPointerYou, SyncPointerYou)
}
DESCRIBE(ZTL_GUI_ProgressSpaceLayer) {
    d.ignored("root", "imgFill", "rect", "pointer"); // its slider has them
}

// Low heights get more room than high ones: the first flights are seen to lead somewhere, too.
static float onBar(float part) { return std::sqrt(part); }

void ZTL_GUI_Progress_Space::onAfterFrame() {
    if (!ZTL_Static::Player) return;
    const float worldY = ZTL_Static::Player->get<FlightMeter>()->WorldY();
    // Must come first: SyncPointerYou() and ShowBest() use the _spaceNow that it sets.
    const Ref<ZTL_SpaceConfig> space = TryUpdateSpace(worldY);
    SyncPointerYou(worldY);
    ShowBest();
    if (auto skin = ZTL_Static::Player->object().getBelow<ISkinWearer>()) _imgYou->setSprite(skin->Avatar());
    _txtCoin->setText(UtilsNumber::FormatWithSeparator(ZTL_Static::MaxLogicHeightReached.value()));
    _goTakeOff->setActive(ZTL_Static::Player->Character()->IsTakenOff());
    _txtCoin->object().setActive(ZTL_Static::MaxLogicHeightReached.value() >= 1); // nobody flies for a nought
    // Two of the same would say that he gets nowhere.
    _txtSpaceNext->object().setActive(_txtSpaceNext->text() != _txtSpaceCurrent->text());
    ShowRecord();
    ZTL_Static::SpaceProgress.setValue(CalculateWorldProgressInSpace(*space, worldY));
}

void ZTL_GUI_Progress_Space::ShowBest() {
    const float part = _spaceNow->GetNormalizedUIPositionByLogicHeight(Game::Data_ZTL::BestHight().value());
    // A best height at or beyond either end of this space gets no mark.
    _best->object().setActive(part > 0 && part < 1);
    _best->setAnchoredY(onBar(part) * _layers->size().y);
}
void ZTL_GUI_Progress_Space::ShowRecord() {
    constexpr float stars = 230; // of the interface: room for one on either side of the number
    _record->object().setActive(ZTL_Static::Player->get<FlightMeter>()->IsRecord());
    // The width follows the text, so the stars keep their distance as the number gets longer.
    _record->setSizeDelta({_txtCoin->preferredSize().x + stars, _record->sizeDelta().y});
}

// Goes by the current space of the factory, not by the height of the player as TryUpdateSpace()
// does. Forcing redraws the bar even if the space is the same.
void ZTL_GUI_Progress_Space::TrySyncNowSpace(bool forceUpdate) {
    if (const Ref<ZTL_SpaceConfig> space = Factory_ZTL_Space::Current(); forceUpdate || space != _spaceNow)
        ShowSpace(space);
}
Ref<ZTL_SpaceConfig> ZTL_GUI_Progress_Space::TryUpdateSpace(float worldY) {
    const Ref<ZTL_SpaceConfig> space = Factory_ZTL_Space::GetSpaceByWorldY(worldY);
    if (space != _spaceNow) ShowSpace(space);
    return space;
}
void ZTL_GUI_Progress_Space::ShowSpace(const Ref<ZTL_SpaceConfig>& space) {
    _spaceNow = space;
    _spaceNext = Factory_ZTL_Space::Next();
    SyncGUI();
}

void ZTL_GUI_Progress_Space::SyncPointerYou(float worldY) {
    const float above = worldY - Factory_ZTL_Space::GetWorldYOfSpace(*_spaceNow),
                place = _pointerYou->anchoredPosition().y;
    const float target = onBar(_spaceNow->GetNormalizedByWorldY(above)) * _layers->size().y;
    // Glides instead of jumping: a frame of 0.02 seconds covers a fifth of the way left. The clamp
    // makes frames of 0.1 seconds or more land on the target, not beyond it.
    _pointerYou->setAnchoredY(place + (target - place) * clamp01(gameClock.deltaTime * 10));
}

// Gives each layer an equal share, however high it is. With heights 0, 100, 300 and 1000, being
// 200 up is halfway through the second of three layers: (1 + 0.5) / 3 = 0.5. The list must not be
// empty.
float ZTL_GUI_Progress_Space::CalculateWorldProgressInSpace(const ZTL_SpaceConfig& space, float worldY) {
    const std::vector<float>& heights = space.GetLayerWorldHeightsCached();
    const float above = worldY - Factory_ZTL_Space::GetWorldYOfSpace(space);
    const int last = int(heights.size()) - 1;
    if (above <= heights.front()) return 0;
    // These two returns also keep the loop below inside the list, and a list of one height never
    // gets as far as the division by last, which would be 0.
    if (above >= heights.back()) return 1;
    int layer = 0;
    while (above >= heights[layer + 1]) layer++;
    return (float(layer) + InverseLerpDouble(heights[layer], heights[layer + 1], above)) / float(last);
}
float ZTL_GUI_Progress_Space::InverseLerpDouble(double a, double b, double v) {
    // Bounds that practically coincide would divide by zero.
    return std::abs(b - a) < 0.0001 ? 0 : float((v - a) / (b - a));
}

void ZTL_GUI_Progress_Space::SyncGUI() {
    if (!_spaceNow) return;
    ResetPointerYou();
    _imgLayerSpace->setSprite(_spaceNow->IconLayerSpace);
    _imgNextSpace->setSprite(_spaceNow->IconNextSpace);
    _txtSpaceCurrent->setText(_spaceNow->SpaceName());
    _txtSpaceNext->setText(_spaceNext ? _spaceNext->SpaceName() : "Milky Way");
    while (_layers->object().childCount()) World::destroyNow(_layers->object().child(0));
    constexpr float room = 50; // of the interface; marks that lie closer to the one above stay hidden
    float above = INFINITY;
    // Goes from the top down and leaves out the first layer. The highest mark always shows, as it
    // is compared with infinity.
    for (const ZTL_SpaceLayer& layer : _spaceNow->Infos() | std::views::drop(1) | std::views::reverse) {
        const float part = _spaceNow->GetNormalizedUIPositionByLogicHeight(layer.LogicHeight());
        const float place = onBar(part) * _layers->size().y;
        Ref<SceneObject> mark = World::instantiate(_layerItem, &_layers->object());
        mark->get<Rect>()->setAnchoredY(place);
        if (Ref<Text> text = mark->getBelow<Text>(true)) text->setText(layer.LogicHeightStr());
        const Ref<Image> picture = mark->getBelow<Image>(true);
        picture->setSprite(layer.Picture);
        picture->object().setActive(bool(layer.Picture));
        mark->setActive(above - place >= room);
        // Hidden marks don't count: with places 400, 370 and 340 the second is hidden, but the
        // third is measured from 400 and shows.
        if (mark->activeSelf()) above = place;
    }
}

void ZTL_GUI_ProgressSpaceLayer::onCreate() {
    SingletonComponent::onCreate();
    ZTL_Static::SpaceProgress.eventValueChanged.add(this, &ZTL_GUI_ProgressSpaceLayer::UpdateProgress);
    // Sets the slider once by hand, as the event comes only with the next change.
    UpdateProgress();
}
void ZTL_GUI_ProgressSpaceLayer::UpdateProgress() { get<Slider>()->setValue(ZTL_Static::SpaceProgress.value()); }
