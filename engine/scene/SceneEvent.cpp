/*
 * Binds the listeners that content names and calls them when their event fires. Reading cuts each
 * text into host, operation and argument, looks up the target and checks that the operation fits
 * what the event tells. A text that fails is complained of and dropped while the others stay
 * bound. The text is kept beside the result, so writing needs no way back from target to path.
 */
#include "engine/scene/SceneEvent.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

// The Object part needn't lie at the start of its class, so a plain pointer could be off. Null
// gives null.
void* describedAddress(Object* object) { return dynamic_cast<void*>(object); }

void BoundOperations::call(const void* const* values) const {
    if (list.empty()) return;
    const std::vector<Bound> now = list; // a listener may change it
    for (const Bound& b : now) {
        // Asked right before each call, since an earlier listener may have ended this target.
        if (!HandleTable::hears(b.target.handle())) continue;
        const void* own = b.argument.get();
        // `values` points to an array of addresses, one for each argument; `&own` is such an array
        // of one. An argument from content thus replaces the event's values.
        b.operation->call(describedAddress(HandleTable::object(b.target.handle())), *b.operation, own ? &own : values);
    }
}

static const ClassInfo* typeOf(Object* object) {
    if (auto* component = dynamic_cast<Component*>(object)) return &component->type();
    if (auto* asset = dynamic_cast<Asset*>(object)) return &asset->type();
    // What is neither component nor asset is taken for a scene object.
    return &SceneObject::classInfo();
}

// The argument stands in brackets behind the operation; without them the event's own values go there.
bool BoundOperations::readArgument(Bound& bound, const Value& at, std::span<const FieldKind* const> told, Reading& r) {
    const Operation& operation = *bound.operation;
    // The array of kinds ends at its first null.
    const std::span<const FieldKind* const> takes(operation.arguments.begin(),
                                                  std::ranges::find(operation.arguments, nullptr));
    // "Shop.select(Mythic)" has 19 characters and its bracket at 11, so 6 characters from 12 on
    // are the argument. Without a closing bracket at the very end, nothing counts as given.
    const size_t open = bound.text.ends_with(')') ? bound.text.find('(') : std::string::npos;
    const bool given = open != std::string::npos;
    const std::string argument =
        given ? std::string(trim(std::string_view(bound.text).substr(open + 1, bound.text.size() - open - 2))) : "";
    // An operation that takes nothing fits whatever the event tells. A needless argument is
    // complained of, but the listener is still bound.
    if (takes.empty()) {
        if (!argument.empty()) r.complain(at, format("'{}' takes no argument", operation.name));
        return true;
    }
    // Kinds are compared by address. No argument is stored, so call passes the event's values
    // through.
    if (!given && std::ranges::equal(takes, told)) return true;
    // Brackets hold one argument, so an operation with several can only be fed by an event of the
    // same kinds.
    if (takes.size() > 1 || (!given && !told.empty())) {
        r.complain(at, format("'{}' doesn't take what this event tells", operation.name));
        return false;
    }
    Value value = Value::word(argument);
    value.place = at.place, value.scope = at.scope;
    bound.argument = operation.makeArgument();
    return takes[0]->read(bound.argument.get(), value, r);
}

namespace {
struct Called {
    Object* target = nullptr;
    const Operation* operation = nullptr; // none, and told of, when content names what there isn't
};

// Whoever has it: a path names an object, and the operation may be one of its components'. `chosen` says of which.
Called operationOf(Object* target, std::string_view name, std::string_view chosen, const Value& at, Reading& r) {
    // The target's own operation goes first. After that the first component that has one wins, in
    // the object's order, unless `chosen` narrows it.
    if (const Operation* own = typeOf(target)->operation(name)) return {target, own};
    std::vector<std::string> known = typeOf(target)->memberNames();
    std::string_view owner = typeOf(target)->shortName;
    if (auto* object = dynamic_cast<SceneObject*>(target)) {
        known.clear();
        for (Component* part : object->components()) {
            if (!chosen.empty() && !part->type().goesBy(chosen)) continue;
            if (const Operation* own = part->type().operation(name)) return {part, own};
            for (auto& o : part->type().operations) known.push_back(o.name);
            owner = part->type().shortName;
        }
    }
    r.complain(at, format("{} has no operation '{}'", owner, name) + didYouMean(name, known));
    return {};
}

Called findCalled(const Value& at, std::string_view text, Reading& r) {
    // The brackets go first, or in "Shop.scale(0.5)" the last dot would be the one inside the
    // number.
    const std::string_view call = text.ends_with(')') ? text.substr(0, text.find('(')) : text;
    const size_t dot = call.rfind('.');
    if (dot == call.npos || dot == 0) {
        r.complain(at, format("'{}' is no operation; write Class.operation or /Path.operation", text));
        return {};
    }
    // "/Shop.Popup.Show": of several components with such an operation, the one that is named.
    std::string_view path = call.substr(0, dot), chosen;
    // "/Shop.Popup" becomes path "/Shop" and component "Popup". Only paths with a leading slash
    // are cut, so a dot in them always starts a component's name.
    if (size_t inner = path.rfind('.'); path.starts_with('/') && inner != path.npos) {
        chosen = path.substr(inner + 1);
        path = path.substr(0, inner);
    }
    Value host = Value(path);
    host.place = at.place, host.scope = at.scope;
    const ClassInfo* asset = call.starts_with("config/") ? &Asset::classInfo() : nullptr;
    Object* target = r.find(host, {"target", [](Object* o) -> void* { return o; }, asset});
    return target ? operationOf(target, call.substr(dot + 1), chosen, at, r) : Called();
}
} // namespace

bool BoundOperations::read(const Value& v, Reading& r, std::span<const FieldKind* const> told) {
    // Reading again replaces the listeners instead of adding to them.
    list.clear();
    bool good = true;
    // A single text is read as a list of one; an empty entry is skipped and is no failure.
    for (const Value& one : v.isList() ? v.items() : std::vector{v}) {
        if (one.isNone()) continue;
        const std::string text = one.asText();
        const Called called = findCalled(one, text, r);
        Bound bound{called.target, called.operation, nullptr, text};
        if (called.operation && readArgument(bound, one, told, r))
            list.push_back(std::move(bound));
        else
            good = false;
    }
    return good;
}

Value BoundOperations::write() const {
    Value texts = Value::list();
    for (const Bound& b : list) texts.add(b.text);
    return texts;
}

void BoundOperations::follow() {
    for (Bound& b : list) {
        b.target.followCopy();
        // An argument that is a reference goes along; a copy of its own keeps it apart from the original's.
        const FieldKind* kind = b.operation->arguments[0];
        // Kinds without `follow` hold no references, so original and copy can go on sharing one
        // argument.
        if (!b.argument || !kind->follow) continue;
        auto own = b.operation->makeArgument();
        kind->copy(own.get(), b.argument.get());
        kind->follow(own.get());
        b.argument = std::move(own);
    }
}
