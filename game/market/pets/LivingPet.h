// A pet alive in a window: it looks about, sits down and falls asleep; a finger that strokes it makes it hop, and one
// that pulls turns it round.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"

class AnimationMachine;
class Animator;
class Image;
class LivePicture;
class PetKind;

class LivingPet : public Component, public PointerClickHandler, public DragHandler {
    COMPONENT(LivingPet, Component)
public:
    void Show(const PetKind& kind, float size = 1); // times its usual one

private:
    void onCreate() override;
    void onFrame() override;
    void onPointerClick(const PointerEvent&) override;
    void onDragBegin(const PointerEvent&) override { _isHeld = true; }
    void onDrag(const PointerEvent& event) override;
    void onDragEnd(const PointerEvent&) override { _isHeld = false; }
    void Enter(Ref<SceneObject> pet);
    void Hop(int turns);

    Ref<LivePicture> _picture;
    Ref<Image> _still; // until the pet is there
    Ref<AnimationMachine> _movement;

    ModelSlot _pet;
    AssetRef _shown;
    Ref<Animator> _figure;
    Tween _hop;
    float _size = 1, _turn = 0; // degrees away from the eye
    bool _isHeld = false;
    int _strokes = 0;
};
