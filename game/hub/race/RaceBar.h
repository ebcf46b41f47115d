// A race bar: a marker for everybody who takes part, as far along it as they have come. Each minigame says what counts.
#pragma once
#include "game/core/audio/AudioConfig.h"

class CharacterMarkerUI;
class Rect;
class Template;

class RaceBar : public Component {
    COMPONENT(RaceBar, Component)
public:
    // Only those who know how far they have come take part, and each once.
    virtual void AddCharacter(Ref<SceneObject> character, bool isPlayer) = 0;
    void RemoveCharacter(Ref<SceneObject> character);
    void AddBot(Ref<SceneObject> bot) { AddCharacter(bot, false); }
    void RemoveBot(Ref<SceneObject> bot) { RemoveCharacter(bot); }
    void SetReferencesToPlayer(Ref<SceneObject> player); // in place of the one before

    // Given, and not called by the game yet
    void RemoveAllCharacters();

protected:
    struct CharacterMarkerData {
        Ref<SceneObject> character;
        Ref<CharacterMarkerUI> marker;
        bool isPlayer = false;
    };
    // None for who takes part already.
    Ref<CharacterMarkerUI> AddMarker(Ref<SceneObject> character, bool isPlayer);
    // At 0 somebody stands at the bar's foot, at 1 on its top; the label tells the metres.
    void PlaceMarker(Ref<SceneObject> character, float height, float metres, const std::string& format);

    void onCreate() override; // the scene's player takes part from the start

    std::vector<CharacterMarkerData> characterMarkers; // the player first; others lie the lower the later they came

private:
    void CountMarks(float metres);

    Ref<Template> characterMarkerPrototype;                     // without one nobody is seen
    Ref<Rect> markersContainer;                                 // as high as the way up; the bar when not given
    float markerHorizontalOffset = 0, markerVerticalOffset = 0; // units, for all markers
    bool useSliderFillForPositioning = true;                    // otherwise they go as far as the bar's own rim
    bool invertVerticalPosition = false;                        // the start is on top
    Ref<AudioConfig> markSound;                                 // the player has come 10 metres far, 20, 40, 80 ...
    float nextMark = firstMark;                                 // metres
    static constexpr float firstMark = 10;
};
