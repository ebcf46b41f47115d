// While the hero is below the lawn, the earth before him is cut away like a slice of cake: one sees him in his hole
// from the side, and round it, on the cut, all that sticks in the earth. Beside the TerrainRuntime.
#pragma once
#include "engine/render/world/EarthLook.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/render/world/passes/EarthFace.h"

class EarthCut : public Component {
    COMPONENT(EarthCut, Component)
public:
    static Ref<EarthCut> present(); // the scene's; none where the earth has no layers to show

    // Before it is created: the ground's layers, and how far down they reach.
    void setLook(Ref<EarthLook> look, float depth) { _look = std::move(look), _depth = depth; }
    Event<const EarthLook&> repainted;
    void repaint(Ref<EarthLook> look) { next = std::move(look); } // as soon as nobody is in the earth any more
    const EarthLayer& layerAt(float height) const { return _look->at(depthOf(height) / _depth); }
    float depth() const { return _depth; }
    float depthOf(float height) const { return object().position().y - height; } // metres below the lawn

    // Opens the earth before somebody, until it is closed. `hero` has his soles half a metre below his place. The cut
    // goes through `seen`, too, as far as it may.
    void open(Ref<SceneObject> hero, std::optional<vec3> seen = {}) { wanted = std::move(hero), alsoSeen = seen; }
    void close() { wanted = nullptr; }
    bool hides(const SceneObject& hero) const; // from the player's eye, as long as the earth is whole
    bool isOpen() const { return opening > 0; }
    bool isWide() const { return opening == 1; } // the cut has run up to the hero

    // The cut is an upright plane that faces the eye. It goes along with both; these tell where it is since the last
    // frame's end.
    vec3 point() const { return cut.point; }                     // right before the hero
    vec3 toEye() const { return cut.toEye; }                     // level, of length 1
    float before(vec3 place) const { return cut.before(place); } // metres towards the eye; below 0 behind it
    vec3 onCut(vec3 place) const { return place - cut.toEye * cut.before(place); } // where something appears on it
    float radiusOn(vec3 hole, float radius) const;  // of what the cut shows of it; 0 for none
    vec3 seenOnCut(vec3 place, float metres) const; // what covers that place in the picture, so far before the cut
    // The place itself, or the nearest one towards the hero where a ball lies in the hole that one sees; none near.
    std::optional<vec3> inHole(vec3 middle, float radius) const;
    // For what lies strewn on the cut alone: metres along it, and the height. They go along with the patterns of the
    // earth, which stand still at the hero when the eye turns.
    vec2 strewnAt(vec3 place) const;
    vec3 placeOf(vec2 strewn) const;
    // Metres from a point in the earth to the nearest hole or the lawn: 0 within one, and 1 for all that is farther.
    float toHole(vec3 place) const;

    // A round hollow in the earth, for this frame only, or one that somebody has dug from above: its tail closes over
    // him. Eight at most.
    void hollow(vec3 place, float radius) { burrows.push_back({onCut(place), radius, false}); }
    void burrow(vec3 place) { burrows.push_back({onCut(place), 1.3f, true}); }
    float toBurrow(vec3 place) const; // metres from a place on the cut to the nearest one; below 0 within it

    static void showPresent(); // hands the frame's cut and burrows to the renderer

private:
    bool isWhole() const { return _look && ground && shown; }
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onAfterFrame() override;
    void paint();
    float roomBefore(vec3 soles) const;
    float widest(vec3 hero, float room) const;
    float widthAt(vec3 middle) const;

    Ref<EarthLook> _look, next;
    float _depth = 80; // metres

    Ref<TerrainRuntime> ground;
    Ref<TerrainRenderer> shown;
    Ref<SceneObject> wanted, hero;
    std::optional<vec3> alsoSeen;
    EarthFace::Cut cut;
    float opening = 0;               // 0 closed, 1 wide open
    float room = EarthFace::inFront; // metres from the hero to the cut
    std::vector<EarthFace::Burrow> burrows;
};
