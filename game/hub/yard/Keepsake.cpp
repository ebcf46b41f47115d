#include "game/hub/yard/Keepsake.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/hub/minigames/Minigame.h"

DESCRIBE(Keepsake) {
    NEEDED(_minigame, _models)
    FIELDS(_size, _after)
}

Task<> Keepsake::PopUp() {
    constexpr float growing = 0.5f; // seconds
    co_await seconds(_after);
    const Minigame* minigame = Minigame::Get(_minigame);
    const int reached = minigame ? minigame->Reached() : 1;
    if (reached < 2) co_return;
    const std::string& model = _models[std::min(size_t(reached) - 2, _models.size() - 1)];
    while (!ModelRenderer::expect(model)) co_await nextFrame();

    const Bounds whole = ModelRenderer::waitFor(model)->mesh->bounds;
    const float scale = std::min(_size.x / whole.size().x, _size.y / whole.size().y);
    const vec3 foot = object().localPosition();
    get<ModelRenderer>()->setModel(model);
    for (float grown = 0; grown < 1; co_await nextFrame()) {
        grown = std::min(grown + gameClock.deltaTime / growing, 1.0f);
        const float now = scale * std::max(ease(Ease::OutBack, grown), 0.01f);
        object().setLocalScale(vec3(now));
        object().setLocalPosition(foot - vec3(0, whole.min.y * now, 0));
    }
}
