// Draws all models of the world: one instanced draw for each mesh, gum and glass afterwards from far to near.
#pragma once
#include <memory>
#include <span>

#include "engine/render/world/View.h"
#include "engine/render/world/passes/JointTexture.h"
#include "engine/render/world/passes/RenderMesh.h"

struct ModelLook {
    int palette = 0;         // a row of the palette texture
    int coarsePalette = 0;   // for the coarse mesh
    Color tint;              // multiplies the colours
    Color light{0, 0, 0, 0}; // added to them, by its alpha
    float hue = 0;           // degrees; eyes and blush keep their colour
    float glow = 0;          // 0..1, shines without any light
    float opacity = 1;
    float fog = 1; // 0 for planets, which would drown in it
    uint8_t layer = 0;
    bool shown = true, castsShadow = true;
};

class ModelDrawer {
public:
    using Mesh = std::shared_ptr<const RenderMesh>;

    int add(Mesh mesh, const ModelLook& look, const mat4& place);
    void remove(int id);
    void setLook(int id, const ModelLook& look);
    void move(int id, const mat4& place);
    // One matrix a joint, from the model's rest pose to its present one.
    void pose(int id, const mat4& place, std::span<const mat4> joints);
    // For this frame only: clods, puffs, confetti.
    void addOnce(const Mesh& mesh, const ModelLook& look, const mat4& place);
    void endFrame();

    PaletteTexture palettes;

    // The steps of a picture; each leaves out what `view` doesn't see or what would be too small to notice.
    void upload();
    void drawShadows(const View& light, const View& eye, uint32_t layers);
    void drawOpaque(const View& view, uint32_t layers);
    void drawGlass(const View& view, uint32_t layers);

private:
    struct Record { // as the shader reads it
        uint32_t joint, palette;
        float hue, glow, opacity, fog;
        uint32_t tint, light;
    };
    struct Item {
        Mesh mesh;
        Record record;
        vec3 center;
        float radius;
        uint32_t layer = 0; // as a bit; none for free places
        bool castsShadow;
        int coarsePalette;
        JointTexture::Kind kind;
        int slots; // joints held in the texture
    };
    struct Batch {
        const RenderMesh* mesh;
        std::vector<Record> records;
    };

    Item makeItem(Mesh mesh, const ModelLook& look, const mat4& place, JointTexture::Kind kind);
    void applyLook(Item& item, const ModelLook& look);
    void place(Item& item, const mat4& place, std::span<const mat4> joints);
    void reserve(Item& item, JointTexture::Kind kind, int slots);
    void collect(const Item& item, bool distant);
    void drawBatches();
    void pointAt(const RenderMesh::Level& level, size_t record);
    void prepareShaders();
    template<class Action> void each(uint32_t layers, Action&& action);

    std::vector<Item> items, passing;
    std::vector<int> freeItems;
    JointTexture joints;
    std::vector<Batch> batches; // two for each mesh: near and distant
    std::vector<size_t> filled;
    std::vector<Record> records;
    Buffer instances;
    Shader opaqueShader, shadowShader, fadingShadowShader, glassShader;
};
