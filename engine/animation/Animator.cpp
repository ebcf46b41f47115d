/*
 * Plays machines: once a frame the stage updates the enabled animators and then calls the clip
 * events that came due. An update takes on a changed machine, binds its clips to a model or to
 * fields, and lets each layer change state, move its time on and mix itself over the layers below.
 * The result goes to the figure as one list of weighted clips, and to plain objects through their
 * moved fields. Layers, parameters and bound clips are found by the machine's own numbers, so
 * these lists must keep its order.
 */
#include "engine/animation/Animator.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"

DESCRIBE(ClipEvent) { FIELDS(clip, at, call) }
DESCRIBE(Animator) { FIELDS(_machine, _speed, _unscaled, _events) }

// A static inside a function exists from its first use, whatever the order in which the statics of
// other sources are set up.
static std::vector<Animator*>& runningAnimators() {
    static std::vector<Animator*> list;
    return list;
}
struct AnimatorStage {
    // Events wait until everybody has moved: they may end or change any animator.
    static inline std::vector<std::pair<Ref<Animator>, size_t>> due;

    static void run() {
        for (Animator* animator : runningAnimators()) animator->update();
        // The list is taken away before the first call, so an event is called once even if it
        // fails. The Ref is empty when an earlier event has ended its animator.
        for (auto& [animator, number] : std::exchange(due, {})) {
            if (!animator) continue;
            try {
                animator->_events[number].call();
            } catch (const std::exception& e) {
                logError(format("{}: an event of a clip failed: {}", animator->object().path(), e.what()));
            }
        }
    }
};
static const Frame::Part part(Phase::Animation, AnimatorStage::run, -10); // before the figures take on their poses

void Animator::onEnable() { runningAnimators().push_back(this); }
void Animator::onDisable() { std::erase(runningAnimators(), this); }

// Running states point into the machine they came from, so another machine means new layers. Only
// parameters with the same name and type, and the weights of layers at the same position, are
// carried over.
bool Animator::ready() {
    if (!_machine) return false;
    if (present == _machine) return true;
    present = _machine;
    std::vector<AnimationParameter> old = std::exchange(parameters, present->parameters());
    for (AnimationParameter& p : parameters)
        for (const AnimationParameter& before : old)
            if (before.name == p.name && before.type == p.type) p = before;
    std::vector<Layer> oldLayers = std::exchange(layers, {});
    // The product is cut to 32 bits and divided by 2 to the power of 32, which gives a share from
    // 0 to 1 that depends on the id alone. With a scatter of 0.5, figures start up to half a round
    // ahead.
    float ahead = present->scatter() * float(uint32_t(id() * 2654435761u)) / 4294967296.0f;
    for (const AnimationLayer& plan : present->layers()) {
        Layer& layer = layers.emplace_back();
        if (layers.size() <= oldLayers.size()) layer.weight = oldLayers[layers.size() - 1].weight;
        // A layer without states still gets its entry, empty, so that layers and present->layers()
        // agree in their indices.
        if (!plan.states.empty()) layer.running.push_back({.state = &plan.states.begin()->second, .time = ahead});
    }
    isBound = false;
    return true;
}

void Animator::rebind() { isBound = false; }

