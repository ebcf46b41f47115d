#include "game/hub/yard/YardHero.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/core/impact/Impact.h"
#include "game/hub/booths/Booth.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/yard/YardPets.h"

DESCRIBE(YardHero) {}

void YardHero::onFirstFrame() {
    const Minigame* host = Minigame::Host();
    if (const std::string model = host ? ModelOf(host->Figure()) : ""; !model.empty())
        get<ModelRenderer>()->setModel(model);
}

void YardHero::onFrame() {
    constexpr vec3 seat{0.5f, 3.16f, -0.62f}; // from the foot of the booth, whichever way that is turned
    const Ref<BoothRow> row = World::running<BoothRow>();
    if (const Ref<Booth> booth = row ? row->Seat() : nullptr)
        object().setPosition(booth->object().position() + seat * booth->object().scale());
}

void YardHero::Cheer() {
    get<Animator>()->setTrigger("Cheer");
    Impact::play("stroke", object().position() + vec3(0, 1.2f, -0.3f), {.figure = &object()});
}
