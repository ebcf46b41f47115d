/*
 * Shows models by keeping one instance per enabled renderer in the world renderer's shared drawer.
 * Enabling puts a renderer in a common list; the animation phase walks that list to advance clips
 * and compute poses, and the draw phase walks it to add instances or send what changed. Between
 * the two, `poseIsNew` tells that joint matrices wait to be sent. Models are loaded in two
 * qualities by a library made at first use, and whatever needs one at once waits for it.
 */
#include "engine/render/world/ModelRenderer.h"

#include <cstdlib>

#include "engine/base/Format.h"
#include "engine/base/WorkDone.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/StageLayer.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"

DESCRIBE(ModelRenderer) {
    FIELDS(_model, _clip, _tint, _hue, _glow, _opacity, _fog, _travels, _wind, _blob, _castsShadow, givesWay)
}

static void checkModels(const std::string& address) {
    Ref<Template> shown = Template::load(address);
    if (!shown) return;
    for (const Ref<ModelRenderer>& renderer : shown->prototype().getAllBelow<ModelRenderer>(true)) {
        const std::string file = "models/" + renderer->model() + ".model";
        if (!renderer->model().empty() && !Content::exists(file))
            Content::complain({Content::read(address)->place, format("there is no '{}'", file)});
    }
}
static const Content::Checker templates("templates", &checkModels), scenes("scenes", &checkModels);

// While nobody sets this, blobs lie at the height of the object itself.
bool (*ModelRenderer::groundBelow)(vec3, vec3&, vec3&) = nullptr;

namespace {
// Drawing pairs both; bounds, clips and joints come from the first.
constexpr float qualities[] = {0.7f, 0.34f};
std::vector<ModelRenderer*> shownModels;
} // namespace

// Static inside the function, so it exists whenever it is first asked for, even while other
// statics are being set up. The reference lets closeLibrary() empty it.
static std::unique_ptr<Models>& models() {
    static std::unique_ptr<Models> models;
    return models;
}

Models& ModelRenderer::library() {
    if (!models()) models() = std::make_unique<Models>("", Application::cacheFolder() + "/models");
    return *models();
}
void ModelRenderer::closeLibrary() { models().reset(); }

static const Ahead::Kind modelsAhead("model", [](const std::string& name) {
    if (Content::exists("models/" + name + ".model"))
        ModelRenderer::expect(name); // lists may be older than the content
});

bool ModelRenderer::expect(const std::string& model) {
    if (model.empty()) return true;
    modelsAhead.made(model);
    bool all = true;
    // get() stands before `&& all` on purpose: the other way round, a first quality that isn't
    // there yet would keep the second from being asked for.
    for (float quality : qualities) all = library().get(model, quality) && all;
    return all;
}

std::shared_ptr<const Model> ModelRenderer::waitFor(const std::string& model) {
    return library().wait(model, qualities[0]);
}

std::shared_ptr<const RenderMesh> ModelRenderer::meshOf(const std::string& name, ModelLook& look) {
    if (name.empty()) return nullptr;
    modelsAhead.made(name);
    std::shared_ptr<const Model> models[2];
    for (size_t i = 0; i < 2; i++) {
        models[i] = library().wait(name, qualities[i]);
        // Writes into the caller's look, so meshOf() has to run before that look goes to the
        // drawer.
        look.palettes[i] = worldRenderer().models.palettes.row(models[i]->colors);
    }
    if (models[0]->mesh->vertices.empty()) return nullptr;
    return RenderMesh::of(*models[0], *models[1]);
}

