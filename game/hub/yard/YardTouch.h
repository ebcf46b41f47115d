// Brings fingers into the yard, where no button lies: who is touched answers, flowers grow on the lawn, and a drag
// moves the eye.
#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class Template;
class YardHero;
class YardPets;

class YardTouch : public Component, public PointerClickHandler, public DragHandler {
    COMPONENT(YardTouch, Component)
    void onPointerClick(const PointerEvent& event) override;
    void onDrag(const PointerEvent& event) override;
    void onDragEnd(const PointerEvent& event) override;
    void Plant(vec3 place);

    Ref<YardPets> _pets;
    Ref<YardHero> _hero;
    std::vector<Ref<Template>> _flowers;
    int _most = 24; // flowers; the oldest makes room
    std::deque<Ref<SceneObject>> grown;
};
