/*
 * Fills a line with models in the drawer, evenly spaced and taking turns. The first drawEffects
 * builds them and keeps their numbers; later a new pose of the object only moves them, while a new
 * layer builds them again. Disabling gives them all back, and the empty list makes the next
 * drawing build anew.
 */
#include "engine/render/world/ModelRow.h"

#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"

DESCRIBE(ModelRow) {
    NEEDED(_models)
    FIELDS(_tints, _perTint, _every, _length, _until, _along, _turn, _fog, _travels, _wind, _castsShadow, _givesWay)
}

size_t ModelRow::count() const {
    constexpr float most = 10'000; // a slip in content shouldn't fill the memory
    const float every = std::max(_every, 0.01f);
    // The hundredth of a step keeps out a model that would stand just at _until: 10 m away with
    // steps of 5 gives 9.95, so models at 0 and 5. The 0.001 below makes up for rounding, so that
    // 50 m in steps of 5 gives 11, both ends included.
    const float length =
        _until ? dot(object().toLocal(_until->position()), normalized(_along)) - 0.01f * every : _length;
    return _models.empty() || length < 0 ? 0 : size_t(std::min(length / every + 0.001f, most)) + 1;
}

mat4 ModelRow::placeOf(size_t index) const {
    float step = float(index);
    mat4 place = glm::mat4_cast(fromEuler(_turn.x * step, _turn.y * step, _turn.z * step));
    place[3] = vec4(normalized(_along) * _every * step, 1);
    return object().matrix() * place;
}

Bounds ModelRow::bounds() const {
    Bounds all;
    for (size_t i = 0; i < count(); i++) {
        auto model = ModelRenderer::waitFor(_models[i % _models.size()]);
        if (model) all.add(model->mesh->bounds.transformed(placeOf(i)));
    }
    return all;
}

void ModelRow::onCreate() {
    for (const std::string& model : _models) ModelRenderer::expect(model);
}

void ModelRow::onDisable() {
    WithEffects::onDisable();
    clear();
}

void ModelRow::clear() {
    for (int id : drawn) worldRenderer().models.remove(id);
    drawn.clear();
}

void ModelRow::build() {
    clear();
    layer = object().layer();
    std::vector<std::pair<ModelDrawer::Mesh, ModelLook>> kinds;
    for (const std::string& model : _models) {
        ModelLook look{
            .fog = _fog, .travels = _travels, .wind = _wind, .layer = uint8_t(layer), .castsShadow = _castsShadow};
        ModelDrawer::Mesh mesh = ModelRenderer::meshOf(model, look);
        // A model with nothing to see drops out here, and the rest take turns without a gap.
        if (mesh) kinds.emplace_back(std::move(mesh), look);
    }
    for (size_t i = 0; i < count() && !kinds.empty(); i++) {
        auto& [mesh, look] = kinds[i % kinds.size()];
        // With _perTint 2 and three tints, models 0 and 1 get the first, 2 and 3 the second, and 6
        // the first again.
        if (!_tints.empty()) look.tint = _tints[i / size_t(std::max(_perTint, 1)) % _tints.size()];
        look.givesWay = _every * float(i) < _givesWay;
        drawn.push_back(worldRenderer().models.add(mesh, look, placeOf(i)));
    }
}

void ModelRow::drawEffects(const View&) {
    if (drawn.empty() || layer != object().layer())
        build();
    else if (poseVersion != object().poseVersion())
        for (size_t i = 0; i < drawn.size(); i++) worldRenderer().models.move(drawn[i], placeOf(i));
    poseVersion = object().poseVersion();
}
