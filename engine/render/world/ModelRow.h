// Models that follow each other along a line, in turn: rungs, flags, sights beside a way. However many there are, they
// cost one object and one draw for each model.
#pragma once
#include "engine/render/world/Renderer.h"
#include "engine/render/world/WithEffects.h"

class ModelRow : public WithEffects<Renderer> {
    COMPONENT(ModelRow, Renderer)
public:
    Bounds bounds() const override; // waits for models that are still being made
    float travels() const { return _travels; }

private:
    void onCreate() override;
    void onDisable() override;
    void drawEffects(const View& view) override;
    size_t count() const;
    mat4 placeOf(size_t index) const;
    void build();
    void clear();

    std::vector<std::string> _models;
    std::vector<Color> _tints;      // in turn as well
    int _perTint = 1;               // how many follow each other in one tint
    float _every = 5, _length = 50; // metres from one to the next, and to the end of the line
    Ref<SceneObject> _until;        // in place of a length: those that begin before it
    vec3 _along{0, 1, 0};
    vec3 _turn{0};                           // degrees by which each stands further round than the one before
    float _fog = 1, _travels = 0, _wind = 0; // as with a single model
    bool _castsShadow = true;
    float _givesWay = 1e6f; // metres of the line, from its start, in which models give way to the sight of the hero

    std::vector<int> drawn; // their numbers in the drawer
    int layer = 0;
    uint32_t poseVersion = 0;
};
