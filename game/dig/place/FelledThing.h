// A giant thing that strokes at its foot loosen, until it falls into the digger's hole and onto his head.
#pragma once
#include "game/dig/place/GiantThing.h"

class FelledThing : public GiantThing {
    COMPONENT(FelledThing, GiantThing)
    void onFirstFrame() override;
    void onFrame() override;
    bool LeavesShafts() const override { return _strokes == 0; }
    void WaitForHim();
    void Loosen(vec3 hole);
    void Fall(vec3 hole);
    void FallInto(vec3 hole);
    void FallOn(Ref<SceneObject> digger);

    int _strokes = 3;          // that fell it, once a visit
    float _foot = 11;          // metres round it in which they count
    std::string _cry;          // of whoever sees it fall
    std::optional<vec3> _hole; // that it falls into, as soon as he has time for it
    bool _isBelow = false;     // he is
    bool _isShown = false;     // how it leaps into the hole
};
