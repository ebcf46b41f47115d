// Somebody's depth on its own, without a bar: a picture and a text. The player's has another colour and a sign.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"

namespace DiggerMode::Character::UI {

class DepthMarkerUI : public Component {
    COMPONENT(DepthMarkerUI, Component)
public:
    void SetIsPlayer(bool isPlayer);
    void SetCharacterReference(Ref<SceneObject> character) { characterReference = character; }
    void ShowDepthText(bool show);

    // Given, and not called by the game yet
    bool IsPlayerMarker() const { return isPlayer; }
    Ref<SceneObject> GetCharacterReference() const { return characterReference; }
    void UpdateDepthText(float depth, const std::string& format);
    void SetMarkerColor(Color color); // the player's stays

private:
    void onCreate() override;

    Ref<Image> markerIcon;
    Ref<Text> depthText;
    Ref<SceneObject> playerIndicator;
    bool showDepthText = true;
    Color playerColor{1, 0.92f, 0.016f}, defaultColor;

    Ref<SceneObject> characterReference;
    bool isPlayer = false;
};

} // namespace DiggerMode::Character::UI
