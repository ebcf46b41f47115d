// Shows the ground that can be dug: the TerrainRuntime on the same object.
#pragma once
#include "engine/render/world/Renderer.h"
#include "engine/render/world/passes/Ground.h"
#include "engine/terrain/TerrainRuntime.h"

class TerrainRenderer : public Renderer {
    COMPONENT(TerrainRenderer, Renderer)
public:
    Bounds bounds() const override { return shown.bounds(); }
    GroundPatch& patch() { return shown; }

    // These ask the scene's ground; without one, all lies open.
    // How much of the sky is seen from a place: 1 in the open, 0 deep below the ground.
    static float skyAt(vec3 place);
    static int edits();                                 // another number after each change
    static bool carries(vec3 place);                    // no hole within a hand's breadth
    static float surfaceAt(vec2 place, float fallback); // before anyone dug; `fallback` beside the ground

    // The rim of a blast's hole glows for a moment, and stays burnt until the ground is renewed.
    static void burn(vec3 center, float radius, Color flames);
    // Of what flies about when the ground is struck there.
    static Color dustAt(vec3 place);

    static void showPresent();

private:
    static Ref<TerrainRenderer> present();
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onAfterFrame() override;

    GroundPatch shown;
    Ref<TerrainRuntime> ground;
};
