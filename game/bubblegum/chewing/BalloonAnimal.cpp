/*
 * Turns the share of the storage that is full into a stage, and the stage into what is seen of a
 * face on the balloon. `UpdateAnimal` does this at a new bubble count: it picks the ears when a
 * balloon first gets to them, and plays an impact when the stage rises. After each frame the whole
 * is laid over the balloon and turned to the camera.
 */
#include "game/bubblegum/chewing/BalloonAnimal.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(BalloonAnimal) {
    NEEDED(balloonParent, face, ears, animals)
    FIELDS(onGreeted)
    OPERATIONS(UpdateAnimal)
    d.order(12); // after the balloon has found its place
}

// Share of the room that is full when something new is seen. A slow balloon has other ears twice, the newest last.
constexpr std::array quick{0.3f, 0.65f, 1.f};
constexpr std::array slow{0.1f, 0.25f, 0.5f, 0.75f, 1.f};
constexpr const char *eyesOpen = "balloon_face", *earsUp = "balloon_ears", *isGlad = "balloon_full";

void BalloonAnimal::onFirstFrame() {
    for (const char* impact : {eyesOpen, earsUp, isGlad}) Impact::expect(impact);
    for (auto& [room, model] : animals) ModelRenderer::expect(model);
    if (auto player = PlayerData::PlayerDataManager::Instance())
        player->OnChewingGumChanged.add(this, [this](Ref<ChewingGumSO> gum) {
            if (gum) ears->setTint(gum->Juice()); // of one piece with the balloon
        });
}

static std::span<const float> stagesOf(int room) {
    constexpr int many = 15; // chews
    // With 2 bubbles a chew, a room of 30 is slow and one of 29 is not.
    const bool isSlow = room >= many * PlayerData::PlayerDataManager::Instance()->BubblesPerChew();
    return isSlow ? std::span<const float>(slow) : quick;
}

void BalloonAnimal::UpdateAnimal(int64_t totalBubbleCount) {
    const int room = PlayerData::PlayerDataManager::Instance()->MaxBubbleStorage();
    const auto stages = stagesOf(room);
    const float full = float(totalBubbleCount) / float(std::max(room, 1));
    // Counts the thresholds reached: 0.7 of a quick balloon gives 2, and a full one gives 3, the
    // size of the list.
    const auto stage = size_t(std::ranges::upper_bound(stages, full) - stages.begin());
    // Kept even when the stage falls, so that an emptied balloon starts over and chooses anew.
    const size_t before = std::exchange(_stage, stage);
    face->object().setActive(stage >= 1);
    ears->object().setActive(stage >= 2);
    if (stage <= before) return;
    if (before < 2 && stage >= 2) ChooseLast(room);
    const size_t withLastEars = stages.size() - 1;
    // Slow stages 2, 3 and 4 go 2, 1 and 0 steps back; the full stage keeps the ears of the one
    // before.
    if (stage >= 2) ears->setModel(Earlier(withLastEars - std::min(stage, withLastEars)));
    const Ref<SceneObject> newest = &(stage == 1 ? face : ears)->object();
    const char* impact = stage == 1 ? eyesOpen : earsUp;
    if (stage == stages.size()) impact = isGlad;
    Impact::play(impact, object().position(), {.figure = newest});
    if (stage >= 2 && stages.size() == slow.size()) onGreeted(totalBubbleCount);
}

// The newest first, and then down to the one that all balloons know.
void BalloonAnimal::ChooseLast(int room) {
    const bool isLarger = std::exchange(_room, room) != room;
    _known = std::max<size_t>(1, size_t(std::distance(animals.begin(), animals.upper_bound(room))));
    // Counts down and wraps: with three known, 2, 1, 0, then 2 again. A changed room restarts at
    // the newest.
    _last = (isLarger || _last == 0 ? _known : _last) - 1;
}

const std::string& BalloonAnimal::Earlier(size_t steps) const {
    // Adding `_known - 1` is one step back without going below zero: from 0 of 3, one step gives
    // 2.
    return std::next(animals.begin(), ptrdiff_t((_last + steps * (_known - 1)) % _known))->second;
}

void BalloonAnimal::onAfterFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!eye || !face->object().activeSelf() || !balloonParent->childCount()) return;
    const SceneObject& balloon = *balloonParent->child(0);
    object().setLocalScale(balloonParent->localScale() * balloon.localScale());
    object().setPosition(balloon.child(0)->position());
    // Half the height makes it tilt less towards an eye above or below.
    const vec3 toEye = eye->view().position - object().position();
    object().setRotation(lookRotation(normalized(toEye * vec3(1, 0.5f, 1)), axisUp));
}

} // namespace Game::Pelodrin::Chewing
