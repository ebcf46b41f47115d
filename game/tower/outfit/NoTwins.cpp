/*
 * Notes on the first frame which model each figure below it wears, inactive ones included, and
 * compares these with the player's at every start of a climb.
 */
#include "game/tower/outfit/NoTwins.h"

#include "engine/render/world/ModelRenderer.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/outfit/TowerCharacterSkin.h"
#include "game/tower/worlds/MRV_Static.h"

namespace RiridAzaDuvu {

DESCRIBE(NoTwins) { NEEDED(_other) }

void NoTwins::onFirstFrame() {
    for (const Ref<ModelRenderer>& figure : object().getAllBelow<ModelRenderer>(true))
        people.emplace_back(figure, figure->model());
    MRV_Static::OnClimbStarted.add(this, &Self::Dress);
}

void NoTwins::Dress() {
    const Ref<CharacterSkin_Container> player = MRV_Static::TessarPlayer->object().getBelow<CharacterSkin_Container>();
    const Ref<ModelRenderer> his = player ? player->object().getBelow<ModelRenderer>() : nullptr;
    // Compares with the noted model, not the one worn now, so a figure gets its own back once the
    // player has changed.
    for (const auto& [figure, own] : people)
        if (figure) figure->setModel(his && own == his->model() ? _other : own);
}

} // namespace RiridAzaDuvu
