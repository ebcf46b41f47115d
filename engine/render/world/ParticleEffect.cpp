/*
 * Plays particle effects read from content: each stream gives off particles in a burst, at a
 * steady rate or both, and they move, age and die on the game clock. Streams, meshes, looks and
 * owed parts share one index, which a particle carries to find its own. After each frame the old
 * particles move first and new ones are added last; drawing then works out size and colour from
 * age and sends them off as flat cards or little models. Particles of a following stream are kept
 * relative to the object, the others in the world, and code that touches a place must tell them
 * apart.
 */
#include "engine/render/world/ParticleEffect.h"

#include "engine/base/Format.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/ContentReading.h"
#include "engine/scene/World.h"

DESCRIBE(ParticleStream) {
    FIELDS(model, kind, adds, colors, burst, rate, delay, life, size, speed, direction, spread, radius)
    FIELDS(ring, gravity, drag, spin, sizes, faces, glow, cools, tinted, flat, stretch, follows, isHeros, lights)
}
DESCRIBE(ParticleEffect) {
    FIELDS(_effect, _tint, _duration, _loops, _playOnCreate, _removesItself)
    OPERATIONS(play, stop, clear)
}

namespace {
constexpr size_t mostParticles = 400; // of one effect
// Chance of its own: what only looks must not change what happens.
Random chance(1);

// A missing file is complained about and gives no streams, so the effect then plays without
// showing anything.
std::vector<ParticleStream> readStreams(const std::string& address) {
    std::vector<ParticleStream> streams;
    const Value* file = Content::read(address);
    if (!file) Content::complain({{}, format("there is no effect '{}'{}", address, Content::suggestion(address))});
    ContentReading reading;
    if (file) Kind<std::vector<ParticleStream>>::read(streams, *file, reading);
    return streams;
}
// Reads for the complaints alone; the streams are thrown away.
const Content::Checker checker("looks/effects", [](const std::string& address) { readStreams(address); });
} // namespace

void ParticleEffect::onCreate() {
    if (!_effect.empty()) streams = readStreams("looks/effects/" + _effect);
    for (const ParticleStream& stream : streams) {
        // The look has to be in the list before the next line, as meshOf enters the model's
        // colours into it.
        looks.push_back(
            {.glow = stream.glow, .castsShadow = false, .heroPart = stream.isHeros ? HeroPart::Thing : HeroPart::None});
        meshes.push_back(ModelRenderer::meshOf(stream.model, looks.back()));
    }
    if (_playOnCreate) play();
}

// Starts the clock again, and with it delays and bursts, but leaves the particles in flight alone.
// A loop relies on that to run on without a break.
void ParticleEffect::play() {
    playing = true;
    time = 0;
    owed.assign(streams.size(), 0);
}

// A stream with a rate may give its last particle at the end of the duration, a mere burst at its
// delay. With a duration of 1 and lives up to 2 that is 3 seconds for the former; with a delay of
// 0.5 it is 2.5 for the latter.
float ParticleEffect::lifetime() const {
    float longest = 0;
    for (const ParticleStream& stream : streams)
        longest = std::max(longest, (stream.rate > 0 ? _duration : stream.delay) + stream.life.y);
    return longest;
}

void ParticleEffect::stop() { playing = false; }

void ParticleEffect::clear() {
    playing = false;
    particles.clear();
}

