/*
 * Fills a row of pictures with the kinds of the found pet's world, in colour or in shadow, and
 * lets the album and then the found one grow in.
 */
#include "game/dig/pets/PetAlbum.h"

#include "engine/tween/TweenSteps.h"
#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet {

DESCRIBE(PetAlbum) { NEEDED(_pictures, _shadow) }

void PetAlbum::Show(const PetKind& found) {
    constexpr float opens = 1.3f, comes = 1.8f, grows = 0.35f; // seconds: coins fly to the wallets there before
    const auto grow = [](SceneObject& one, float at) {
        one.setLocalScale(vec3(0));
        tween(scaleTo(&one, 1, grows).ease(Ease::OutBack).delay(at)).endWith(&one);
    };
    grow(object(), opens);
    std::vector<Ref<PetKind>> kinds = PetFactory::instance().Configs();
    std::erase_if(kinds, [&](const Ref<PetKind>& kind) { return kind->Map != found.Map; });
    for (size_t i = 0; i < _pictures.size(); i++) {
        SceneObject& place = _pictures[i]->object();
        // Pictures beyond the number of kinds are switched off; kinds beyond the number of
        // pictures aren't shown.
        place.setActive(i < kinds.size());
        if (i >= kinds.size()) continue;
        _pictures[i]->setSprite(kinds[i]->Thumbnail);
        _pictures[i]->setColor(PetData::IsUnlocked(kinds[i]->ID) ? Color() : _shadow);
        // The album is full-sized at 1.3 + 0.35 = 1.65 s, so this one, starting at 1.8 s, grows in
        // a row that already stands.
        if (kinds[i]->ID == found.ID) grow(place, comes);
    }
}

} // namespace DiggerMode::Pet
