// What lies before or behind the cut earth is shown upon it, so that all that one sees can be dug out. What lies
// farther gleams through. Whatever a stroke lays bare hangs in the hole until somebody touches it; a hole that was
// there before holds nothing. Beside the UndergroundItemSpawner.
#pragma once
#include "engine/render/world/WithEffects.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/buried/UndergroundItemSpawner.h"

class EarthCut;

class FindsOnCut : public WithEffects<Component> {
    COMPONENT(FindsOnCut, Component)
public:
    bool HasClaimed(vec3 place, float room) const;           // something is seen so near to a place on the cut
    void KeepFree(vec3 place) { keptFree.push_back(place); } // for this frame: somebody is on his way to dig there

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    bool HasRoom(const EarthCut& earth, vec3 place) const; // for one more
    bool IsStruck(vec3 place) const;
    void drawEffects(const View& view) override;

    Ref<SceneObject> _finder;
    std::vector<vec3> shown, gleaming; // on the cut, since the last frame
    std::vector<vec3> keptFree;        // there, too
    std::vector<TerrainEdit> strokes;  // since it was last seen
};
