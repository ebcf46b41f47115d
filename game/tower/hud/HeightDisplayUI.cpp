/*
 * Moves markers along a race bar as their climbers gain height. Each climber with a HeightTracker
 * gets a marker, which is placed anew whenever his height changes. Anybody without a tracker is
 * passed over.
 */
#include "game/tower/hud/HeightDisplayUI.h"

#include "game/hub/race/CharacterMarkerUI.h"
#include "game/tower/climber/TowerHeightTracker.h"

using RiridAzaDuvu::Character::Movement::HeightTracker;

DESCRIBE(HeightDisplayUI) { FIELDS(roof, maxHeight, showPlayerHeightText, showBotHeightText, heightFormat) }

void HeightDisplayUI::AddCharacter(Ref<SceneObject> character, bool isPlayer) {
    Ref<HeightTracker> tracker = character ? character->get<HeightTracker>() : nullptr;
    Ref<CharacterMarkerUI> marker = tracker ? AddMarker(character, isPlayer) : nullptr;
    if (!marker) return;
    marker->ShowHeightText(isPlayer ? showPlayerHeightText : showBotHeightText);
    tracker->OnHeightChanged.add(marker.get(), [self = Ref<Self>(this), character](float height) {
        if (self) self->UpdateCharacterHeight(character, height);
    });
    // Places the marker at once, without waiting for the first change of height.
    UpdateCharacterHeight(character, tracker->CurrentHeight());
}

void HeightDisplayUI::UpdateCharacterHeight(Ref<SceneObject> character, float height) {
    const float top = roof ? character->get<HeightTracker>()->HeightOf(*roof) : maxHeight;
    // A height of 2500 below a top of 10000 gives 0.25. A top under 1 counts as 1, so nothing is
    // divided by zero.
    PlaceMarker(character, height / std::max(1.f, top), height, heightFormat);
}
