#include "game/hub/yard/YardPets.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/booths/YardEye.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/shared/ModelOf.h"

DESCRIBE(YardPets) { FIELDS(_runIn) }

constexpr float nearLine = 5.4f; // metres before the booths, where the lawn is seen so far

void YardPets::onCreate() {
    constexpr size_t guests = 3; // the others follow later
    const std::vector<Ref<YardPet>> all = object().getAllBelow<YardPet>();
    for (const Ref<YardPet>& pet : all) locals.push_back(pet->Model());
    const Minigame* host = Minigame::Host();
    const std::vector<AssetRef> own = host ? host->Pets() : std::vector<AssetRef>();
    for (const Ref<YardPet>& pet : all) {
        const size_t i = pets.size();
        if (_runIn && host && i == guests) {
            late.push_back(pet);
            pet->object().setActive(false);
            continue;
        }
        const std::string model = i < std::min(own.size(), guests) ? ModelOf(own[i]) : "";
        if (!model.empty()) here.push_back(own[i]);
        pet->Wear(model.empty() ? Local() : model);
        pets.push_back(pet);
    }
}

ptrdiff_t YardPets::Twins(const std::string& model) const {
    return std::ranges::count(pets, model, [](const Ref<YardPet>& pet) { return pet->Model(); });
}

// Of those that live here, the first with the fewest twins on the lawn.
std::string YardPets::Local() const {
    return std::ranges::min(locals, {}, [&](const std::string& model) { return Twins(model); });
}

float YardPets::Line() const {
    constexpr float margin = 0.42f, feet = 0.35f; // metres: from the picture's edge, and at least
    const Ref<YardEye> eye = World::running<YardEye>();
    if (!eye) return -nearLine;
    return -std::min(std::max(nearLine, eye->Edge() - margin), eye->Edge() - feet);
}

// What is a metre wide beside the booths is so much wide here, as the eye sees it.
static float Nearer(float line) { return 1.08f + line * 0.074f; }

// All have equally far to go: so who comes from the same side never runs inside another.
void YardPets::RunIn(const Ref<YardPet>& pet, vec2 home) {
    constexpr float way = 6.2f, hurry = 3.2f; // metres, from outside the picture; times their speed
    pet->object().setLocalPosition({home.x + std::copysign(way, home.x), 0, home.y});
    pet->GoTo(home, hurry);
}

// From both sides, while the eye arrives.
void YardPets::onFirstFrame() {
    line = Line();
    if (!_runIn) return;
    for (const Ref<YardPet>& pet : pets)
        RunIn(pet, {pet->Place().x * Nearer(Line()) / Nearer(-nearLine), pet->Place().y + Line() + nearLine});
    FollowLater().forget();
}

// The rarest one that isn't here yet; empty when there is none, or when its twin is here.
std::string YardPets::GuestFrom(const Minigame& minigame) {
    const std::vector<AssetRef> theirs = minigame.Pets();
    const auto isNew = [&](const AssetRef& pet) { return std::ranges::find(here, pet) == here.end(); };
    const auto guest = std::ranges::find_if(theirs, isNew);
    if (guest == theirs.end()) return "";
    here.push_back(*guest);
    const std::string model = ModelOf(*guest);
    return Twins(model) ? "" : model;
}

// One thing a frame: reading what other minigames know, and making their pets, would hold up the start.
Task<> YardPets::FollowLater() {
    co_await seconds(2.5f);
    const std::vector<const Minigame*> others = Minigame::Others();
    size_t asked = 0;
    for (const Ref<YardPet>& pet : late) {
        std::string model;
        for (; model.empty() && asked < others.size() * late.size(); co_await nextFrame())
            model = GuestFrom(*others[asked++ % others.size()]);
        if (model.empty()) model = Local();
        while (!ModelRenderer::expect(model)) co_await nextFrame();
        pet->Wear(model);
        const vec2 home = FreePlace(pet, Places());
        pet->object().setActive(true);
        pets.push_back(pet);
        RunIn(pet, home);
        co_await seconds(0.7f);
    }
}

void YardPets::Call(vec3 place) {
    const vec3 local = object().toLocal(place);
    const vec2 there(local.x, std::min(local.z, Line())); // not in under the buttons
    std::vector<Ref<YardPet>> near = pets;
    std::ranges::sort(near, {}, [&](const Ref<YardPet>& pet) { return glm::distance(pet->Place(), there); });
    constexpr vec2 beside[] = {{-0.9f, 0.15f}, {0.9f, 0.15f}, {0, 0.9f}}; // nobody stands before it
    for (size_t i = 0; i < std::min(near.size(), std::size(beside)); i++)
        if (near[i]->IsFree()) near[i]->GoTo(there + beside[i], 1.9f);
}

