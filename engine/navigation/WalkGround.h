// Where characters can walk in this scene: in a box round its object, for those on its object's layer.
#pragma once
#include "engine/navigation/WalkMesh.h"
#include "engine/scene/Component.h"

struct WalkPath {
    bool failed = true;
    std::vector<vec3> corners; // from start to goal, both included
};

// Looks at the solids when it is switched on, after all others of its scene or template. What it makes of them is kept
// among the things that can be made again at any time, and taken from there as long as they are the same. Or it is made
// while one plays, a tile in each frame: nobody waits for places that he may never see.
class WalkGround : public Component {
    COMPONENT(WalkGround, Component)
public:
    // Of those that are switched on, the one whose box is nearest to the place.
    static Ref<WalkGround> around(vec3 place);
    const WalkMesh& mesh() const { return *_mesh; }
    // Where the way turns between two places, or to where one comes near to the second on foot; nowhere on a straight
    // one, and where nobody knows any.
    // Who isn't to go round the thing that stands there, such as a trampoline, runs straight at it.
    static std::vector<vec3> turns(vec3 from, vec3 to, bool goesRound = true);
    // Where he goes first from here: to the next of these turns, or to the end of his way.
    static vec3 next(const std::vector<vec3>& turns, vec3 here, vec3 end);

    void bake(); // after the scene was built further
    // Takes what WalkMesh::save() gave. Damaged bytes are refused, and the old mesh stays.
    bool load(std::string_view bytes);

private:
    void onEnable() override;
    void onFrame() override;
    void onDisable() override;
    Bounds area() const;
    WalkShape shape() const;
    std::string fileName() const;

    vec3 _size{60, 20, 60};
    float _radius = 0.4f, _height = 1.6f, _step = 0.3f, _slope = 55, _tile = 12; // as in WalkShape
    bool _whilePlaying = false;
    std::shared_ptr<WalkMesh> _mesh = std::make_shared<WalkMesh>();

    friend Task<WalkPath> requestPath(vec3 from, vec3 to);
};

// The answer comes in the next frame, also when its ground is gone by then.
Task<WalkPath> requestPath(vec3 from, vec3 to);