// Binds again after rebind(), after a new machine, or when the figure reports another model. While
// there is no figure, only the first two count.
void Animator::bind() {
    if (isBound && !(figure && figure->model() != model)) return;
    isBound = true;
    figure = nullptr;
    // The first match wins. A figure that has another Animator above it is left to that one, and
    // one without a pose is passed over.
    for (bool withInactive : {false, true}) // a figure that shows goes first
        for (const Ref<ModelRenderer>& shown : object().getAllBelow<ModelRenderer>(withInactive))
            if (!figure && shown->object().getAbove<Animator>().get() == this && shown->pose()) figure = shown;
    const ModelPose* pose = figure ? figure->pose() : nullptr;
    model = figure ? figure->model() : "";

    fields.clear();
    boundClips.clear();
    for (const std::string& name : present->clipNames()) {
        BoundClip& clip = boundClips.emplace_back();
        // A clip of the machine itself goes before one of the same name in the model.
        clip.own = present->ownClip(name);
        if (!clip.own) {
            clip.inModel = pose ? pose->find(name) : -1;
            clip.seconds = pose ? pose->seconds(clip.inModel) : 0;
            clip.loops = pose && pose->loops(clip.inModel);
            if (pose && clip.inModel < 0)
                Content::complain({{}, format("{}: the model '{}' has no clip '{}'", present->address(), model, name)});
            continue;
        }
        clip.seconds = clip.own->seconds;
        clip.loops = clip.own->loops;
        for (auto& [path, keys] : clip.own->keys) {
            // Clips that move the same path share one field, so that their values can be mixed.
            // Tracks keep its index and not its address, since the list may move as it grows.
            auto field = std::ranges::find(fields, path, &MovedField::path);
            if (field == fields.end()) field = fields.emplace(field, object(), path);
            clip.tracks.emplace_back(field - fields.begin(), &keys);
        }
    }
    for (size_t i = 0; i < layers.size(); i++) {
        const std::vector<std::string>& names = present->layers()[i].joints;
        // One bit for each joint: joint 3 sets the value 8. Names that the model lacks add
        // nothing, so a layer that knows none of its joints moves none.
        layers[i].joints = names.empty() ? ~0ull : 0;
        for (const std::string& name : names)
            if (int joint = pose ? pose->joint(name) : -1; joint >= 0) layers[i].joints |= 1ull << (joint & 63);
    }
}

// The pointer goes into the list of parameters and is good only until another machine is taken on.
AnimationParameter* Animator::parameter(AnimationName name) {
    if (!ready()) return nullptr;
    auto found = std::ranges::find(parameters, name.hash, &AnimationParameter::name);
    return found == parameters.end() ? nullptr : &*found;
}
void Animator::setFloat(AnimationName name, float value) {
    AnimationParameter* p = parameter(name);
    if (p && p->type == AnimationParameter::Number) p->value = value;
}
void Animator::setBool(AnimationName name, bool on) {
    AnimationParameter* p = parameter(name);
    if (!p || p->type == AnimationParameter::Number) return;
    // Going off does not clear raised; update does so once the layers have seen it.
    if (p->type == AnimationParameter::Switch) p->raised |= on;
    if (p->type == AnimationParameter::Switch || on) p->value = on; // a trigger stays armed until it is used
}
float Animator::getFloat(AnimationName name) {
    AnimationParameter* p = parameter(name);
    return p ? p->value : 0;
}
bool Animator::getBool(AnimationName name) { return getFloat(name) != 0; }

// A negative layer becomes a huge size_t and is refused like one beyond the end. After a result
// that isn't null, callers may index layers and present->layers() with the same number.
Animator::Running* Animator::newest(int layer) {
    if (!ready() || size_t(layer) >= layers.size() || layers[size_t(layer)].running.empty()) return nullptr;
    return &layers[size_t(layer)].running.back();
}
void Animator::play(AnimationName name, int layer) {
    if (!newest(layer)) return;
    // Replacing the whole list drops fades under way, and the same state starts over from 0. An
    // unknown name changes nothing.
    if (const AnimationState* state = present->layers()[size_t(layer)].state(name))
        layers[size_t(layer)].running = {{state}};
}
void Animator::fadeTo(AnimationName name, float seconds, int layer) {
    if (!newest(layer) || isState(name, layer)) return;
    if (const AnimationState* state = present->layers()[size_t(layer)].state(name))
        layers[size_t(layer)].running.push_back({state, seconds});
}
bool Animator::isState(AnimationName name, int layer) {
    return newest(layer) && newest(layer)->state->name == name.hash;
}
int Animator::stateHash(int layer) { return newest(layer) ? newest(layer)->state->name : 0; }
float Animator::stateTime(int layer) { return newest(layer) ? float(newest(layer)->time) : 0; }
bool Animator::inTransition(int layer) { return newest(layer) && layers[size_t(layer)].running.size() > 1; }
float Animator::stateLength(int layer) {
    const Running* now = newest(layer);
    if (!now) return 0;
    // Lengths come from the bound clips, so binding has to be up to date. A clip of 1.2 seconds at
    // speed 1.2 takes 1 second; a speed of 0 counts as 1, and the animator's own speed is left
    // out.
    bind();
    float speed = std::abs(now->state->speed);
    return lengthOf(*now->state) / (speed > 0 ? speed : 1);
}
void Animator::setLayerWeight(int layer, float weight) {
    if (newest(layer)) layers[size_t(layer)].weight = clamp01(weight);
}

