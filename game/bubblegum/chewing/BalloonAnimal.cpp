#include "game/bubblegum/chewing/BalloonAnimal.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(BalloonAnimal) {
    NEEDED(balloonParent, face, ears, animals)
    OPERATIONS(UpdateAnimal)
    d.order(12); // after the balloon has found its place
}

constexpr float stages[] = {0.3f, 0.65f, 1}; // share of the room that is full
constexpr const char* impacts[] = {"balloon_face", "balloon_ears", "balloon_full"};

void BalloonAnimal::onFirstFrame() {
    for (const char* impact : impacts) Impact::expect(impact);
    for (auto& [room, model] : animals) ModelRenderer::expect(model);
    if (auto player = PlayerData::PlayerDataManager::Instance())
        player->OnChewingGumChanged.add(this, [this](Ref<ChewingGumSO> gum) {
            if (gum) ears->setTint(gum->Juice()); // of one piece with the balloon
        });
}

void BalloonAnimal::UpdateAnimal(int64_t totalBubbleCount) {
    const int room = PlayerData::PlayerDataManager::Instance()->MaxBubbleStorage();
    const float full = float(totalBubbleCount) / float(std::max(room, 1));
    const auto stage = size_t(std::ranges::upper_bound(stages, full) - stages);
    const size_t before = std::exchange(_stage, stage);
    if (stage >= 2 && before < 2) ears->setModel(Next(room));
    face->object().setActive(stage >= 1);
    ears->object().setActive(stage >= 2);
    if (stage <= before) return;
    const Ref<SceneObject> newest = &(stage == 1 ? face : ears)->object();
    Impact::play(impacts[stage - 1], object().position(), {.figure = newest});
}

// The newest first, and then down to the one that all balloons know.
const std::string& BalloonAnimal::Next(int room) {
    const bool isLarger = std::exchange(_room, room) != room;
    auto next = animals.upper_bound(isLarger ? room : _latest - 1);
    if (next == animals.begin()) next = animals.upper_bound(room);
    if (next != animals.begin()) --next;
    _latest = next->first;
    return next->second;
}

void BalloonAnimal::onAfterFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!eye || !face->object().activeSelf() || !balloonParent->childCount()) return;
    const SceneObject& balloon = *balloonParent->child(0);
    object().setLocalScale(balloonParent->localScale() * balloon.localScale());
    object().setPosition(balloon.child(0)->position());
    const vec3 toEye = eye->view().position - object().position();
    object().setRotation(lookRotation(normalized(toEye * vec3(1, 0.5f, 1)), axisUp));
}

} // namespace Game::Pelodrin::Chewing
