/*
 * Loads wings for a climber, hands their energy to his ladder controller, and moves them each
 * frame. Load notes the choice and PutOn acts when the model has come; until then onFrame has
 * nothing to move. Two values between 0 and 1 glide towards their goals and drive size and
 * folding.
 */
#include "game/tower/outfit/WingContainer.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(MRV_Wing) {
    d.ignored("root"); // itself
}
DESCRIBE(MRV_Wing_Container) {
    FIELDS(_root)
    OPERATIONS(ReleaseWing)
    d.ignored("character"); // the one that wears it
}

void MRV_Wing::SetBeating(bool beats, float folded) {
    get<Animator>()->setBool("IsBeating", beats);
    get<Animator>()->setFloat("Folded", folded);
}

Ref<MRV_Wing_Container> TessarCharacter::WingContainer() const {
    // A missing container is logged, and the caller still gets none.
    Ref<MRV_Wing_Container> wings = object().getBelow<MRV_Wing_Container>(true);
    if (!wings) logError("There is no MRV_Wing_Container on " + object().name());
    return wings;
}

static Ref<MRV_Wing_Config> ForBot() {
    const auto suitable = Factory_MRV_Wing::GetForNpc();
    // With no wings that suit, the bot goes without: Load takes none as a release.
    return suitable.empty() ? nullptr : gameRandom.pick(suitable);
}

void MRV_Wing_Container::onFirstFrame() {
    _character = object().getAbove<TessarCharacter>();
    if (!_character) return;
    _wings.onLoaded.add(this, [this](const Ref<SceneObject>&) { PutOn(); });
    Load(_character->IsPlayer() ? Factory_MRV_Wing::GetCurrent() : ForBot());
    StaticBus<Event_MRV_Wing_Updated>::Subscribe(this, [this](Event_MRV_Wing_Updated& event) {
        // Without a character the news is for the player; with one, just for him.
        if (event.Character ? event.Character == _character : _character->IsPlayer()) Load(event.Config);
    });
}

void MRV_Wing_Container::Load(const Ref<MRV_Wing_Config>& wings) {
    if (!wings) return ReleaseWing();
    // The same wings again load nothing, even while they are still on their way.
    if (wings != std::exchange(_config, wings)) _wings.show(wings->AssetReference, _root ? _root : &object());
}
void MRV_Wing_Container::ReleaseWing() {
    _wings.clear();
    _config = nullptr;
}
void MRV_Wing_Container::PutOn() {
    if (Ref<ClimbController> ladder = _character->get<ClimbController>())
        ladder->SetWingEnergy(_config->EnergyConverted());
    OnWingLoaded(_config);
}

void MRV_Wing_Container::onFrame() {
    const Ref<SceneObject> wings = _wings.model();
    if (!wings) return;
    // A fall shows off anybody's wings, a moment only the player's.
    const bool isShown = _character->Motor()->IsFalling() || (_character->IsPlayer() && Moment::isOn());
    const Ref<ClimbController> ladder = _character->get<ClimbController>();
    constexpr float wide = 0.45f, spreads = 0.3f; // more than usual; seconds
    // Real time, so the wings keep moving when the game's clock is slowed. A frame of 0.03 seconds
    // gives a part of 0.1, and ten such frames go all the way.
    const float part = gameClock.unscaledDeltaTime / spreads;
    _spread = moveTowards(_spread, isShown ? 1 : 0, part);
    // Showing off beats folding: whoever falls or is celebrated opens his wings even on the
    // ladder.
    _folded = moveTowards(_folded, ladder->IsClimbing() && !isShown ? 1 : 0, part);
    // From 1 at rest to 1.45 when fully spread; halfway it is 1.225.
    wings->setLocalScale(vec3(1 + wide * _spread));
    // Hanging still on the ladder, they fold and do not beat.
    wings->get<MRV_Wing>()->SetBeating(isShown || ladder->IsActivelyClimbing(), _folded);
}
