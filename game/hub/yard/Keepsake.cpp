/*
 * Shows the model that belongs to the furthest world reached in one minigame. Watch runs as a task
 * from the first frame on: it compares the wanted model with the one shown, lets PopUp exchange
 * them, and looks again after each time that windows have covered the signs. IsUnder and Stroke
 * answer the finger from outside.
 */
#include "game/hub/yard/Keepsake.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Ahead.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/minigames/Minigame.h"

DESCRIBE(Keepsake) {
    NEEDED(_minigame, _models)
    FIELDS(_size, _after)
}

// Measures how far the middle of the model lies from the finger's ray: the part of the way along
// the ray is taken off, and what remains must be shorter than half the height. The direction has
// to have length 1.
bool Keepsake::IsUnder(const Ray& finger) const {
    const Bounds whole = get<ModelRenderer>()->bounds();
    const vec3 way = whole.center() - finger.origin;
    return !whole.empty() && glm::length(way - finger.direction * glm::dot(way, finger.direction)) < whole.size().y / 2;
}

void Keepsake::Stroke() {
    const Bounds whole = get<ModelRenderer>()->bounds();
    const vec3 face(whole.center().x, whole.center().y, whole.min.z); // hearts inside it would be hidden
    Impact::play("stroke", face, {.figure = &object()});
}

// World 1 gives nothing, world 2 the first model. With three models, world 6 gives min(4, 2) = 2,
// the last one.
std::string Keepsake::Model() const {
    const Minigame* minigame = Minigame::Get(_minigame);
    const int reached = minigame ? minigame->Reached() : 1;
    return reached < 2 ? "" : _models[std::min(size_t(reached) - 2, _models.size() - 1)];
}

// Windows over the signs may open a further world: then that one's is seen as soon as they close.
Task<> Keepsake::Watch() {
    // Read once, before PopUp moves the object; read later, it would carry the offset of the model
    // before.
    const vec3 foot = object().localPosition();
    // One open popup is taken for the signs themselves, so it takes a second to cover them.
    const auto isCovered = [] { return PopupManager::Count() > 1; };
    co_await seconds(_after);
    while (true) {
        if (const std::string model = Model(); model != get<ModelRenderer>()->model()) co_await PopUp(model, foot);
        while (!isCovered()) co_await nextFrame();
        while (isCovered()) co_await nextFrame();
    }
}

// The arguments are copies, because they are still needed after the task has waited for frames.
Task<> Keepsake::PopUp(std::string model, vec3 foot) {
    constexpr float growing = 0.5f; // seconds
    while (Ahead::work(0.002, "keepsakes")) co_await nextFrame();
    while (!ModelRenderer::expect(model)) co_await nextFrame();
    const Bounds whole = ModelRenderer::waitFor(model)->mesh->bounds;
    // The smaller ratio keeps the proportions and fits both ways: a model 4 wide and 2 high in a
    // box of 2 by 1.6 gets min(0.5, 0.8) = 0.5.
    const float scale = std::min(_size.x / whole.size().x, _size.y / whole.size().y);
    get<ModelRenderer>()->setModel(model);
    for (float grown = 0; grown < 1; co_await nextFrame()) {
        grown = std::min(grown + gameClock.deltaTime / growing, 1.0f);
        // OutBack starts at 0 and overshoots before it settles; the floor keeps the scale from
        // being 0.
        const float now = scale * std::max(ease(Ease::OutBack, grown), 0.01f);
        object().setLocalScale(vec3(now));
        // The lowest point stays on the foot while the model grows, wherever its own origin lies.
        object().setLocalPosition(foot - vec3(0, whole.min.y * now, 0));
    }
}
