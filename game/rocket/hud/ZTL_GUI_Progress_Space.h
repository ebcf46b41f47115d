// How far up the player is: a bar from the floor of the space that he is in to its top, with a mark for each layer.
// While he flies, it also tells what the landing will pay.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/core/components/SingletonComponent.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class Template;

// All heights are metres above the floor of the first space.
class ZTL_GUI_Progress_Space : public Component {
    COMPONENT(ZTL_GUI_Progress_Space, Component)
public:
    void TrySyncNowSpace(bool forceUpdate);            // to where he starts
    Ref<ZTL_SpaceConfig> TryUpdateSpace(float worldY); // to the one at that height, which it gives
    void SyncGUI();
    void ResetPointerYou() { _pointerYou->setAnchoredY(0); }
    void SyncPointerYou(float worldY); // glides there
    // Layers are of one size here, however high each is: 0 at its floor, 1 at its top.
    static float CalculateWorldProgressInSpace(const ZTL_SpaceConfig& space, float worldY);
    static float InverseLerpDouble(double a, double b, double v); // 0 at a, 1 at b

private:
    void onFirstFrame() override { TrySyncNowSpace(true); }
    void onAfterFrame() override;
    void ShowBest();
    void ShowRecord();
    void ShowSpace(const Ref<ZTL_SpaceConfig>& space);

    Ref<Image> _imgLayerSpace, _imgNextSpace;
    Ref<Text> _txtSpaceCurrent, _txtSpaceNext;
    Ref<Rect> _layers;           // the bar; each layer gets a mark on it
    Ref<Template> _layerItem;    // with a text for its height
    Ref<Rect> _pointerYou;       // glides after the player
    Ref<Image> _imgYou;          // his face
    Ref<Rect> _best;             // how high he has been, in this space
    Ref<SceneObject> _goTakeOff; // there while he flies
    Ref<Text> _txtCoin;
    Ref<Rect> _record; // round it, from where on it is one
    Ref<ZTL_SpaceConfig> _spaceNow, _spaceNext;
};

// The way through the present space, from left to right.
class ZTL_GUI_ProgressSpaceLayer : public SingletonComponent<ZTL_GUI_ProgressSpaceLayer> {
    COMPONENT(ZTL_GUI_ProgressSpaceLayer, SingletonComponent<ZTL_GUI_ProgressSpaceLayer>)
public:
    void UpdateProgress();

private:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;
};
