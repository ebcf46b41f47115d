// A flat picture that always faces the eye: the glow of a lamp, a sparkle, the plain bar above a head.
#pragma once
#include "engine/render/world/Renderer.h"
#include "engine/render/world/WithEffects.h"

class Billboard : public WithEffects<Renderer> {
    COMPONENT(Billboard, Renderer)
public:
    Bounds bounds() const override;
    vec2 size() const { return _size; }
    void setSize(vec2 size) { _size = size; }
    Color color() const { return _color; }
    void setColor(Color color) { _color = color; }

private:
    void drawEffects(const View& view) override;
    float leftFor(vec3 eye) const;

    EffectKind _kind = EffectKind::Glow;
    vec2 _size{1}; // metres
    Color _color;
    bool _adds = true;    // only brings light; otherwise it covers what is behind
    bool _spares = false; // leaves the hero in sight
    int _rays = 1;        // of the kind Ray: so many all round, narrow ends together
    bool _stands = false; // on the ground, which would cut rays that point down
    float _forward = 2;   // drawn so many sizes nearer to the eye, so that no wall cuts it
    float _turn = 0;      // degrees a second
    float _pulse = 0;     // share of the size that comes and goes, once a second
    float _travels = 0;   // share of the eye's way that it goes along, as with a model
    float _wholeFrom = 0; // metres from its middle line; nearer by it thins out, for an eye that would stand in it
};
