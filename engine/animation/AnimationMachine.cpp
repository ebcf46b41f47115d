/*
 * Turns the text of an animation machine into data that can be stepped through without searching
 * for names. Reading fills the records and splits each rule into conditions; after that
 * OnInitialize lines up the parameters and has connect work out hashes, indices and pointers for
 * states, clips and transitions. Parameters must come first, because states and conditions look
 * theirs up in that list. An Animator copies the list in the same order, so the indices stored
 * here fit its copy too.
 */
#include "engine/animation/AnimationMachine.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

// The fields that connect works out, such as name, parameter and parts, are not listed, so content
// neither sets nor shows them.
DESCRIBE(AnimationState) { FIELDS(clip, by, blend, speed) }
DESCRIBE(AnimationTransition) { FIELDS(from, to, when, after, seconds) }
DESCRIBE(AnimationLayer) { FIELDS(joints, states, transitions) }
DESCRIBE(AnimationMachine) { FIELDS(_parameters, _layers, _clips, _scatter) }

static const Content::Checker checker("animations", [](const std::string& address) { Asset::load(address); });

AnimationName::AnimationName(std::string_view name) : hash(int(hashOf(name))) {}

bool Kind<AnimationParameter>::read(AnimationParameter& f, const Value& v, Reading& r) {
    if (v.kind() == Value::Kind::Bool)
        f = {AnimationParameter::Switch, float(v.asBool())};
    else if (v.isNumber())
        f = {AnimationParameter::Number, float(v.asNumber())};
    else if (v.asText() == "trigger")
        f = {AnimationParameter::Trigger};
    else
        return r.complain(v, "a parameter begins as a number, as true or false, or is a trigger"), false;
    return true;
}
Value Kind<AnimationParameter>::write(const AnimationParameter& f) {
    if (f.type == AnimationParameter::Trigger) return "trigger";
    return f.type == AnimationParameter::Switch ? Value(f.value != 0) : Value(double(f.value));
}

// The rule is built aside and replaces f only when the whole text is good. An empty text gives no
// conditions, and such a rule holds at once.
bool Kind<AnimationRule>::read(AnimationRule& f, const Value& v, Reading& r) {
    AnimationRule rule;
    std::string text = v.asText();
    for (std::string_view rest = text; !rest.empty();) {
        size_t end = rest.find(" and ");
        std::string_view part = trim(rest.substr(0, end));
        // The 5 is the length of " and ". From "IsFalling and Speed>0.1" the first round takes
        // "IsFalling" and leaves "Speed>0.1", which the second takes whole.
        rest = end == rest.npos ? std::string_view() : rest.substr(end + 5);
        AnimationRule::Condition condition{"", '=', 0, -1};
        double limit = 0;
        size_t sign = part.find_first_of("<>");
        // A leading '!' wins over a comparison, so "!Speed>1" is refused below. The position in
        // sign still counts the '!', and the refusal comes before it is used to cut out a number.
        if (part.starts_with('!'))
            condition.test = '!', part.remove_prefix(1);
        else if (sign != part.npos)
            condition.test = part[sign];
        condition.name = trim(part.substr(0, sign));
        if (condition.name.empty() || condition.name.find(' ') != std::string::npos ||
            (sign != part.npos && (condition.test == '!' || !parseNumber(trim(part.substr(sign + 1)), limit)))) {
            r.complain(v, "conditions look like IsFalling, !IsDigging, Speed>0.1, with 'and' between them");
            f.conditions.assign(1, {}); // without a name: never holds
            return false;
        }
        condition.limit = float(limit);
        rule.conditions.push_back(std::move(condition));
    }
    f = std::move(rule);
    return true;
}
Value Kind<AnimationRule>::write(const AnimationRule& f) {
    std::string text;
    for (const AnimationRule::Condition& c : f.conditions) {
        if (!text.empty()) text += " and ";
        if (c.test == '!') text += '!';
        text += c.name;
        if (c.test == '<' || c.test == '>') text += c.test + formatNumber(double(c.limit));
    }
    return text;
}

