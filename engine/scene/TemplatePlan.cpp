/*
 * Merges a content file and the files it builds on into one tree of ObjectPlans, without making
 * any object. The Planner lays a base before the entries of the file that extends it, so that a
 * file's own entries come on top, and sends each entry to a child, a component or the object's
 * settings. Values are stamped with the number of the laying they came from, by which their paths
 * are followed later. handOver comes last, because the component that keeps a setting may have
 * been added by any of the files.
 */
#include "engine/scene/TemplatePlan.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"

namespace {
constexpr int maxDepth = 32;          // of objects below each other, and of templates that build on others
constexpr size_t maxValues = 100'000; // in one template, with all that it builds on

// Decides in two places: entry takes such a key for a component, and stamp leaves its dots alone.
bool capital(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

// Marks which layer a value came from, and turns `a.b: 1` into `a: { b: 1 }`.
void stamp(Value& v, int scope) {
    v.scope = scope;
    for (auto& item : v.items()) stamp(item, scope);
    if (!v.isMap()) return;
    Value whole = Value::map();
    whole.place = v.place, whole.scope = scope;
    for (auto& [key, value] : v.entries()) {
        stamp(value, scope);
        size_t dot = value.nameQuoted ? key.npos : key.find('.');
        bool plain = dot == key.npos || dot == 0 || capital(key) || (key[0] >= '0' && key[0] <= '9');
        // Quoted names and keys that begin with a dot, a capital or a digit stay whole. So does a
        // key with more than 32 dots, which bounds the recursion below.
        if (plain || std::ranges::count(key, '.') > maxDepth) {
            whole.add(key, std::move(value));
            continue;
        }
        Value inner = Value::map();
        inner.place = value.place, inner.scope = scope;
        inner.set(key.substr(dot + 1), value);
        // The rest of the name may hold more dots: a.b.c: 1 first gives an inner map with b.c, and
        // this call turns that into b with c in it.
        stamp(inner, scope);
        Value outer = Value::map();
        outer.set(key.substr(0, dot), std::move(inner));
        // Merged rather than added, so that a.b and a.c end up in one a.
        mergeValue(whole, outer);
    }
    v = std::move(whole);
}

// An entry of an object, whose dots go into it also when it was written as plain JSON.
Value single(std::string_view key, Value value) {
    value.nameQuoted = false;
    Value map = Value::map();
    map.set(std::string(key), std::move(value));
    return map;
}

size_t countValues(const Value& v) {
    // The value itself counts too: { a: 1, b: [2, 3] } makes 5, for the map, the 1, the list and
    // its two items.
    size_t count = 1;
    for (const Value& item : v.items()) count += countValues(item);
    for (auto& [key, value] : v.entries()) count += countValues(value);
    return count;
}

class Planner {
public:
    // Lays a whole file on an object.
    void layFile(ObjectPlan& plan, const std::string& address, const Value& file) {
        open.push_back(address);
        // The sum runs over all files of the plan and is never lowered. A base laid twice counts
        // twice, and once the limit is passed, each further file is refused as well; full keeps
        // that to one message.
        if ((values += countValues(file)) <= maxValues)
            lay(plan, file, newScope(plan));
        else if (!std::exchange(full, true))
            complain(file,
                     format("{} is too large: {} values at most, with all that it builds on", open[0], maxValues));
        open.pop_back();
    }
    int scopes = 0;

private:
    void lay(ObjectPlan& plan, const Value& content, int scope) {
        if (!content.isMap()) return complain(content, "an object's entries in {} belong here");
        // The base goes first wherever the file mentions it. If it is refused, the file's own
        // entries are still laid.
        if (const Value* base = content.find("extends")) extend(plan, *base);
        for (auto& [key, value] : content.entries())
            if (key != "extends") entry(plan, key, value, scope);
    }
    int newScope(ObjectPlan& plan) {
        // A root file that extends one base gives its object two numbers: 0 for itself, then 1 for
        // the base.
        plan.scopes.push_back(scopes);
        return scopes++;
    }

    void complain(const Value& at, std::string text) { Content::complain({at.place, std::move(text)}); }

    void extend(ObjectPlan& plan, const Value& base) {
        std::string address = TemplatePlan::baseAddress(base);
        // Only files still being laid count, so one base may serve several children side by side.
        if (std::ranges::count(open, address)) return complain(base, format("'{}' builds on itself", address));
        // The outermost file is in the list too: 32 extensions in a chain pass, the 33rd is
        // refused.
        if (open.size() > maxDepth) return complain(base, format("over {} templates on each other", maxDepth));
        const Value* file = Content::read(address);
        if (!file) return complain(base, format("there is no '{}'", address) + Content::suggestion(address));
        layFile(plan, address, *file);
    }

    void entry(ObjectPlan& plan, std::string_view key, const Value& value, int scope) {
        if (key.starts_with('/')) {
            // For /Sign/Title.Text.text the path ends at the first dot. The walk arrives at Title,
            // and entry is called again there with Text.text, which then goes to a component.
            size_t dot = key.find('.');
            std::string_view path = key.substr(0, dot);
            ObjectPlan *at = &plan, *parent = nullptr;
            for (std::string_view part : split(path, '/')) {
                if (part.empty()) continue;
                if (at->depth == maxDepth) return complain(value, format("over {} objects below each other", maxDepth));
                // child makes what is missing, so a path may also name an object that no base has.
                parent = at, at = &at->child(part, value.place);
            }
            if (dot != key.npos)
                entry(*at, key.substr(dot + 1), value, scope);
            else if (value.isNone() && parent)
                std::erase_if(parent->children, [&](auto& c) { return c.get() == at; });
            else
                lay(*at, value, scope);
        } else if (capital(key))
            component(plan, key, value, scope);
        else {
            Value setting = single(key, value);
            stamp(setting, scope);
            mergeValue(plan.settings, setting);
        }
    }

    void component(ObjectPlan& plan, std::string_view key, const Value& value, int scope) {
        // The longest part up to a dot that names a class: the class may stand in a namespace. However it is written,
        // the full name says which component is meant.
        size_t end = key.size(), number = key.find('#');
        const ClassInfo* type = nullptr;
        // If ChestStand is a class, ChestStand.cooldown is first tried whole, with end at 19; then
        // end goes back to the dot at 10, ChestStand is found, and cooldown remains as the field.
        while (end != key.npos &&
               !(type = TemplatePlan::componentClass(key.substr(0, std::min(end, number)), value.place)))
            end = key.rfind('.', end - 1);
        // No class fits. The part before the first dot stays as the name, and the Builder
        // complains about it when it makes the object.
        if (end == key.npos) end = key.find('.');
        std::string name(key.substr(0, end));
        if (type) name = type->name + (number < end ? name.substr(number) : "");
        auto found = std::ranges::find(plan.components, name, &ComponentPlan::name);
        if (found == plan.components.end() && type && !value.isNone()) {
            // Asked only when the object has no component of this very name. The one found is
            // renamed and keeps its fields, so what the base file has set goes on to the new
            // class.
            found = builtOn(plan, *type, value.place);
            if (found != plan.components.end()) found->name = name;
        }
        // The key names the component alone: null takes it away, and is no error when there is
        // none. Behind a dot, null is laid like any other value of a field.
        if (end >= key.size()) {
            if (value.isNone()) {
                if (found != plan.components.end()) plan.components.erase(found);
                return;
            }
            if (!value.isMap()) return complain(value, format("the fields of {} belong in {}", name, "{}"));
        }
        if (found == plan.components.end()) {
            found = plan.components.insert(found, {name, Value::map()});
            found->fields.place = value.place;
        }
        Value fields = end < key.size() ? single(key.substr(end + 1), value) : value;
        stamp(fields, scope);
        if (type) // whichever of its names a file uses, all files mean one setting
            for (auto& [setting, _] : fields.entries()) setting = std::string(bareName(type->mainName(setting)));
        mergeValue(found->fields, fields);
    }

    // The one from an extended file that a class is built on: the new component takes its place, and its settings.
    static auto builtOn(ObjectPlan& plan, const ClassInfo& type, const Place& place)
        -> decltype(plan.components.begin()) {
        // Climbs from the nearest base class upwards. A component first written in the same file
        // is left alone: there the two stand beside each other.
        for (const ClassInfo* base = type.base; base; base = base->base)
            for (auto at = plan.components.begin(); at != plan.components.end(); ++at)
                if (at->name == base->name && at->fields.place.file != place.file) return at;
        return plan.components.end();
    }

    std::vector<std::string> open; // the files that are being laid, each on the one before
    size_t values = 0;
    bool full = false;
};

// Settings that the component beside it keeps go there.
void handOver(ObjectPlan& plan) {
    for (ComponentPlan& part : plan.components) {
        const ClassInfo* type = part.type();
        for (auto& [setting, keeper] : type ? type->elsewhere : decltype(type->elsewhere)()) {
            auto isIt = [&](const Value::Entry& entry) { return bareName(entry.first) == bareName(setting); };
            auto written = std::ranges::find_if(part.fields.entries(), isIt);
            if (written == part.fields.entries().end()) continue;
            // The keeper is written as class and setting. The last dot parts them, since the class
            // name may hold dots itself.
            const size_t dot = keeper.rfind('.');
            auto isKeeper = [&](const ComponentPlan& other) {
                const ClassInfo* info = other.type();
                return info && info->goesBy(std::string_view(keeper).substr(0, dot));
            };
            auto other = std::ranges::find_if(plan.components, isKeeper);
            if (other == plan.components.end()) continue; // whoever reads the setting will complain
            other->fields.set(std::string(bareName(other->type()->mainName(keeper.substr(dot + 1)))),
                              std::move(written->second));
            // Taken out after the move, so that the component it was written on is not given the
            // setting as well.
            part.fields.entries().erase(written);
        }
    }
    for (auto& child : plan.children) handOver(*child);
}
} // namespace

const ClassInfo* ComponentPlan::type() const {
    // Text#2 is looked up as Text; the number only tells components of one class apart.
    return TemplatePlan::componentClass(std::string_view(name).substr(0, name.find('#')), fields.place);
}

ObjectPlan& ObjectPlan::child(std::string_view name, Place place) {
    // The same name gives the same plan again, so a base and the file on top of it write on one
    // object. The plans are held by unique_ptr, which keeps references to them valid while the
    // list grows; entry walks with such pointers.
    for (auto& c : children)
        if (c->name == name) return *c;
    children.push_back(std::make_unique<ObjectPlan>());
    children.back()->name = name;
    children.back()->place = place;
    children.back()->depth = depth + 1;
    return *children.back();
}

const ClassInfo* TemplatePlan::componentClass(std::string_view name, const Place& at) {
    return ClassInfo::find(name, at, &Component::classInfo());
}

std::string TemplatePlan::baseAddress(const Value& extends) {
    std::string address = extends.asText();
    const bool whole = address.starts_with("templates/") || address.starts_with("scenes/");
    // ui/button_green becomes templates/ui/button_green, while an address in scenes/ stays as it
    // is. Planner and collectBases both come here, so their addresses match.
    return whole ? address : "templates/" + address;
}

TemplatePlan::TemplatePlan(const std::string& address, const Value& file) {
    Planner planner;
    // templates/stand gives stand. Without a slash, npos + 1 is 0, and the whole address becomes
    // the name.
    root.name = address.substr(address.rfind('/') + 1);
    planner.layFile(root, address, file);
    handOver(root);
    scopes = planner.scopes;
}
