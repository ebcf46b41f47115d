#include "game/hub/yard/YardPets.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Template.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/minigames/Minigame.h"

DESCRIBE(YardPets) { FIELDS(_room, _middle, _guests) }

std::string ModelOf(const AssetRef& somebody) {
    const Ref<Template> plan = somebody.exists() ? Template::load(somebody.address) : nullptr;
    const Ref<ModelRenderer> body = plan ? plan->prototype().getBelow<ModelRenderer>(true) : nullptr;
    return body ? body->model() : "";
}

void YardPets::onCreate() {
    pets = object().getAllBelow<YardPet>();
    const std::vector<AssetRef> own = Minigame::Present().pets;
    for (size_t i = 0; i < std::min({own.size(), pets.size(), size_t(_guests)}); i++)
        if (const std::string model = ModelOf(own[i]); !model.empty()) pets[i]->Wear(model);
}

void YardPets::Call(vec3 place) {
    const vec3 local = object().toLocal(place);
    const vec2 there(local.x, std::min(local.z, _middle + _room.y)); // not in under the buttons
    std::vector<Ref<YardPet>> near = pets;
    std::ranges::sort(near, {}, [&](const Ref<YardPet>& pet) { return glm::distance(pet->Place(), there); });
    constexpr vec2 beside[] = {{-0.9f, 0.15f}, {0.9f, 0.15f}, {0, 0.9f}}; // nobody stands before it
    for (size_t i = 0; i < std::min(near.size(), std::size(beside)); i++)
        if (near[i]->IsFree()) near[i]->GoTo(there + beside[i], 1.9f);
}

// Where there is most room, of a few.
vec2 YardPets::SomePlace() const {
    vec2 best(0);
    float most = -1;
    for (int i = 0; i < 5; i++) {
        const vec2 place{effectRandom.range(-_room.x, _room.x), _middle + effectRandom.range(-_room.y, _room.y)};
        float room = 2 * _room.x;
        for (const Ref<YardPet>& pet : pets) room = std::min(room, glm::distance(pet->Place(), place));
        if (room > most) most = room, best = place;
    }
    return best;
}

void YardPets::onFrame() {
    if (pets.empty()) return;
    const float dt = gameClock.deltaTime;
    for (const Ref<YardPet>& pet : pets)
        if (pet->IsRested()) pet->GoTo(SomePlace());
    if ((toAsk -= dt) <= 0) AskForIt();
    if ((toPlay -= dt) <= 0) PlayTag();
}

// Between two buttons, where a heart over it is seen.
void YardPets::AskForIt() {
    constexpr float seconds = 6, pause = 3, nearer = 0.68f; // as the eye sees a gap on the pets' way
    toAsk = seconds + pause;
    const Ref<YardPet> pet = pets[asker++ % pets.size()];
    const Ref<BoothRow> row = World::running<BoothRow>();
    if (!pet->IsFree() || !row || row->Count() < 2) return;
    const float gap = float(effectRandom.range(0, int(row->Count()) - 1)) + 0.5f;
    pet->Ask({row->Place(gap).x * nearer, _middle - _room.y}, seconds);
}

void YardPets::PlayTag() {
    constexpr float seconds = 4.5f, pause = 6;
    toPlay = seconds + pause;
    const Ref<YardPet> one = effectRandom.pick(pets), other = effectRandom.pick(pets);
    if (one == other || !one->IsFree() || !other->IsFree()) return;
    other->GoTo({-std::copysign(_room.x, other->Place().x), _middle}, 1.8f); // right across the lawn
    one->Chase(other, seconds);
}
