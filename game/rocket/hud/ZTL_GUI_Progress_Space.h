// How far up the player is: a bar from the floor of the space that he is in to its top, with a mark for each layer.
// While he flies, it also tells what the landing will pay.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class Template;

class ZTL_GUI_Progress_Space : public Component {
    COMPONENT(ZTL_GUI_Progress_Space, Component)
    void onAfterFrame() override;
    void ShowSpace(const Ref<ZTL_SpaceConfig>& space);

    Ref<Image> _imgLayerSpace, _imgNextSpace;
    Ref<Text> _txtSpaceCurrent, _txtSpaceNext;
    Ref<Rect> _layers;           // the bar; each layer gets a mark on it
    Ref<Template> _layerItem;    // with a text for its height
    Ref<Rect> _pointerYou;       // glides after the player
    Ref<SceneObject> _goTakeOff; // there while he flies
    Ref<Text> _txtCoin;
    Ref<Slider> _progress; // each layer fills as much of it, however high it is
    Ref<ZTL_SpaceConfig> _spaceNow;
    float _place = 0; // of the pointer
};
