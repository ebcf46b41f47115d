#include "game/dig/player/hud/DepthDisplayUI.h"

#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Shape.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/hub/race/CharacterMarkerUI.h"

namespace DiggerMode::Character::UI {

DESCRIBE(DepthDisplayUI) {
    NEEDED(characterMarkerPrototype, markersContainer)
    FIELDS(maxDepth, depthFormat, groundBands)
}

void DepthDisplayUI::onCreate() {
    ShowGround();
    AddCharacter(World::findByTag("Player"), true);
}

void DepthDisplayUI::ShowGround() {
    Ref<TerrainRuntime> ground = World::find<TerrainRuntime>(true);
    if (!ground) return;
    if (maxDepth <= 0) maxDepth = ground->object().position().y - ground->field().origin().y;
    for (size_t i = 0; groundBands && i < groundBands->childCount(); i++)
        groundBands->child(i)->get<Shape>()->setColor(TerrainRenderer::tintOf(ground->bare(int(i))));
}

void DepthDisplayUI::AddCharacter(Ref<SceneObject> character, bool isPlayer) {
    Ref<Movement::IDepthTracker> tracker = character ? character->get<Movement::IDepthTracker>() : nullptr;
    if (!tracker || std::ranges::count(characterMarkers, character, &CharacterMarkerData::character)) return;
    Ref<CharacterMarkerUI> marker =
        World::instantiate(characterMarkerPrototype, &markersContainer->object())->get<CharacterMarkerUI>();
    marker->SetIsPlayer(isPlayer);
    marker->SetCharacterReference(character);
    characterMarkers.insert(isPlayer ? characterMarkers.begin() : characterMarkers.end(), {character, marker});
    tracker->OnDepthChanged.add(marker.get(), [self = Ref<Self>(this), character](float depth) {
        if (self) self->UpdateCharacterDepth(character, depth);
    });
    UpdateCharacterDepth(character, tracker->CurrentDepth());
}

void DepthDisplayUI::RemoveCharacter(Ref<SceneObject> character) {
    auto found = std::ranges::find(characterMarkers, character, &CharacterMarkerData::character);
    if (found == characterMarkers.end()) return;
    World::destroy(&found->marker->object()); // and with it hears no more of the character
    characterMarkers.erase(found);
}

void DepthDisplayUI::UpdateCharacterDepth(Ref<SceneObject> character, float depth) {
    auto found = std::ranges::find(characterMarkers, character, &CharacterMarkerData::character);
    if (found == characterMarkers.end()) return;
    found->place = markersContainer->size().y * (0.5f - clamp01(depth / std::max(1.f, maxDepth)));
    found->marker->get<Rect>()->setAnchoredY(found->place);
    found->marker->UpdateHeightText(depth, depthFormat);
}

void DepthDisplayUI::onAfterFrame() {
    constexpr float labelHeight = 40; // units; whoever stands closer below somebody's face goes without a label
    for (size_t i = 1; i < characterMarkers.size(); i++)
        characterMarkers[i].marker->ShowHeightText(
            std::none_of(characterMarkers.begin(), characterMarkers.begin() + ptrdiff_t(i), [&](const auto& above) {
                return std::abs(above.place - characterMarkers[i].place) < labelHeight;
            }));
}

} // namespace DiggerMode::Character::UI
