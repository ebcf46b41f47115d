// Draws all models of the world: one instanced draw for each mesh, gum and glass afterwards from far to near.
#pragma once
#include "engine/render/gpu/Shader.h"
#include "engine/render/world/passes/DetailLevels.h"
#include "engine/render/world/passes/GivingWay.h"
#include "engine/render/world/passes/ModelBatches.h"

class ModelDrawer {
public:
    using Mesh = std::shared_ptr<const RenderMesh>;

    int add(Mesh mesh, const ModelLook& look, const mat4& place);
    void remove(int id);
    void setLook(int id, const ModelLook& look) { models[size_t(id)].apply(look); }
    void move(int id, const mat4& place);
    // One matrix a joint, from the model's rest pose to its present one.
    void pose(int id, const mat4& place, std::span<const mat4> joints);
    // What is left of it in the present picture, where it may give way to the sight of the hero.
    float leftOf(int id) const { return giving.leftOf(models[size_t(id)]); }
    // For this frame only: clods, puffs, confetti.
    void addOnce(const Mesh& mesh, const ModelLook& look, const mat4& place);
    void endFrame();

    PaletteTexture palettes;
    DetailLevels levels;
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
    DrawnModel make(Mesh mesh, const ModelLook& look, const mat4& place, JointTexture::Kind kind);
    void place(DrawnModel& one, const mat4& place, std::span<const mat4> joints);
    void reserve(DrawnModel& one, JointTexture::Kind kind, int slots);
    bool isSeen(const DrawnModel& one, const View& view, const Frustum& frustum) const;
    void drawPainted(std::span<DrawnModel* const> bodies, bool inClearAir);
    void use(const Shader& shader);
    void drawBatches(const Shader& shader);
    void drawShell(const RenderMesh::Level& level, size_t record, int count, bool opens, bool fades);
    void prepareShaders();
    template<class Action> void each(uint32_t layers, Action&& action);

    std::vector<DrawnModel> models, passing;
    std::vector<int> freeModels;
    JointTexture joints;
    ModelBatches batches;
    GivingWay giving;
    std::vector<DrawnModel*> seen, opened;                          // in the present picture
    std::vector<std::pair<const DrawnModel*, float>> fadingShadows; // and what is left of them
    HeroPart paintedPart = HeroPart::Body;
    float heroGrey = -1;
    vec4 front{0}; // the plane before which nothing is drawn: its way to the eye, and how far it lies that way
    Shader opaqueShader, openedShader, glassShader, shadowShader, fadingShadowShader, heroShader;
};