std::vector<Animator::Clip> Animator::clips() {
    std::vector<Clip> all;
    if (!ready()) return all;
    bind();
    for (size_t i = 0; i < boundClips.size(); i++) all.push_back({present->clipNames()[i], boundClips[i].seconds});
    return all;
}
float Animator::clipLength(std::string_view name) {
    for (const Clip& clip : clips())
        if (clip.name == name) return clip.length;
    return 0;
}

void Animator::update() {
    if (!ready()) return;
    bind();
    float dt = (_unscaled ? gameClock.unscaledDeltaTime : gameClock.deltaTime) * _speed;
    playing = {{-1, 0}}; // the rest pose, below all layers
    for (size_t i = 0; i < layers.size(); i++) {
        if (layers[i].running.empty()) continue;
        // The order matters: a state that has just begun moves in this same frame, mixIn needs the
        // new times, and collectEvents needs the weights that mixIn sets.
        changeState(layers[i], present->layers()[i]);
        advance(layers[i], dt);
        mixIn(layers[i]);
        if (!_events.empty()) collectEvents(layers[i]);
    }
    // Triggers are put out only now, so one trigger can move several layers in the same frame.
    for (AnimationParameter& p : parameters)
        if (std::exchange(p.raised, false) && p.type == AnimationParameter::Trigger) p.value = 0;
    if (figure) figure->setPlaying(playing);
    for (MovedField& field : fields) field.show();
}

void Animator::changeState(Layer& layer, const AnimationLayer& plan) {
    const Running now = layer.running.back();
    for (const AnimationTransition& t : plan.transitions) {
        // A transition from any state skips its own target, which would otherwise begin again
        // every frame while the condition holds. The first transition that fits wins, and a layer
        // takes one per frame.
        if (t.source ? t.source != now.state : t.target == now.state) continue;
        if ((t.after && now.time < *t.after) || !t.when.holds(parameters)) continue;
        for (const AnimationRule::Condition& c : t.when.conditions)
            if (AnimationParameter& p = parameters[size_t(c.parameter)]; p.type == AnimationParameter::Trigger)
                p.raised = true; // used up when all layers have looked
        layer.running.push_back({t.target, t.seconds});
        return;
    }
}

void Animator::advance(Layer& layer, float dt) {
    size_t covered = 0;
    for (size_t i = 0; i < layer.running.size(); i++) {
        Running& r = layer.running[i];
        float length = lengthOf(*r.state);
        r.before = r.time;
        // Time counts rounds: 0.1 seconds at speed 1.2 in a clip of 0.6 seconds add 0.2. Without a
        // length it counts as one second, so that "after" works for states without movement too.
        if (r.state->isLed())
            r.time = parameters[size_t(r.state->parameter)].value;
        else
            r.time += dt * r.state->speed / (length > 0 ? length : 1);
        // The absolute value lets a fade finish even when the animator runs backwards.
        r.faded += std::abs(dt);
        if (r.faded >= r.seconds) covered = i;
    }
    // States before the last one that has fully come in can't be seen any more. With Ground, Fly
    // and Cheer running and Fly complete, Ground goes and Fly becomes the base.
    layer.running.erase(layer.running.begin(), layer.running.begin() + ptrdiff_t(covered));
}