void ParticleEffect::emit(uint16_t number, int count) {
    const ParticleStream& stream = streams[number];
    quat turn = object().rotation() * fromTo(axisUp, stream.direction);
    // What follows starts round zero and gets the object's place and scale in shownNow; the rest
    // starts in the world with the scale already in it. Doing both would scale twice.
    vec3 start = stream.follows ? vec3(0) : object().position();
    const float scale = stream.follows ? 1 : object().scale().x; // what follows is scaled as it is drawn
    // At the limit the rest of the count is lost, not made up for later.
    for (int i = 0; i < count && particles.size() < mostParticles; i++) {
        Particle p;
        // The root spreads them evenly over the cone instead of crowding its middle: with a spread
        // of 30, a quarter stay within 15 degrees.
        float around = chance.range(0.0f, 360.0f), off = stream.spread * std::sqrt(chance.range(0.0f, 1.0f));
        vec3 heading = turn * (angleAxis(around, axisUp) * angleAxis(off, axisRight) * axisUp);
        p.place = start + chance.inSphere() * stream.radius * scale;
        if (stream.ring > 0) {
            const vec3 out = angleAxis(chance.range(0.0f, 360.0f), axisUp) * axisRight;
            p.place += out * stream.ring * scale;
            // Keeps how steeply it rises and turns only the level part outwards: a heading that is
            // 0.6 level and 0.8 up stays so, but leads away from the middle.
            heading = normalized(vec3(out.x, 0, out.z) * glm::length(vec2(heading.x, heading.z)) + axisUp * heading.y);
        }
        p.velocity = heading * chance.range(stream.speed) * scale;
        // The little bit upwards keeps a random point at the very middle from having no direction.
        p.axis = stream.faces ? axisForward : normalized(chance.inSphere() + vec3(0, 0.01f, 0));
        p.angle = stream.faces ? 0 : chance.range(0.0f, 360.0f);
        p.spin = chance.range(-stream.spin, stream.spin);
        // Never 0, since age is divided by it.
        p.life = std::max(chance.range(stream.life), 0.01f);
        p.size = chance.range(stream.size);
        if (!stream.colors.empty()) p.color = chance.pick(stream.colors);
        p.stream = number;
        particles.push_back(p);
    }
}

void ParticleEffect::setCarrier(const Ref<SceneObject>& who) {
    carrier = who;
    // Without this the first goAlong would jump by the whole way from the last known place.
    if (who) carriedFrom = who->position();
}
void ParticleEffect::goAlong() {
    const vec3 moved = carrier->position() - carriedFrom;
    carriedFrom += moved;
    object().setPosition(object().position() + moved);
    // Those that follow are drawn from the object's place, which has just been moved; adding it
    // here would move them twice.
    for (Particle& p : particles)
        if (!streams[p.stream].follows) p.place += moved;
}

void ParticleEffect::onAfterFrame() {
    if (carrier) goAlong();
    float dt = gameClock.deltaTime;
    for (Particle& p : particles) {
        const ParticleStream& stream = streams[p.stream];
        p.age += dt;
        // Falls off by time and not by frame: with a drag of 1 about 37 % of the speed is left
        // after a second at any frame rate, and it can't turn round.
        p.velocity *= std::exp(-stream.drag * dt);
        p.velocity.y -= 9.81f * stream.gravity * dt;
        p.place += p.velocity * dt;
        p.angle += p.spin * dt;
    }
    std::erase_if(particles, [](const Particle& p) { return p.age >= p.life; });

    if (playing) {
        float before = time;
        time += dt;
        for (size_t i = 0; i < streams.size(); i++) {
            const ParticleStream& stream = streams[i];
            // True in just one frame of a run, the one in which the clock passes the delay. A
            // delay of 0 counts too, as time starts at 0.
            if (before <= stream.delay && time > stream.delay) emit(uint16_t(i), stream.burst);
            if (time <= stream.delay) continue;
            // At 10 a second and frames of 0.016 s, 0.16 is owed each time; the seventh frame
            // reaches 1.12, gives one particle and keeps 0.12.
            owed[i] += stream.rate * dt;
            emit(uint16_t(i), int(owed[i]));
            owed[i] -= std::floor(owed[i]);
        }
        // Comes after the streams, so that a frame longer than the whole effect still gives the
        // bursts whose delay it passes.
        if (time >= _duration) _loops ? play() : stop();
    }
    // A time of 0 means that it has not run yet, so an effect that waits for play() isn't taken
    // for one that is over.
    if (!isPlaying() && _removesItself && time > 0) World::destroy(&object());
}

void ParticleEffect::drawEffects(const View& view) {
    for (const Particle& p : particles) {
        const Shown shown = shownNow(p);
        if (shown.size <= 0) continue;
        if (streams[p.stream].model.empty())
            drawCard(p, shown, view);
        else if (meshes[p.stream])
            drawThing(p, shown, view);
    }
}

ParticleEffect::Shown ParticleEffect::shownNow(const Particle& p) const {
    const ParticleStream& stream = streams[p.stream];
    const float scale = object().scale().x, t = p.age / p.life;
    const vec3 sizes = stream.sizes;
    // Two straight lines that meet at half of its life: sizes of 1, 1, 0 give full size until then
    // and 0.5 at three quarters.
    const float factor = t < 0.5f ? lerp(sizes.x, sizes.y, t * 2) : lerp(sizes.y, sizes.z, t * 2 - 1);
    // Cooling begins at 15 % of its life and is done at 60 %.
    const float burnt = stream.cools ? glm::smoothstep(0.15f, 0.6f, t) : 0;
    return {stream.follows ? object().position() + p.place * scale : p.place, p.size * factor * scale,
            mix(p.color, stream.cools.value_or(p.color), burnt), burnt};
}