// The parameters must stand in the machine's order. connect has removed transitions with an
// unknown parameter, so the index is never -1 here.
bool AnimationRule::holds(std::span<const AnimationParameter> parameters) const {
    return std::ranges::all_of(conditions, [&](const Condition& c) {
        const AnimationParameter& p = parameters[size_t(c.parameter)];
        if (c.test == '<') return p.value < c.limit;
        if (c.test == '>') return p.value > c.limit;
        // A switch put on and off again within a frame has the value 0 but is raised: '=' holds
        // for it and '!' does not.
        return (p.value != 0 || p.raised) == (c.test == '=');
    });
}

const AnimationState* AnimationLayer::state(AnimationName name) const {
    for (auto& [text, state] : states)
        if (state.name == name.hash) return &state;
    return nullptr;
}

void AnimationMachine::OnInitialize() {
    for (auto& [name, parameter] : _parameters) {
        parameter.name = AnimationName(name).hash;
        inOrder.push_back(parameter);
    }
    for (AnimationLayer& layer : _layers) connect(layer);
}

// Names become numbers and addresses; what names nothing is left out.
void AnimationMachine::connect(AnimationLayer& layer) {
    std::vector<std::string> names;
    for (auto& [name, state] : layer.states) {
        names.push_back(name);
        state.name = AnimationName(name).hash;
        // A clip named beside a blend joins that blend at the value 0.
        if (!state.clip.empty()) state.parts.push_back({0, clipNumber(state.clip)});
        if (state.by.empty()) continue;
        // An unknown parameter gives -1, and the state then plays its first part alone.
        state.parameter = parameterNumber(state.by);
        for (auto& [clip, at] : state.blend) state.parts.push_back({at, clipNumber(clip)});
        std::ranges::stable_sort(state.parts, {}, &AnimationState::Part::at);
    }
    // source and target point into layer.states, so its entries must stay where they are from here
    // on.
    std::erase_if(layer.transitions, [&](AnimationTransition& t) {
        t.source = layer.states.find(t.from);
        t.target = layer.states.find(t.to);
        if (!t.target) complain("state", t.to, names);
        if (!t.source && !t.from.empty()) complain("state", t.from, names);
        bool good = t.target && (t.source || t.from.empty());
        // The loop goes on after a bad condition, so that each unknown parameter is reported and
        // not just the first.
        for (AnimationRule::Condition& c : t.when.conditions)
            good &= !c.name.empty() && (c.parameter = parameterNumber(c.name)) >= 0;
        // Without this, a transition with no condition at all would fire in the first frame of its
        // state. An explicit 0 is kept.
        if (t.when.conditions.empty() && !t.after) t.after = 1;
        return !good;
    });
}

int AnimationMachine::parameterNumber(const std::string& name) {
    auto found = std::ranges::find(inOrder, AnimationName(name).hash, &AnimationParameter::name);
    if (found != inOrder.end()) return int(found - inOrder.begin());
    std::vector<std::string> known;
    for (auto& entry : _parameters) known.push_back(entry.first);
    complain("parameter", name, known);
    return -1;
}

// Each clip gets one number however many states name it: asking for idle, walk, idle gives 0, 1,
// 0.
int AnimationMachine::clipNumber(const std::string& name) {
    auto found = std::ranges::find(clips, name);
    if (found == clips.end()) found = clips.insert(found, name);
    return int(found - clips.begin());
}

void AnimationMachine::complain(std::string_view what, const std::string& name, const std::vector<std::string>& known) {
    std::string near = nearestWord(name, known);
    Content::complain({{},
                       format("{}: there is no {} '{}'", address(), what, name) +
                           (near.empty() ? "" : format("; did you mean '{}'?", near))});
}
