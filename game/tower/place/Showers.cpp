/*
 * Plays one particle effect at a time, chosen by the player's height, and keeps it level with him.
 * A jump off the ladder raises the counter, so the next climb begins with another effect.
 */
#include "game/tower/place/Showers.h"

#include "engine/render/world/ParticleEffect.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(Showers) { FIELDS(_first, _every, _lasts) }

void Showers::onFirstFrame() {
    _every = std::max(_every, 1.f); // whatever content says
    for (const Ref<SceneObject>& shower : object().children()) showers.push_back(shower->get<ParticleEffect>());
    MRV_Static::JumpOffFromLadder.add(this, [this] { climbs++; });
}

// With the default numbers, height 100 is 72 above the first shower: 12 into the second round, so
// within its 32 metres.
Ref<ParticleEffect> Showers::ShowerAt(float height) const {
    const float above = height - _first;
    if (above < 0 || std::fmod(above, _every) > _lasts || showers.empty()) return nullptr;
    return showers[size_t(climbs + int(above / _every)) % showers.size()];
}

void Showers::onFrame() {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 hero = player->object().position();
    // Hides the counter of the same name in here; ShowerAt still reads the counter.
    const bool climbs = player->get<RiridAzaDuvu::Character::Movement::ClimbController>()->IsActivelyClimbing();
    object().setPosition({object().position().x, hero.y, object().position().z});
    const Ref<ParticleEffect> now = climbs ? ShowerAt(hero.y) : nullptr;
    const Ref<ParticleEffect> before = std::exchange(present, now);
    if (before == now) return;
    if (before) before->stop();
    if (now) now->play();
}
