// The race to the bottom: a bar in the colours of the ground, and beside it everybody who digs, as deep as they are.
#pragma once
#include "engine/scene/Component.h"

class CharacterMarkerUI;
class Rect;
class Template;

namespace DiggerMode::Character::UI {

class DepthDisplayUI : public Component {
    COMPONENT(DepthDisplayUI, Component)
public:
    // Only those with an IDepthTracker take part, and each once. The scene's player does from the start.
    void AddCharacter(Ref<SceneObject> character, bool isPlayer);
    void RemoveCharacter(Ref<SceneObject> character);

private:
    struct CharacterMarkerData {
        Ref<SceneObject> character;
        Ref<CharacterMarkerUI> marker;
        float place = 0; // on the bar, from its middle upwards
    };
    void onCreate() override;
    void onAfterFrame() override;
    void ShowGround();
    void UpdateCharacterDepth(Ref<SceneObject> character, float depth);

    float maxDepth = 0; // metres at the bar's foot; 0: as deep as the scene's ground
    std::string depthFormat = "{0:0}m";
    Ref<Template> characterMarkerPrototype;
    Ref<Rect> markersContainer;   // as high as the bar
    Ref<SceneObject> groundBands; // one below the other, as many as a world has grounds

    std::vector<CharacterMarkerData> characterMarkers; // the player first; others lie the lower the later they came
};

} // namespace DiggerMode::Character::UI