void ParticleEffect::drawCard(const Particle& p, const Shown& shown, const View& view) const {
    const ParticleStream& stream = streams[p.stream];
    const auto& [place, size, color, burnt] = shown;
    // Full until the last third of its life, then down to nothing: 0.3 is left at nine tenths.
    const float fade = std::min((1 - p.age / p.life) * 3, 1.0f);
    // Nearer to the eye, or the ground cuts it.
    const bool isLarge = size > 3, isRound = stream.kind == EffectKind::Glow || stream.kind == EffectKind::Ring;
    const float forward = isLarge ? size * 2 : isRound ? size : 0;
    const Effects::Paint paint{color.withAlpha(color.a * fade), stream.kind, stream.adds,
                               (isLarge || !stream.adds) && !stream.flat};
    if (const float reach = stream.lights * object().scale().x; reach > 0) // from before the wall that it comes out of
        worldRenderer().lamps.add(place + normalized(view.position - place) * reach / 4.f, reach, color,
                                  color.a * fade);
    if (stream.flat)
        worldRenderer().effects.decal(place, axisRight * (size / 2), vec3(0, 0, size / 2), paint);
    else
        worldRenderer().effects.card(place, vec2(size, size * stream.stretch), paint, stream.stretch == 1 ? p.angle : 0,
                                     forward);
}

// Clouds burst where they like; then they part before the hero, so that he is seen between them.
static vec3 besideHero(vec3 place, float radius, float age, const View& view) {
    constexpr float large = 0.3f, parts = 0.08f, apart = 0.25f; // metres; seconds
    const float body = glm::length(view.hero.half);
    if (body == 0 || radius < large) return place;
    const vec3 toHero = view.hero.middle - view.position, toPlace = place - view.position;
    const float far = glm::length(toHero), ahead = glm::dot(toPlace, toHero) / far;
    // For a hero 10 m away and a radius of 1, this is 1 up to 9 m from the eye, 0.5 at 10 and 0
    // from 11 on.
    const float before = clamp01((far + radius - ahead) / (2 * radius)); // 0 as soon as all of it is behind him
    const vec3 off = toPlace - toHero / far * ahead;
    // Seen from the eye, the hero covers less the nearer the cloud is: half-way to him, only half
    // of his size counts. What remains is how far the two overlap.
    const float hides = std::max(0.f, radius + body * ahead / far - glm::length(off));
    // The age lets a cloud start at its true place and slide aside between 0.08 and 0.25 seconds,
    // instead of appearing beside it.
    return place + normalized(off) * (hides * before * glm::smoothstep(parts, apart, age));
}

void ParticleEffect::drawThing(const Particle& p, const Shown& shown, const View& view) const {
    // Right before the eye, smoke and flying earth would hide everything.
    const float most = view.heightAt(glm::distance(shown.place, view.position)) / 4;
    // Measured by the longest side: if 1 m is the most and the model is 2 m long, its factor stays
    // at 0.5 or below.
    const float size = std::min(shown.size, most / meshes[p.stream]->longest);
    const quat front = streams[p.stream].faces ? lookRotation(view.position - shown.place) : noRotation;
    mat4 matrix = glm::mat4_cast(front * angleAxis(p.angle, p.axis));
    for (int axis = 0; axis < 3; axis++) matrix[axis] *= size;
    const float radius = size * meshes[p.stream]->longest / 2;
    matrix[3] = vec4(besideHero(shown.place, radius, p.age, view), 1);
    const Color tint = mix(Color(), _tint, streams[p.stream].tinted);
    ModelLook look = looks[p.stream];
    look.glow *= 1 - shown.burnt;
    // Alpha is left out, so things don't fade as cards do; they go by shrinking or at the end of
    // their life.
    look.tint = {shown.color.r * tint.r, shown.color.g * tint.g, shown.color.b * tint.b};
    look.layer = uint8_t(object().layer());
    worldRenderer().models.addOnce(meshes[p.stream], look, matrix);
}
