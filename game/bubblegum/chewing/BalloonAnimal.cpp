#include "game/bubblegum/chewing/BalloonAnimal.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(BalloonAnimal) {
    NEEDED(balloonParent, face, ears, animals)
    OPERATIONS(UpdateAnimal)
    d.order(12); // after the balloon has found its place
}

void BalloonAnimal::onFirstFrame() { Impact::expect("balloon_animal"); }

void BalloonAnimal::UpdateAnimal(int64_t totalBubbleCount) {
    constexpr float looks = 0.3f, hears = 0.65f; // share of the room that is full
    const auto player = PlayerData::PlayerDataManager::Instance();
    const int room = player->MaxBubbleStorage();
    const float full = float(totalBubbleCount) / float(std::max(room, 1));
    if (full >= hears && !ears->object().activeSelf()) {
        ears->setModel(Next(room));
        ears->setTint(player->CurrentChewingGum()->Juice());
    }
    Show(face, full >= looks);
    Show(ears, full >= hears);
}

void BalloonAnimal::Show(const Ref<ModelRenderer>& part, bool isShown) const {
    if (part->object().activeSelf() == isShown) return;
    part->object().setActive(isShown);
    if (!isShown) return;
    Impact::play("balloon_animal", object().position());
    Squash::hit(part->object(), 0.7f, 3, 0.25f);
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
