/*
 * Seats the player's figure on a booth's roof and moves it between roof and stage. onFrame decides
 * in order: a leap under way is left alone, a chosen booth makes him leap in, and otherwise he is
 * put on the seat that BoothRow names. The first seating may begin with a leap out of the booth he
 * came from. Both leaps share one curve and the one tween in leap, which also tells onFrame to
 * keep its hands off.
 */
#include "game/hub/yard/YardHero.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/hub/booths/Booth.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/booths/YardEye.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/minigames/MinigameEvents.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/shared/ModelOf.h"

DESCRIBE(YardHero) {}

void YardHero::onCreate() {
    constexpr float farewell = 0.28f; // seconds
    // Leaving for a world is held back a little, so that the leap into the booth can be seen.
    StaticBus<Event_Minigame_World_Selected>::Subscribe(this, [](auto&) { SceneLoaderPlus::HoldBack(farewell); });
}

void YardHero::onFirstFrame() {
    const Minigame* host = Minigame::Host();
    const std::string model = host ? ModelOf(host->Figure()) : "";
    if (model.empty()) return;
    // Kept before the change, since DressKeepers gives it to any keeper who looks like him.
    // Without a host's model it stays empty, and nobody is changed.
    firstClothes = get<ModelRenderer>()->model();
    get<ModelRenderer>()->setModel(model);
}

// Nobody on the stages is his double: who would be wears what he himself began in.
void YardHero::DressKeepers(const BoothRow& row) {
    if (firstClothes.empty()) return;
    for (const Ref<ModelRenderer>& keeper : row.object().getAllBelow<ModelRenderer>())
        if (keeper->model() == get<ModelRenderer>()->model()) keeper->setModel(firstClothes);
}

void YardHero::onFrame() {
    constexpr vec3 seat{0.5f, 3.16f, -0.62f}; // from the foot of the booth, whichever way that is turned
    // After LeapInto the tween is kept, so that this still holds him on the stage; the code below
    // would put him back on the roof.
    if (leap.active()) return;
    const Ref<YardEye> eye = World::running<YardEye>();
    if (const Ref<Booth> chosen = eye ? eye->Enters() : nullptr) return LeapInto(*chosen);
    const Ref<BoothRow> row = World::running<BoothRow>();
    const Ref<Booth> booth = row ? row->Seat() : nullptr;
    if (!booth) return;
    // The offset grows with the booth's scale but isn't turned with it.
    const vec3 place = booth->object().position() + seat * booth->object().scale();
    const Ref<Booth> before = std::exchange(seatedOn, booth);
    // Only when the seat is another one, as it goes through all the models below the row.
    if (before != booth) DressKeepers(*row);
    // The condition covers both parts: with an earlier seat or no eye there is nobody to leap
    // from. So coming home happens at the first seating at most; later changes of seat are made
    // without a leap.
    if (const Ref<Booth> left = before || !eye ? nullptr : eye->CameFrom()) return LeapOut(left, place);
    object().setPosition(place);
}

// Goes through the booth's own transform, so unlike the seat it turns with the booth.
static vec3 edgeOf(const Booth& booth) { return booth.object().toWorld({0, 0.92f, 0.75f}); }

// Out before the roofs, whichever way.
TweenStep YardHero::Leap(vec3 from, vec3 to, float seconds) {
    // A quadratic curve bends towards this point without touching it: halfway it has covered half
    // the offset, 0.65 up and 0.85 to the front, beyond the middle of the straight way.
    const vec3 turn = (from + to) * 0.5f + vec3(0, 1.3f, -1.7f);
    return numberTo(this, 0, 1, seconds,
                    [this, from, turn, to](float way) {
                        object().setPosition(glm::mix(glm::mix(from, turn, way), glm::mix(turn, to, way), way));
                    })
        .ease(Ease::Linear);
}

void YardHero::LeapInto(const Booth& booth) {
    constexpr float seconds = 0.34f;
    get<Animator>()->setTrigger("Cheer");
    leap = tween(Leap(object().position(), edgeOf(booth), seconds));
    leap.onComplete([this] { Impact::play("pet_lands", object().position(), {.figure = &object()}); });
    leap.keep(); // he stays there
}

// He sits there until the curtain is up, and the keeper waves him off.
void YardHero::LeapOut(const Ref<Booth>& booth, vec3 to) {
    constexpr float rest = 0.5f, seconds = 0.6f;
    const vec3 from = edgeOf(*booth);
    // Put there at once, or he would be seen elsewhere during the rest.
    object().setPosition(from);
    // Half a second of rest, then the booth is pressed and he cheers, then the leap of 0.6
    // seconds. The booth is tested again because the call comes later than this method.
    leap = sequence().endWith(this).interval(rest).call([this, booth] {
        if (booth) booth->Press();
        get<Animator>()->setTrigger("Cheer");
    });
    leap.append(Leap(from, to, seconds));
    leap.onComplete([this] { Impact::play("comes_home", object().position(), {.figure = &object()}); });
}

void YardHero::Cheer() {
    get<Animator>()->setTrigger("Cheer");
    Impact::play("stroke", object().position() + vec3(0, 1.2f, -0.3f), {.figure = &object()});
}
