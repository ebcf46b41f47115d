// The model of a tool in somebody's hand.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/task/Task.h"

class HeldModel : public Component {
    COMPONENT(HeldModel, Component)
public:
    Ref<SceneObject> CurrentModel() const { return _model.model(); }
    static Task<> FreeHands(); // the player's, while he is portrayed
    bool IsModelLoaded() const { return bool(CurrentModel()); }
    void SetupModel(const Ref<SceneObject>& model); // puts it into the hand
    void SetAttachPoint(Ref<SceneObject> point) { attachPoint = point, SetupModel(CurrentModel()); }
    void SetPositionOffset(vec3 metres) { positionOffset = metres, SetupModel(CurrentModel()); }
    void SetRotationOffset(vec3 degrees) { rotationOffset = degrees, SetupModel(CurrentModel()); }

    // Given, and not called by the game yet
    void SetScale(vec3 size) { scale = size, SetupModel(CurrentModel()); }
    void CleanupCurrentModel() { _model.clear(); }

protected:
    void onCreate() override; // classes that override it call it first
    void Show(const AssetRef& model) { _model.show(model, attachPoint); }

    Ref<SceneObject> attachPoint; // the own object when not given

private:
    vec3 positionOffset{0}, rotationOffset{0}, scale{1};
    ModelSlot _model;
};
