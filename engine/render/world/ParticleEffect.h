// Bursts and streams of little things: clods, puffs, confetti, sparks. What they are made of stands in
// content/looks/effects; many objects can play the same.
#pragma once
#include "engine/base/Random.h"
#include "engine/render/world/WithEffects.h"

// One kind of particle within an effect. Pairs are the least and the most.
struct ParticleStream {
    RECORD(ParticleStream)
    std::string model; // little solid things; none: flat cards that face the eye
    EffectKind kind = EffectKind::Glow;
    bool adds = true;                   // cards only bring light
    std::vector<Color> colors{Color()}; // one is picked for each
    int burst = 0;                      // at the start
    float rate = 0;                     // a second, while the effect lasts
    float delay = 0;                    // seconds before the first
    vec2 life{0.5f, 1}, size{0.1f, 0.2f}, speed{1, 2};
    vec3 direction{0, 1, 0};
    float spread = 30;   // degrees off the direction; 180 goes everywhere
    float radius = 0;    // metres round the object where they begin
    float ring = 0;      // they begin on a circle of this radius instead, and head away from its middle
    float gravity = 0;   // share of the world's; below 0 they rise
    float drag = 0;      // share of the speed lost in a second
    float spin = 0;      // degrees a second, at most
    vec3 sizes{1, 1, 0}; // factors at birth, half-way and the end
    bool faces = false;  // things turn their front to the eye, and stand upright when they don't spin
    float glow = 0;
    std::optional<Color> cools; // burns out: its colour turns into this one, and glows no more
    float tinted = 1;           // how much of the effect's tint they take on
    bool flat = false;          // cards lie on the ground
    float stretch = 1;          // cards are as many times as high as wide, and stand upright
    bool follows = false;       // moves along with the object
    bool isHeros = false;       // drops of his sweat don't give way to the sight of him
    float lights = 0;           // metres round each card that it lights up
};

class ParticleEffect : public WithEffects<Component> {
    COMPONENT(ParticleEffect, Component)
public:
    void play();
    void stop(); // no new ones; those on their way live on
    void clear();
    bool isPlaying() const { return playing || !particles.empty(); }
    // Multiplies the colours of little solid things, as clods take on that of their ground.
    void setTint(Color color) { _tint = color; }
    // What flies about goes along with whoever moves fast. None: it stays where it is in the world.
    void setCarrier(const Ref<SceneObject>& carrier);
    float duration() const { return _duration; }
    float lifetime() const; // seconds from play() until the last one is gone, unless it loops

private:
    void onCreate() override;
    void onAfterFrame() override;
    void drawEffects(const View& view) override;

    struct Particle {
        vec3 place, velocity, axis;
        float age = 0, life = 1, size = 1, angle = 0, spin = 0;
        Color color;
        uint16_t stream = 0;
    };
    struct Shown { // in the present picture
        vec3 place;
        float size;
        Color color;
        float burnt; // 0 to 1: how much of it has cooled
    };
    Shown shownNow(const Particle& p) const;
    void drawCard(const Particle& p, const Shown& shown, const View& view) const;
    void drawThing(const Particle& p, const Shown& shown, const View& view) const;
    void emit(uint16_t stream, int count);
    void goAlong();

    std::string _effect;
    Color _tint;
    float _duration = 1; // seconds of new particles
    bool _loops = false;
    bool _playOnCreate = true;
    bool _removesItself = false; // the whole object, when all is over

    std::vector<ParticleStream> streams;
    std::vector<ModelDrawer::Mesh> meshes; // of each stream; none for cards
    std::vector<ModelLook> looks;
    std::vector<float> owed; // parts of a particle that the rate has not yet given
    std::vector<Particle> particles;
    Ref<SceneObject> carrier;
    vec3 carriedFrom{0}; // his place in the last frame
    float time = 0;
    bool playing = false;
};