// All model renderers together, at their turn in the frame. Who is in no picture keeps his pose, and small figures move
// in each third frame.
struct ModelStage {
    static void animate() {
        const std::vector<Camera::Sight> sights = Camera::sights();
        for (size_t i = 0; i < shownModels.size(); i++) {
            ModelRenderer* r = shownModels[i];
            if (!r->pose()) continue;
            // Both clocks run on even if the pose is skipped below, so the clip keeps its time.
            // After two skipped frames of 1/60 s, the next update gets 3/60 s at once.
            r->clipTime += gameClock.deltaTime;
            r->sincePose += gameClock.deltaTime;
            const float height = r->heightInPicture(sights);
            constexpr float small = 0.05f;
            // The index spreads the work: of three neighbours in the list, one is posed in each
            // frame. Number 4 has its turn in frame 5, as 9 divides by 3.
            const bool waits = height < small && (int64_t(i) + gameClock.frame) % 3 != 0;
            // A figure without a pose gets its first one even out of sight, so it isn't caught
            // unposed when it comes into view.
            if (r->isPosed && (height == 0 || waits)) continue;
            ModelPose::Playing own{r->joints->find(r->_clip), r->clipTime};
            std::span<const ModelPose::Playing> playing = r->playing;
            // With no list from setPlaying(), the renderer's own clip plays alone.
            if (playing.empty()) playing = {&own, 1};
            r->joints->update(playing, std::exchange(r->sincePose, 0), r->object().matrix());
            r->isPosed = r->poseIsNew = true;
            workDone.poses++;
        }
    }
};

static const Frame::Part animation(Phase::Animation, ModelStage::animate);
static const Frame::Part preparation(Phase::Draw, ModelRenderer::showAll, -20);

void ModelRenderer::showAll() {
    for (ModelRenderer* r : shownModels) r->show();
}

void ModelRenderer::onCreate() { expect(_model); }

void ModelRenderer::onEnable() {
    // A bare pointer; onDisable() must erase it before the renderer goes away.
    shownModels.push_back(this);
    WithEffects::onEnable();
}

void ModelRenderer::onDisable() {
    std::erase(shownModels, this);
    WithEffects::onDisable();
    if (drawn >= 0) worldRenderer().models.remove(drawn);
    // -1 means no instance, so show() adds a new one after the next enabling.
    drawn = -1;
}

void ModelRenderer::setModel(const std::string& name) {
    if (name == _model) return;
    _model = name;
    if (drawn >= 0) worldRenderer().models.remove(drawn);
    drawn = -1;
    loaded = nullptr;
    mesh = nullptr;
    // Joints and the list of playing clips belong to the old model, so both go; pose() makes new
    // joints when asked.
    joints = nullptr;
    isPosed = false;
    playing.clear();
    expect(name);
}

// Blocks until the model is there. With an empty name `loaded` stays null, which callers have to
// check.
void ModelRenderer::load() const {
    if (!loaded && !_model.empty()) loaded = waitFor(_model);
}

Bounds ModelRenderer::bounds() const {
    load();
    return loaded ? loaded->mesh->bounds.transformed(object().matrix()) : Bounds();
}

ModelPose* ModelRenderer::pose() {
    load();
    // Made at the first request, and only for models with clips; for others the result is null and
    // they are moved as a whole.
    if (!joints && loaded && loaded->clips) joints = std::make_unique<ModelPose>(loaded->mesh, loaded->clips);
    return joints.get();
}

void ModelRenderer::setPlaying(std::span<const ModelPose::Playing> clips) {
    // Copied, so the caller's span needn't outlive the call.
    playing.assign(clips.begin(), clips.end());
}

void ModelRenderer::drawEffects(const View& view) {
    // The test of `drawn` also guards `mesh`, which show() sets before it adds the instance.
    if (_blob <= 0 || drawn < 0 || _opacity <= 0) return;
    vec3 place = object().position(), ground = place, normal = axisUp;
    float radius = mesh->footprint * glm::length(vec3(object().matrix()[0])) * 1.5f;
    if (view.pixelsOf(radius, place) < 4) return;
    // Only jointed figures look for the ground, from 0.3 m above their place; where none is found,
    // there is no blob.
    if (groundBelow && joints && !groundBelow(place + vec3(0, 0.3f, 0), ground, normal)) return;
    // The higher a figure jumps, the wider and fainter its blob.
    float height = clamp01((place.y - ground.y) / 4);
    // At 2 m above the ground `height` is 0.5: the blob is half as wide again and half as strong.
    // From 4 m up it is gone.
    worldRenderer().effects.blob(ground, radius * (1 + height), _blob * _opacity * left() * (1 - height), normal);
}