void Animator::mixIn(Layer& layer) {
    float left = layer.weight, solid = 0; // a state without movement lets the layers below through
    for (size_t i = layer.running.size(); i-- > 0;) {
        Running& r = layer.running[i];
        // From the newest down, each state takes its smoothed share of what is left, and the
        // oldest takes the rest. A quarter into a fade the new one has 0.156 and the old one
        // 0.844. advance leaves only unfinished fades behind the first entry, so seconds isn't 0
        // here.
        float t = i > 0 ? clamp01(r.faded / r.seconds) : 1;
        r.weight = left * t * t * (3 - 2 * t);
        left -= r.weight;
        if (!r.state->parts.empty()) solid += r.weight;
    }
    if (solid <= 0) return;
    // Each entry is split by joints: outside this layer it stays as it was, inside it goes on as a
    // copy with less weight. With solid at 0.7 the copy keeps 0.3. The count is fixed beforehand
    // so that copies aren't split again.
    for (size_t i = 0, count = playing.size(); i < count; i++) {
        ModelPose::Playing below = playing[i];
        below.joints &= layer.joints;
        below.weight *= 1 - solid;
        if (below.joints && below.weight > 0.001f) playing.push_back(below);
        playing[i].joints &= ~layer.joints;
    }
    std::erase_if(playing, [](const ModelPose::Playing& p) { return !p.joints; });

    for (const Running& r : layer.running)
        eachPart(*r.state, [&](int number, float share) {
            const BoundClip& clip = boundClips[size_t(number)];
            // Own clips take a time from 0 to 1: 1.25 rounds become 0.25 when looping and 1
            // otherwise. Clips of the model get seconds, with the rounds still in them.
            if (clip.own) {
                const float time = clip.loops ? float(r.time - std::floor(r.time)) : clamp01(float(r.time));
                for (auto& [field, keys] : clip.tracks) fields[field].add(*keys, time, r.weight * share);
            } else
                playing.push_back({clip.inModel, r.time * clip.seconds, r.weight * share, layer.joints});
        });
    for (MovedField& field : fields) field.endLayer();
}

// Of several clips that are mixed, the one that shows most tells its events.
void Animator::collectEvents(const Layer& layer) {
    for (const Running& r : layer.running) {
        int strongest = -1;
        float most = 0;
        eachPart(*r.state, [&](int clip, float share) {
            if (share > most) strongest = clip, most = share;
        });
        if (strongest < 0 || r.weight <= 0) continue;
        const bool loops = boundClips[size_t(strongest)].loops;
        for (size_t i = 0; i < _events.size(); i++) {
            auto times = [&](double time) { // how often the clip has come past the event
                // For an event at 0.25, a time of 0.25 gives 0, 0.3 gives 1 and 1.3 gives 2. A
                // rise since the last frame makes the event due, once even if several rounds went
                // by; running backwards gives none.
                const double passed = std::max(0.0, std::ceil(time - _events[i].at));
                return loops ? passed : std::min(passed, 1.0);
            };
            if (times(r.time) > times(r.before) && _events[i].clip == present->clipNames()[size_t(strongest)])
                AnimatorStage::due.emplace_back(this, i);
        }
    }
}

template<class F> void Animator::eachPart(const AnimationState& state, F&& use) const {
    auto& parts = state.parts;
    if (parts.empty()) return;
    // With parts at 0, 0.5 and 1, a value of 0.6 uses the second with 0.8 and the third with 0.2.
    // Below the first or from the last on, that one plays alone. The two neighbours never have
    // equal values, as one is at most the value and the other above it.
    float value = state.parameter < 0 ? parts[0].at : parameters[size_t(state.parameter)].value;
    size_t next = 0;
    while (next < parts.size() && parts[next].at <= value) next++;
    if (next == 0 || next == parts.size()) return use(parts[next ? next - 1 : 0].clip, 1.0f);
    float share = inverseLerp(parts[next - 1].at, parts[next].at, value);
    use(parts[next - 1].clip, 1 - share);
    use(parts[next].clip, share);
}

// Mixed clips share one length, so they stay in step: 0.8 of 1 second and 0.2 of 0.5 seconds make
// 0.9.
float Animator::lengthOf(const AnimationState& state) const {
    float length = 0;
    eachPart(state, [&](int clip, float share) { length += boundClips[size_t(clip)].seconds * share; });
    return length;
}
