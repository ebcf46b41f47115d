// Somebody on a race bar: a face, and how far they have come. The player's marker looks different from all others.
#pragma once
#include "engine/scene/Component.h"

class ISkinWearer;
class Image;
class Text;

class CharacterMarkerUI : public Component {
    COMPONENT(CharacterMarkerUI, Component)
public:
    void SetIsPlayer(bool isPlayer); // the player's lies over all others, anybody else's below those there are
    void SetCharacterReference(Ref<SceneObject> character);
    void SetIcon(const Sprite& face);
    void ShowHeightText(bool show);
    void UpdateHeightText(float height, const std::string& format);
    void UpdateIconFromCurrentSkin();

private:
    Ref<SceneObject> _player, _npc;             // one of them is seen; each has a picture and a text
    Sprite _defaultPlayerIcon, _defaultNPCIcon; // for who has no picture
    Ref<Image> characterBGImage;                // behind both, if there is one
    Sprite characterBG, npcBG;
    bool isPlayerMarker = false;
    Ref<Image> characterIcon; // of the one that is seen, like the text
    Ref<Text> heightText;
    Ref<ISkinWearer> skinContainer;
};
