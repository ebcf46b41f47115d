// A pet alive in a window: it looks about, sits down and falls asleep; a finger that strokes it makes it hop, and one
// that pulls turns it round.
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/pointer/PointerEvent.h"

class AnimationMachine;
class Animator;
class Image;
class LivePicture;

class LivingPet : public Component, public PointerClickHandler, public DragHandler {
    COMPONENT(LivingPet, Component)
public:
    // By its template; the picture stands in until the pet is there. The size is a multiple of its usual one.
    void Show(const AssetRef& pet, const Sprite& picture, float size = 1);
    void StepAside(); // for a moment somebody else is shown in its place

private:
    void onFrame() override;
    void onPointerClick(const PointerEvent&) override;
    void onDragBegin(const PointerEvent&) override { _isHeld = true; }
    void onDrag(const PointerEvent& event) override;
    void onDragEnd(const PointerEvent&) override { _isHeld = false; }
    void Enter();
    void Hop(int turns);

    Ref<LivePicture> _picture;
    Ref<Image> _still;
    Ref<AnimationMachine> _movement;

    std::string _model; // that is wanted
    bool _isHere = false;
    Ref<Animator> _figure;
    Tween _hop, _aside;
    float _size = 1, _turn = 0; // degrees away from the eye
    bool _isHeld = false;
    int _strokes = 0;
};
