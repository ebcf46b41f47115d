/*
 * Places a marker on the race bar for each character that has a depth tracker, and colours the
 * bar's bands like the ground. ShowGround settles the scale and listens for repainting;
 * AddCharacter ties each tracker's changes to UpdateCharacterDepth, which turns depth into a place
 * on the bar.
 */
#include "game/dig/player/hud/DepthDisplayUI.h"

#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/ui/elements/Shape.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/race/CharacterMarkerUI.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DepthDisplayUI) {
    FIELDS(maxDepth, depthFormat, groundBands)
    d.ignored("depthImage", "showPlayerDepthText", "showBotDepthText", "alwaysVisible"); // markers know what they show
}

void DepthDisplayUI::onCreate() {
    ShowGround();
    RaceBar::onCreate();
}

void DepthDisplayUI::ShowGround() {
    Ref<TerrainRuntime> ground = World::find<TerrainRuntime>(true);
    if (!ground) return;
    // A ground object at height 0 over a field origin at -200 gives 200 metres.
    if (maxDepth <= 0) maxDepth = ground->object().position().y - ground->field().origin().y;
    if (auto earth = ground->get<EarthCut>()) earth->repainted.add(this, &Self::ShowEarth);
    Ref<DigMode_World_Config> world = DigMode_Static::CurrentWorld();
    if (world && world->Earth()) ShowEarth(*world->Earth());
}

void DepthDisplayUI::ShowEarth(const EarthLook& earth) {
    // Band i takes the dust colour of layer i, so the order of the children matters, and each
    // needs a Shape.
    for (size_t i = 0; groundBands && i < groundBands->childCount(); i++)
        groundBands->child(i)->get<Shape>()->setColor(earth.layer(int(i)).dust());
}

void DepthDisplayUI::AddCharacter(Ref<SceneObject> character, bool isPlayer) {
    Ref<Movement::IDepthTracker> tracker = character ? character->get<Movement::IDepthTracker>() : nullptr;
    Ref<CharacterMarkerUI> marker = tracker ? AddMarker(character, isPlayer) : nullptr;
    if (!marker) return;
    marker->ShowHeightText(false); // places tell enough
    // Subscribed in the marker's name, not the bar's, hence the check that the bar still exists.
    tracker->OnDepthChanged.add(marker.get(), [self = Ref<Self>(this), character](float depth) {
        if (self) self->UpdateCharacterDepth(character, depth);
    });
    // Places the marker now, without waiting for the first change of depth.
    UpdateCharacterDepth(character, tracker->CurrentDepth());
}

void DepthDisplayUI::UpdateCharacterDepth(Ref<SceneObject> character, float depth) {
    // The surface is 1 and the foot 0: 2500 of 10000 metres gives 0.75. Deeper than maxDepth goes
    // below 0, and the floor of 1 metre prevents division by zero.
    PlaceMarker(character, 1 - depth / std::max(1.f, maxDepth), depth, depthFormat);
}

} // namespace DiggerMode::Character::UI
