/*
 * Turns the words of a question into a Value, and a comparison into yes or no. ask tries the fixed
 * questions first and takes what is left for a path that starts with a class, which it follows
 * through the class descriptions. holds splits the words at a comparison sign, asks the left part
 * and compares the answer with the single word on the right. Failures travel in `problem`: it has
 * to be empty on entry, and once it is filled the returned value doesn't count.
 */
#include "engine/play/Question.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/StaticBus.h"
#include "engine/describe/Reader.h"
#include "engine/play/Targets.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

PlayRecord& playRecord() {
    static PlayRecord record;
    return record;
}

static void collect(const Ref<SceneObject>& object, const ClassInfo& type, std::vector<Component*>& found) {
    // An inactive object ends the search for everything below it as well.
    if (!object->active()) return;
    // An object's own components come before those of its children, so the first one found is the
    // topmost along its branch.
    for (Component* part : object->components())
        if (part->type().isA(type)) found.push_back(part);
    for (auto& child : object->children()) collect(child, type, found);
}
static std::vector<Component*> liveOf(const ClassInfo& type) {
    std::vector<Component*> found;
    for (auto& root : World::roots()) collect(root, type, found);
    return found;
}

// a.b[key].c as its parts
static std::vector<std::string> partsOf(std::string_view path) {
    std::vector<std::string> parts(1);
    for (char c : path) {
        if (c == '.' || c == '[')
            parts.emplace_back();
        else if (c != ']')
            parts.back() += c;
    }
    // Drops the empty parts that a leading or doubled dot leaves; `a.b[key].c` gives a, b, key and
    // c.
    std::erase(parts, "");
    return parts;
}

static Value askClass(std::string_view path, std::string& problem) {
    std::vector<std::string> parts = partsOf(path);
    // The class may stand in namespaces: the longest beginning that names one.
    const ClassInfo* type = nullptr;
    size_t used = 0;
    std::string name;
    for (size_t i = 0; i < parts.size(); i++) {
        name += (i ? "." : "") + parts[i];
        // No break here: for `A.B.field` both `A` and `A.B` may be classes, and the later, longer
        // one wins. `used` counts the parts that its name took.
        if (const ClassInfo* found = ClassInfo::find(name)) type = found, used = i + 1;
    }
    if (!type) {
        problem = format("'{}' is no question and no class", path) + ClassInfo::hint(parts.empty() ? "" : parts[0]);
        return {};
    }
    // The one shared instance comes first, then the only asset of the type, then the first live
    // component. The cast to void* gives the start of the whole object, not of the base class part
    // that the reference names.
    const void* self = nullptr;
    if (type->shared)
        self = type->shared();
    else if (type->isA(Asset::classInfo()))
        self = dynamic_cast<void*>(&Asset::only(*type));
    else if (auto live = liveOf(*type); !live.empty())
        self = dynamic_cast<void*>(live[0]);
    if (!self) {
        problem = format("there is no {} at the moment", type->shortName);
        return {};
    }
    // A class without a member answers with all its fields.
    if (used == parts.size()) return writeFields(*type, self);
    Inspected at = Inspected::of(*type, self, parts[used], problem);
    for (size_t i = used + 1; i < parts.size() && problem.empty(); i++) at = at.member(parts[i], problem);
    return problem.empty() ? at.value() : Value();
}

static Value askFrame(std::string_view what, std::string& problem) {
    if (what == "cpu") return playRecord().frameMilliseconds;
    // The figures for the picture need a fresh one, whereas the processor time above was recorded
    // earlier and is answered without drawing.
    drawForCounting();
    if (what == "draws") return gpuStats().draws;
    if (what == "triangles") return gpuStats().triangles;
    problem = format("a frame has no '{}'", what);
    return {};
}

Value ask(const Words& words, std::string& problem) {
    if (words.empty()) {
        problem = "a question is missing";
        return {};
    }
    const Word& first = words[0];
    // A wrong number of words fills `problem` and lets the question fall through to the check
    // further down, which returns before anything else is tried.
    auto needs = [&](size_t count) {
        if (words.size() != count) problem = format("'{}' takes {} more words", first.text, count - 1);
        return words.size() == count;
    };
    if (first == "active" && needs(2)) {
        Target target = findTarget(words[1]);
        // An object that can't be found is simply not active, with no problem told; `text` does
        // report it.
        return bool(target.object) && target.object->active();
    }
    if (first == "text" && needs(2)) {
        Target target = findTarget(words[1]);
        if (!target.object) problem = target.problem;
        return textOf(target.object);
    }
    if (first == "count" && needs(2)) {
        const ClassInfo* type = ClassInfo::find(words[1].text);
        if (!type) problem = format("there is no class '{}'", words[1].text) + ClassInfo::hint(words[1].text);
        return type ? int64_t(liveOf(*type).size()) : 0;
    }
    if (first == "logged" && needs(2))
        return std::ranges::any_of(playRecord().lines,
                                   [&](auto& line) { return line.find(words[1].text) != line.npos; });
    if (first == "posted" && needs(2)) return BusCounter::of(words[1].text);
    if (!problem.empty()) return {};
    if (words.size() > 1) {
        problem = format("'{}' isn't understood after '{}'", words[1].text, first.text);
        return {};
    }
    if (first == "scene") return Scenes::active().name;
    if (first == "time") return gameClock.unscaledTime;
    if (first == "hidden") return playRecord().hero.longest;
    if (first == "errors") return playRecord().errors;
    if (first.text.starts_with("frame.")) return askFrame(std::string_view(first.text).substr(6), problem);
    return askClass(first.text, problem);
}

// What a sign says of the order of two values: below 0 when the left one is smaller.
struct Comparison {
    std::string_view sign;
    bool (*holds)(int order);
};
static constexpr Comparison comparisons[] = {
    {"==", [](int order) { return order == 0; }}, {"!=", [](int order) { return order != 0; }},
    {"<", [](int order) { return order < 0; }},   {"<=", [](int order) { return order <= 0; }},
    {">", [](int order) { return order > 0; }},   {">=", [](int order) { return order >= 0; }}};

bool holds(const Words& words, std::string& problem) {
    const Comparison* comparison = nullptr;
    size_t sign = 0;
    // Starts at 1, as something must stand on the left. A sign has to be a word by itself and
    // unquoted, and the last one in the line counts.
    for (size_t i = 1; i < words.size(); i++)
        for (const Comparison& one : comparisons)
            if (words[i] == one.sign) comparison = &one, sign = i;
    if (!comparison) {
        // Without a comparison, a text or list holds if it isn't empty and a number if it isn't 0.
        Value v = ask(words, problem);
        if (v.kind() == Value::Kind::Text) return !v.asText().empty();
        return v.isNumber() ? v.asNumber() != 0 : v.isList() ? !v.items().empty() : v.asBool();
    }
    Value left = ask(Words(words.begin(), words.begin() + ptrdiff_t(sign)), problem);
    if (!problem.empty()) return false;
    // For `DataCurrency.Coin > 100` the sign is word 1 of 3, so exactly one word follows it.
    if (sign + 2 != words.size()) {
        problem = "one value belongs behind the comparison; texts with blanks need quotes";
        return false;
    }
    const Word& right = words[sign + 1];
    double number;
    int order;
    // Numbers are compared as numbers: 20 > 100 is false here, though as texts "20" comes after
    // "100". Quotes around the right side force the comparison of texts.
    if (left.isNumber() && !right.quoted && parseNumber(right.text, number))
        order = left.asNumber() < number ? -1 : left.asNumber() > number ? 1 : 0;
    else
        order = left.asText().compare(right.text);
    return comparison->holds(order);
}
