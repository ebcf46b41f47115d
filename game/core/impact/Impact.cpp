#include "game/core/impact/Impact.h"

#include "engine/base/Clock.h"
#include "engine/camera/ViewShake.h"
#include "engine/render/world/ParticleEffect.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "engine/services/Services.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/audio/Bystander.h"
#include "game/core/impact/Squash.h"
#include "game/core/pools/SpawnPool.h"

class ImpactKit : public Asset {
    ASSET(ImpactKit, Asset)
private:
    friend void Impact::play(const std::string&, vec3, const ImpactOptions&);
    void OnInitialize() override;

    std::vector<std::string> _effects; // of content/looks/effects
    std::vector<std::string> _turns;   // the same, but only one of them, another each time
    Ref<AudioConfig> _sound;
    vec3 _shake{0};  // metres near by, swings a second, seconds until a third is left
    vec3 _squash{0}; // share of the height lost, swings a second, seconds
    std::optional<Haptic> _haptic;

    bool IsHeard(const AudioConfig& sound);

    std::vector<Ref<Template>> templates, byTurns; // of the effects
    size_t turn = 0;
    double soundedAt = -INFINITY; // on the game's clock
};
DESCRIBE(ImpactKit) { FIELDS(_effects, _turns, _sound, _shake, _squash, _haptic) }

static Ref<Template> templateOf(const std::string& effect) {
    const std::string name = "impact " + effect; // kits with the same effect share it
    Content::provide(name, "ParticleEffect: { effect: " + effect + ", playOnCreate: false }");
    return Template::load(name);
}

void ImpactKit::OnInitialize() {
    for (const std::string& effect : _effects) templates.push_back(templateOf(effect));
    for (const std::string& effect : _turns) byTurns.push_back(templateOf(effect));
}

// What sounds everywhere alike is heard once, however many do the same at that moment: together they would only be
// louder than speakers can play.
bool ImpactKit::IsHeard(const AudioConfig& sound) {
    constexpr double moment = 0.03; // seconds
    if (!sound.is3D() && std::abs(gameClock.time - soundedAt) < moment) return false;
    soundedAt = gameClock.time;
    return true;
}

static Ref<ImpactKit> kitOf(const std::string& name) { return Asset::load<ImpactKit>("config/impacts/" + name); }

static void show(const Ref<Template>& effect, vec3 place, const ImpactOptions& options) {
    Ref<ParticleEffect> particles = SpawnPool::Spawn(effect, place, noRotation)->get<ParticleEffect>();
    particles->object().setLayer(options.figure ? options.figure->layer() : 0); // seen by whoever sees the figure
    particles->object().setLocalScale(vec3(options.size));
    particles->setTint(options.tint);
    particles->setCarrier(options.rides ? options.figure : nullptr);
    particles->play();
    SpawnPool::Despawn(&particles->object(), std::min(particles->lifetime(), options.seconds));
}

void Impact::play(const std::string& name, vec3 place, const ImpactOptions& options) {
    Ref<ImpactKit> kit = kitOf(name);
    if (!kit) return;
    for (const Ref<Template>& effect : kit->templates) show(effect, place, options);
    if (!kit->byTurns.empty()) show(kit->byTurns[kit->turn++ % kit->byTurns.size()], place, options);
    const float loudness = options.loudness * (options.figure ? Bystander::LoudnessOf(*options.figure) : 1);
    Ref<AudioConfig> config = options.sound ? options.sound : kit->_sound;
    if (config && loudness > 0 && (options.sound || kit->IsHeard(*config)))
        if (Ref<AudioScript> sound = AudioManager::Play(config, place, false)) sound->audioSource()->volume *= loudness;
    if (kit->_shake.x > 0) ViewShake::hit(kit->_shake.x * options.strength, kit->_shake.y, kit->_shake.z, place);
    if (options.figure && kit->_squash.x != 0)
        Squash::hit(*options.figure, kit->_squash.x * options.strength, kit->_squash.y, kit->_squash.z);
    if (kit->_haptic) services().haptics.play(*kit->_haptic);
}

void Impact::expect(const std::string& name) { kitOf(name); }
