#include "game/bubblegum/islands/JumpNet.h"

#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(JumpNet) {
    NEEDED(player, net)
    FIELDS(edge)
}

void JumpNet::onStep(float) {
    const bool stands = player->GetGrounded();
    if (stands) {
        const vec3 place = object().toLocal(player->object().position());
        constexpr float tall = 3; // metres: whoever stands higher isn't on the ground of this island
        _isFromHere = std::abs(place.y) < tall && glm::length(vec2(place.x, place.z)) < edge;
    }
    net->setActive(_isFromHere && !stands);
}

} // namespace Game::Pelodrin::Island
