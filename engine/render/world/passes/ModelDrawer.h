// Draws all models of the world: one instanced draw for each mesh, gum and glass afterwards from far to near.
#pragma once
#include <array>
#include <memory>
#include <span>

#include "engine/render/gpu/Shader.h"
#include "engine/render/world/View.h"
#include "engine/render/world/passes/JointTexture.h"
#include "engine/render/world/passes/RenderMesh.h"

struct SightThing;

struct ModelLook {
    int palettes[2] = {};    // rows of the palette texture: of the fine mesh, and of its coarser levels
    Color tint;              // multiplies the colours
    Color light{0, 0, 0, 0}; // falls on the outline, by its alpha
    float hue = 0;           // degrees; eyes and blush keep their colour
    float glow = 0;          // 0..1, shines without any light
    float opacity = 1;
    float fog = 1;     // 0 for planets, which would drown in it
    float travels = 0; // share of the eye's way that it goes along: 1 for a moon that never comes nearer
    float wind = 0;    // 0..1, how far leaves and cloth give way to it
    uint8_t layer = 0;
    bool shown = true, castsShadow = true;
    HeroPart heroPart = HeroPart::None;
    bool givesWay = true; // to the sight of the hero, unless it belongs to him
    bool sunken = false; // into a wall: however far it stands out, the hero and the cut through the earth are before it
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
    // What is left of it in the present picture, where it may give way to the sight of the hero.
    float leftOf(int id) const { return leftOf(items[size_t(id)]); }
    // For this frame only: clods, puffs, confetti.
    void addOnce(const Mesh& mesh, const ModelLook& look, const mat4& place);
    void endFrame();

    PaletteTexture palettes;
    // Triangles for what is drawn of models in the next view. To keep to it, levels give way to the next ones sooner.
    void setBudget(int triangles) { budget = triangles; }
    // How much sooner they give way, from 1 on; returns what held before.
    float setLimits(float now) { return std::exchange(limits, now); }
    // In the next view nothing is drawn that stands before this plane; its shadow stays. 0 is none.
    void leaveOutBefore(vec4 plane) { front = plane; }

    float shareBefore(const View& view, uint32_t layers); // see `Camera`

    // The steps of a picture; each leaves out what `view` doesn't see or what would be too small to notice.
    void upload();
    void look(const View& view, uint32_t layers); // what is seen, and gives way: shadows do so, too
    void drawShadows(const View& light, const View& eye, uint32_t layers);
    // Of giant things alone, and only as many as a picture has room for. Returns where to go on, or 0 after the last.
    size_t drawFarShadows(const View& light, uint32_t layers, size_t from);
    void drawOpaque();
    // Things that would hide the hero: what is whole of them, or what is left where one looks through what passes by,
    // such as smoke, or through what stands.
    enum class Opened { Whole, Passing, Standing };
    void drawOpened(Opened part);
    // To measure how much of it is seen, one part of the hero is drawn in a plain grey, 0 to 1, and what he carries
    // isn't. Below 0 all is as it is.
    void paintHero(HeroPart part, float grey) { paintedPart = part, heroGrey = grey; }
    bool hasHero(HeroPart part, uint32_t layers);
    void drawHeroAlone(uint32_t layers); // the painted part
    // What others draw between gum and glass, because it is seen through it.
    struct Between {
        std::function<bool(vec3 center, float radius)> isBehind; // whether something is due before this thing
        std::function<void()> draw;                              // all that is due
    };
    void drawGlass(const View& view, uint32_t layers, const Between& between); // from far to near

private:
    struct Record {            // as the shader reads it
        uint32_t joint, where; // the palette's row, whether it is posed, how far it travels, wind
        float hue, glow, opacity, fog;
        uint32_t tint, light;
    };
    struct Item {
        Mesh mesh;
        Record record;
        vec3 center;
        float radius, scale, travels;
        vec3 seenFrom(const View& view) const { return center + view.position * travels; }
        uint32_t layer = 0; // as a bit; none for free places
        bool castsShadow;
        HeroPart heroPart;
        bool givesWay;
        mat4 place;
        float metre;        // of its model, in pixels of the present picture
        float left = 1;     // of a small thing that hides the hero
        float wanted = 1;   // to be left of it soon ...
        double since = 0;   // ... and when it last had to go
        int seenIn = 0;     // the last picture with a hero; who comes into one is there or gone, and doesn't fade
        bool opens = false; // a large one has a window there
        int palettes[2];
        RenderMesh::LevelName level = RenderMesh::Far; // drawn last; a new one may begin coarse
        JointTexture::Kind kind;
        int slots; // joints held in the texture
    };
    struct Batch {
        const RenderMesh::Level* level;
        std::vector<Record> records;
    };

    float leftOf(const Item& item) const { return item.seenIn == picture ? item.left : 1; }
    Item makeItem(Mesh mesh, const ModelLook& look, const mat4& place, JointTexture::Kind kind);
    void applyLook(Item& item, const ModelLook& look);
    void place(Item& item, const mat4& place, std::span<const mat4> joints);
    void reserve(Item& item, JointTexture::Kind kind, int slots);
    bool isSeen(const Item& item, const View& view, const Frustum& frustum) const;
    static RenderMesh::LevelName levelFor(const Item& item, float limits);
    RenderMesh::LevelName shadowLevelFor(const Item& item, const View& light) const;
    RenderMesh::LevelName drawnLevelOf(const Item& item) const { return drawnLevelOf(item, item.level); }
    RenderMesh::LevelName drawnLevelOf(const Item& item, RenderMesh::LevelName level) const;
    void count(const Item& item, RenderMesh::LevelName level);
    void keepToBudget(std::span<Item* const> seen);
    static SightThing thingOf(const Item& item);
    static bool belongsTo(const Item& item, const Item& gone);
    void giveWay(const View& view);
    float decide(Item& item, float left) const;
    void drawPainted(std::span<Item* const> bodies, bool inClearAir);
    void collect(const Item& item, RenderMesh::LevelName level) { collect(item, level, item.left); }
    void collect(const Item& item, RenderMesh::LevelName level, float left);
    static Record recordFor(const Item& item, const RenderMesh::Level& level, float left); // so much of it
    void drawBatches(const Shader& shader);
    void drawShell(const RenderMesh::Level& level, size_t record, int count, bool opens, bool fades);
    void pointAt(const RenderMesh::Level& level, size_t record);
    void prepareShaders();
    template<class Action> void each(uint32_t layers, Action&& action);

    std::vector<Item> items, passing;
    std::vector<int> freeItems;
    JointTexture joints;
    std::vector<Batch> batches;                                       // one for each level of each mesh
    std::vector<std::array<int, RenderMesh::levelCount>> levelCounts; // of what is seen, by mesh
    std::vector<size_t> filled;
    std::vector<Item*> seen, opened;                          // in the present picture
    std::vector<std::pair<const Item*, float>> fadingShadows; // and what is left of them
    HeroPart paintedPart = HeroPart::Body;
    float heroGrey = -1;
    double time = 0; // at the last one with a hero
    int picture = 0; // its number
    std::vector<Record> records;
    int budget = 0;   // none
    vec4 front{0};    // the plane before which nothing is drawn: its way to the eye, and how far it lies that way
    float limits = 1; // grows when there is too much to draw
    Buffer instances;
    Shader opaqueShader, openedShader, glassShader, shadowShader, fadingShadowShader, heroShader;
};
