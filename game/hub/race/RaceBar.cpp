/*
 * Keeps one marker for each participant of a race and moves it along the bar. Derived classes
 * decide in AddCharacter() who takes part, create markers with AddMarker() and report progress
 * through PlaceMarker(), which also plays a sound at the player's distance marks. All of them
 * share characterMarkers, where the player's entry comes first.
 */
#include "game/hub/race/RaceBar.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/race/CharacterMarkerUI.h"

DESCRIBE(RaceBar) {
    FIELDS(characterMarkerPrototype, markersContainer, markerHorizontalOffset, markerVerticalOffset,
           useSliderFillForPositioning, invertVerticalPosition, markSound)
    OPERATIONS(RemoveAllCharacters)
    for (const char* name : {"towerSlider", "depthSlider"}) d.also(name, "markersContainer");
}

// The container must be known before the player is added, since AddMarker() puts the marker into
// it.
void RaceBar::onCreate() {
    if (!markersContainer) markersContainer = get<Rect>();
    SetReferencesToPlayer(World::findByTag("Player"));
}

// Looks only at the first entry, which relies on AddMarker() inserting the player at the front.
// The same player again changes nothing.
void RaceBar::SetReferencesToPlayer(Ref<SceneObject> player) {
    if (!player) return;
    const bool hasPlayer = !characterMarkers.empty() && characterMarkers[0].isPlayer;
    if (hasPlayer && characterMarkers[0].character == player) return;
    if (hasPlayer) RemoveCharacter(characterMarkers[0].character);
    AddCharacter(player, true);
}

// Gives null for a character that has a marker or when there is no prototype, so callers must
// check the result.
Ref<CharacterMarkerUI> RaceBar::AddMarker(Ref<SceneObject> character, bool isPlayer) {
    const bool isThere = std::ranges::count(characterMarkers, character, &CharacterMarkerData::character);
    if (isThere || !characterMarkerPrototype) return nullptr;
    Ref<CharacterMarkerUI> marker =
        World::instantiate(characterMarkerPrototype, &markersContainer->object())->get<CharacterMarkerUI>();
    marker->SetIsPlayer(isPlayer);
    marker->SetCharacterReference(character);
    const Ref<Rect> place = marker->get<Rect>();
    place->setAnchoredX(place->anchoredPosition().x + markerHorizontalOffset);
    characterMarkers.insert(isPlayer ? characterMarkers.begin() : characterMarkers.end(),
                            {character, marker, isPlayer});
    return marker;
}

void RaceBar::RemoveCharacter(Ref<SceneObject> character) {
    auto found = std::ranges::find(characterMarkers, character, &CharacterMarkerData::character);
    if (found == characterMarkers.end()) return;
    World::destroy(&found->marker->object()); // and with it hears no more of the character
    characterMarkers.erase(found);
}

// RemoveCharacter() takes its Ref by value, so erasing the entry it came from does no harm.
void RaceBar::RemoveAllCharacters() {
    while (!characterMarkers.empty()) RemoveCharacter(characterMarkers.back().character);
}

void RaceBar::PlaceMarker(Ref<SceneObject> character, float height, float metres, const std::string& format) {
    auto found = std::ranges::find(characterMarkers, character, &CharacterMarkerData::character);
    if (found == characterMarkers.end()) return;
    const Ref<Rect> track = useSliderFillForPositioning ? markersContainer : get<Rect>();
    // Positions count from the track's middle: on a track 400 high, height 0.25 gives (0.25 - 0.5)
    // * 400 = -100, and 100 when inverted, before the offset. Values outside 0 to 1 stop at the
    // ends.
    const float part = clamp01(invertVerticalPosition ? 1 - height : height);
    found->marker->get<Rect>()->setAnchoredY(track->size().y * (part - 0.5f) + markerVerticalOffset);
    found->marker->UpdateHeightText(metres, format);
    if (found->isPlayer) CountMarks(metres);
}

// One sound however many marks are passed at once: from 8 to 45 metres it plays once, and nextMark
// goes 10, 20, 40, 80. Falling below 5 metres starts again at 10; a smaller fall repeats no mark.
void RaceBar::CountMarks(float metres) {
    if (metres < firstMark / 2) nextMark = firstMark; // back at the start, he begins anew
    if (metres < nextMark) return;
    AudioManager::Play(markSound, false);
    while (nextMark <= metres) nextMark *= 2;
}
