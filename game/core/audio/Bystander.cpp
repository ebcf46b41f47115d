/*
 * Keeps a list of the enabled bystanders and ranks one of them by how many others are nearer to
 * the listener.
 */
#include "game/core/audio/Bystander.h"

#include "engine/audio/AudioSource.h"

DESCRIBE(Bystander) {}

static std::vector<Bystander*> all;

void Bystander::onEnable() { all.push_back(this); }
void Bystander::onDisable() { std::erase(all, this); }

float Bystander::Distance() const {
    Ref<AudioListener> ears = AudioListener::current();
    return ears ? glm::distance(ears->object().position(), object().position()) : 0;
}

float Bystander::LoudnessOf(const SceneObject& somebody) {
    constexpr int heard = 3;
    constexpr float loudness = 0.3f;
    const Ref<Bystander> bystander = somebody.getAbove<Bystander>();
    if (!bystander) return 1;
    const float distance = bystander->Distance();
    // With two nearer ones he is heard at 0.3, with three not at all. Equal distances don't count
    // as nearer, so without a listener, when all are 0, everybody is heard.
    return std::ranges::count_if(all, [&](auto* other) { return other->Distance() < distance; }) < heard ? loudness : 0;
}