// Between two buttons, where a heart over somebody is seen. Not between the first two: there lies the first one's hand.
std::vector<float> YardPets::Gaps() const {
    const Ref<BoothRow> row = World::running<BoothRow>();
    std::vector<float> gaps;
    for (size_t i = 2; row && i < row->Count(); i++) gaps.push_back(row->Place(float(i) - 0.5f).x * Nearer(Line()));
    return gaps;
}

// From beside the hand to the right end of the row: always a place more than pets.
std::vector<float> YardPets::Places() const {
    constexpr float body = 0.5f, besideHand = 0.97f; // metres; of the way from the first booth to the second
    const Ref<BoothRow> row = World::running<BoothRow>();
    const Ref<YardEye> eye = World::running<YardEye>();
    if (!row || !eye) return {};
    const float most = eye->Side(-Line()) - body, outer = row->Place(float(row->Count()) - 0.5f).x * Nearer(Line());
    std::vector<float> places = Gaps();
    places.insert(places.end(), {row->Place(besideHand).x * Nearer(Line()), 0, std::min(outer, most)});
    return places;
}

vec2 YardPets::Ends() const {
    const std::vector<float> places = Places();
    if (places.empty()) return {0, 0};
    const auto [left, right] = std::ranges::minmax(places);
    return {left, right};
}

// All who rest stand in a row, none of them under the buttons or the hand.
void YardPets::MakeRoom() {
    constexpr float room = 0.95f; // metres from one to the next
    std::vector<std::pair<float, YardPet*>> row;
    for (const Ref<YardPet>& other : pets)
        if (!other->IsWalking()) row.emplace_back(other->Rests(), &*other);
    std::ranges::sort(row);
    const vec2 ends = Ends();
    float free = ends.x;
    for (auto& [x, who] : row) free = (x = std::max(x, free)) + room;
    free = ends.y;
    for (auto one = row.rbegin(); one != row.rend(); one++) free = (one->first = std::min(one->first, free)) - room;
    for (const auto& [x, who] : row) who->MakeWay(x - who->Rests());
}

// Where nobody else is or comes.
vec2 YardPets::FreePlace(const Ref<YardPet>& pet, const std::vector<float>& places) const {
    constexpr float room = 0.85f; // metres
    std::vector<vec2> free;
    for (const float x : places) {
        const vec2 place(x, Line());
        const auto isThere = [&](const Ref<YardPet>& other) { return glm::distance(other->Goal(), place) < room; };
        if (std::ranges::none_of(pets, isThere)) free.push_back(place);
    }
    return free.empty() ? pet->Place() : effectRandom.pick(free);
}

std::vector<float> YardPets::WithinReach(const Ref<YardPet>& pet, std::vector<float> places) const {
    const float from = pet->Place().x;
    std::erase_if(places, [&](float to) {
        return std::ranges::any_of(pets, [&](const Ref<YardPet>& other) {
            const float between = other->Goal().x;
            return (between - from) * (between - to) < 0;
        });
    });
    return places;
}

void YardPets::onFrame() {
    if (pets.empty()) return;
    const float dt = gameClock.deltaTime, before = std::exchange(line, Line());
    if (line != before) // the screen was turned
        for (const Ref<YardPet>& pet : pets) pet->Shift(before - line, Nearer(line) / Nearer(before));
    for (const Ref<YardPet>& pet : pets)
        if (pet->IsRested()) pet->GoTo(FreePlace(pet, WithinReach(pet, Places())));
    if ((toAsk -= dt) <= 0) AskForIt();
    if ((toPlay -= dt) <= 0) PlayTag();
    MakeRoom();
}

void YardPets::AskForIt() {
    constexpr float seconds = 6, pause = 3, off = 0.3f; // metres
    const Ref<YardPet> pet = pets[asker++ % pets.size()];
    const std::vector<float> gaps = Gaps();
    const vec2 place = FreePlace(pet, WithinReach(pet, gaps));
    const auto isSeen = [&](float gap) { return std::abs(gap - place.x) < off; };
    if (!pet->IsFree() || std::ranges::none_of(gaps, isSeen)) return; // others may in the next frame
    toAsk = seconds + pause;
    pet->Ask(place, seconds);
}

void YardPets::PlayTag() {
    constexpr float seconds = 4.5f, pause = 2, nearer = 0.7f; // metres
    const Ref<YardPet> one = effectRandom.pick(pets), other = effectRandom.pick(pets);
    const vec2 from = other->Place(), goal(from.x > 0 ? Ends().x : Ends().y, Line() - nearer); // right across the lawn
    const bool isBehind = (one->Place().x - from.x) * (goal.x - from.x) < 0;
    if (!isBehind || !one->IsFree() || !other->IsFree()) return; // others may in the next frame
    toPlay = seconds + pause;
    other->GoTo(goal, 1.8f);
    one->Chase(other, seconds);
}