float ModelRenderer::heightInPicture(std::span<const Camera::Sight> sights) const {
    // Counts as filling the picture, so these are posed in each frame.
    if (sights.empty() || _travels > 0 || object().layer() == stageLayer) return 1;
    constexpr float shadow = 2; // metres: it may fall into a picture from beside
    const mat4& place = object().matrix();
    // Needs a loaded model; animate() makes sure of that by calling pose() first.
    const Bounds& bounds = loaded->mesh->bounds;
    const vec3 center = vec3(place * vec4(bounds.center(), 1));
    const float size = glm::length(bounds.size()) * glm::length(vec3(place[1]));
    float most = 0;
    // The largest share over the cameras that draw this layer and see the figure; 0 if none does.
    // A size of 2 against a view height of 50 gives 0.04, which animate() takes as small. The
    // least distance of 0.1 keeps the division sound for a camera inside the figure.
    for (const Camera::Sight& sight : sights)
        if (sight.layers >> object().layer() & 1 && sight.frustum.sees(center, size + shadow))
            most =
                std::max(most, size / sight.view.heightAt(std::max(glm::distance(center, sight.view.position), 0.1f)));
    return most;
}

ModelLook ModelRenderer::ownLook() const {
    return {.tint = _tint,
            .light = _light,
            .hue = _hue,
            .glow = _glow,
            .opacity = _opacity,
            .fog = _fog,
            .travels = _travels,
            .wind = _wind,
            .layer = uint8_t(layer),
            .castsShadow = _castsShadow,
            .heroPart = heroPart,
            .givesWay = givesWay};
}
static void apply(const Material& material, ModelLook& look) {
    // The hue adds to the renderer's own, while tint and light replace it; hence this runs after
    // ownLook().
    if (material.has("_HsvShift")) look.hue += material.number("_HsvShift");
    if (material.has("_Color")) look.tint = material.color("_Color");
    if (material.keyword("_EMISSION")) look.light = material.color("_EmissionColor");
}

void ModelRenderer::show() {
    load();
    if (!loaded || loaded->mesh->vertices.empty()) return;
    ModelDrawer& drawer = worldRenderer().models;
    const mat4& place = object().matrix();
    Ref<Material> material = sharedMaterial();
    uint32_t materialNow = material ? material->version() : 0;
    // The costly part, for a new instance or a changed look, layer or material. Comparing versions
    // also catches a material edited in place.
    if (drawn < 0 || lookOld || layer != object().layer() || materialVersion != materialNow) {
        layer = object().layer();
        materialVersion = materialNow;
        lookOld = false;
        ModelLook look = ownLook();
        mesh = meshOf(_model, look);
        if (material) apply(*material, look);
        if (drawn < 0) {
            drawn = drawer.add(mesh, look, place);
            // add() already took the place, so a model without joints has nothing more to send in
            // this frame. One with joints still has to send its matrices.
            poseVersion = object().poseVersion();
            poseIsNew = joints != nullptr;
        } else {
            drawer.setLook(drawn, look);
        }
    }
    // Takes over the new version before the test below, so that a change of place and a new pose
    // in one frame are sent together, once.
    const bool isOld = std::exchange(poseVersion, object().poseVersion()) != object().poseVersion();
    if (!std::exchange(poseIsNew, false) && !isOld) return;
    if (joints)
        drawer.pose(drawn, place, joints->matrices());
    else
        drawer.move(drawn, place);
}
