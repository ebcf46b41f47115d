#include "engine/scene/Template.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Content.h"
#include "engine/scene/Lifecycle.h"

namespace {
constexpr int maxDepth = 32;          // of objects below each other, and of templates that build on others
constexpr size_t maxValues = 100'000; // in one template, with all that it builds on

// What the files say about one object once they are laid on each other.
struct Plan {
    std::string name;
    Place place;
    Value settings = Value::map();
    std::vector<std::pair<std::string, Value>> components;
    std::vector<std::unique_ptr<Plan>> children;
    std::vector<int> scopes; // the layers of content whose paths start here
    int depth = 0;

    Plan& child(std::string_view name, Place place) {
        for (auto& c : children)
            if (c->name == name) return *c;
        children.push_back(std::make_unique<Plan>());
        children.back()->name = name;
        children.back()->place = place;
        children.back()->depth = depth + 1;
        return *children.back();
    }
};

const ClassInfo* componentClass(std::string_view name, const Place& at) {
    return ClassInfo::find(name, at, &Component::classInfo());
}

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
        if (plain || std::ranges::count(key, '.') > maxDepth) {
            whole.add(key, std::move(value));
            continue;
        }
        Value inner = Value::map();
        inner.place = value.place, inner.scope = scope;
        inner.set(key.substr(dot + 1), value);
        stamp(inner, scope);
        Value outer = Value::map();
        outer.set(key.substr(0, dot), std::move(inner));
        mergeValue(whole, outer);
    }
    v = std::move(whole);
}

std::string baseAddress(const Value& extends) {
    std::string address = extends.asText();
    const bool whole = address.starts_with("templates/") || address.starts_with("scenes/");
    return whole ? address : "templates/" + address;
}

// An entry of an object, whose dots go into it also when it was written as plain JSON.
Value single(std::string_view key, Value value) {
    value.nameQuoted = false;
    Value map = Value::map();
    map.set(std::string(key), std::move(value));
    return map;
}

size_t countValues(const Value& v) {
    size_t count = 1;
    for (const Value& item : v.items()) count += countValues(item);
    for (auto& [key, value] : v.entries()) count += countValues(value);
    return count;
}

class Planner {
public:
    // Lays a whole file on an object.
    void layFile(Plan& plan, const std::string& address, const Value& file) {
        open.push_back(address);
        if ((values += countValues(file)) <= maxValues)
            lay(plan, file, newScope(plan));
        else if (!std::exchange(full, true))
            complain(file,
                     format("{} is too large: {} values at most, with all that it builds on", open[0], maxValues));
        open.pop_back();
    }
    int scopes = 0;

private:
    void lay(Plan& plan, const Value& content, int scope) {
        if (!content.isMap()) return complain(content, "an object's entries in {} belong here");
        if (const Value* base = content.find("extends")) extend(plan, *base);
        for (auto& [key, value] : content.entries())
            if (key != "extends") entry(plan, key, value, scope);
    }
    int newScope(Plan& plan) {
        plan.scopes.push_back(scopes);
        return scopes++;
    }

    void complain(const Value& at, std::string text) { Content::complain({at.place, std::move(text)}); }

    void extend(Plan& plan, const Value& base) {
        std::string address = baseAddress(base);
        if (std::ranges::count(open, address)) return complain(base, format("'{}' builds on itself", address));
        if (open.size() > maxDepth) return complain(base, format("over {} templates on each other", maxDepth));
        const Value* file = Content::read(address);
        if (!file) return complain(base, format("there is no '{}'", address) + Content::suggestion(address));
        layFile(plan, address, *file);
    }

    void entry(Plan& plan, std::string_view key, const Value& value, int scope) {
        if (key.starts_with('/')) {
            size_t dot = key.find('.');
            std::string_view path = key.substr(0, dot);
            Plan *at = &plan, *parent = nullptr;
            for (std::string_view part : split(path, '/')) {
                if (part.empty()) continue;
                if (at->depth == maxDepth) return complain(value, format("over {} objects below each other", maxDepth));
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

    void component(Plan& plan, std::string_view key, const Value& value, int scope) {
        // The longest part up to a dot that names a class: the class may stand in a namespace. However it is written,
        // the full name says which component is meant.
        size_t end = key.size(), number = key.find('#');
        const ClassInfo* type = nullptr;
        while (end != key.npos && !(type = componentClass(key.substr(0, std::min(end, number)), value.place)))
            end = key.rfind('.', end - 1);
        if (end == key.npos) end = key.find('.');
        std::string name(key.substr(0, end));
        if (type) name = type->name + (number < end ? name.substr(number) : "");
        auto found = std::ranges::find(plan.components, name, &std::pair<std::string, Value>::first);
        if (found == plan.components.end() && type && !value.isNone()) {
            found = builtOn(plan, *type, value.place);
            if (found != plan.components.end()) found->first = name;
        }
        if (end >= key.size()) {
            if (value.isNone()) {
                if (found != plan.components.end()) plan.components.erase(found);
                return;
            }
            if (!value.isMap()) return complain(value, format("the fields of {} belong in {}", name, "{}"));
        }
        if (found == plan.components.end()) {
            found = plan.components.insert(found, {name, Value::map()});
            found->second.place = value.place;
        }
        Value fields = end < key.size() ? single(key.substr(end + 1), value) : value;
        stamp(fields, scope);
        if (type) // whichever of its names a file uses, all files mean one setting
            for (auto& [setting, _] : fields.entries()) setting = std::string(bareName(type->mainName(setting)));
        mergeValue(found->second, fields);
    }

    // The one from an extended file that a class is built on: the new component takes its place, and its settings.
    static auto builtOn(Plan& plan, const ClassInfo& type, const Place& place) -> decltype(plan.components.begin()) {
        for (const ClassInfo* base = type.base; base; base = base->base)
            for (auto at = plan.components.begin(); at != plan.components.end(); ++at)
                if (at->first == base->name && at->second.place.file != place.file) return at;
        return plan.components.end();
    }

    std::vector<std::string> open; // the files that are being laid, each on the one before
    size_t values = 0;
    bool full = false;
};

// Settings that the component beside it keeps go there.
void handOver(Plan& plan) {
    auto classOf = [](const std::pair<std::string, Value>& part) {
        return componentClass(std::string_view(part.first).substr(0, part.first.find('#')), part.second.place);
    };
    for (auto& part : plan.components) {
        const ClassInfo* type = classOf(part);
        for (auto& [setting, keeper] : type ? type->elsewhere : decltype(type->elsewhere)()) {
            auto isIt = [&](const Value::Entry& entry) { return bareName(entry.first) == bareName(setting); };
            auto written = std::ranges::find_if(part.second.entries(), isIt);
            if (written == part.second.entries().end()) continue;
            const size_t dot = keeper.rfind('.');
            auto isKeeper = [&](const auto& other) {
                const ClassInfo* info = classOf(other);
                return info && info->goesBy(std::string_view(keeper).substr(0, dot));
            };
            auto other = std::ranges::find_if(plan.components, isKeeper);
            if (other == plan.components.end()) continue; // whoever reads the setting will complain
            other->second.set(std::string(bareName(classOf(*other)->mainName(keeper.substr(dot + 1)))),
                              std::move(written->second));
            part.second.entries().erase(written);
        }
    }
    for (auto& child : plan.children) handOver(*child);
}

// Makes the objects of a plan, then reads their fields: by then all that a path may name is there.
class Builder : public Reading {
public:
    Builder(int scopes, bool isWhole) : scopeRoots(size_t(scopes)), isWhole(isWhole) {}

    SceneObject* make(const Plan& plan, SceneObject* parent) {
        SceneObject* object = Lifecycle::make(plan.name);
        if (parent) Lifecycle::link(*object, parent);
        for (int scope : plan.scopes) scopeRoots[size_t(scope)] = object;
        fill(SceneObject::classInfo(), object, plan.settings, object, nullptr);
        for (auto& [name, fields] : plan.components) {
            const ClassInfo* type = componentClass(std::string_view(name).substr(0, name.find('#')), fields.place);
            Component* component = type ? Lifecycle::attach(*object, *type) : nullptr;
            if (component)
                parts.push_back({component, &fields});
            else if (isWhole || !type || type->create) // a base may leave open whose class takes the place
                unknownComponent(*object, name, fields);
        }
        for (auto& child : plan.children) make(*child, object);
        return object;
    }
    void readParts() {
        for (auto& [component, fields] : parts) {
            const ClassInfo& type = component->type();
            void* self = dynamic_cast<void*>(component);
            if (fill(type, self, *fields, &component->object(), component) || !isWhole) continue;
            // Something is wrong, as has been said. Without what it needs it stays off: its code relies on that.
            PlainReading quietly;
            if (!readFields(type, self, Value::map(), quietly)) component->setEnabled(false);
        }
    }

    void complain(const Value& at, std::string text) override {
        std::string where = current->path();
        if (part) where += "." + std::string(part->type().shortName);
        Content::complain({at.place, where + ": " + text});
    }
    bool needsAll() const override { return isWhole; }

    Object* find(const Value& value, const Wanted& wanted) override {
        if (wanted.type && wanted.type->isA(Asset::classInfo())) return findAsset(value, *wanted.type);
        std::string text = value.asText();
        if (wanted.name == "Template") {
            Ref<Template> found = Template::load(text);
            if (!found) complain(value, format("there is no '{}'", text) + Content::suggestion(text));
            return found.get();
        }
        SceneObject* object = nullptr;
        if (text.starts_with('/')) {
            object = follow(value, text);
            if (!object) return nullptr;
        } else if (text == ".")
            object = current;
        else { // a class: the nearest component of it, on the own object or above
            const ClassInfo* type = componentClass(text, value.place);
            if (!type) {
                complain(value, format("'{}' is neither a path from '/' nor a component", text) +
                                    ClassInfo::hint(text, &Component::classInfo()));
                return nullptr;
            }
            for (SceneObject* at = current; at; at = at->parent().get())
                for (Component* c : at->components())
                    if (c->type().isA(*type) && wanted.cast(c)) return c;
            complain(value, format("there is no {} here or above", text));
            return nullptr;
        }
        if (wanted.cast(object)) return object;
        for (Component* c : object->components())
            if (wanted.cast(c)) return c;
        complain(value, format("'{}' has no {}", text, wanted.name));
        return nullptr;
    }

private:
    bool fill(const ClassInfo& type, void* self, const Value& fields, SceneObject* object, Component* component) {
        current = object;
        part = component;
        return readFields(type, self, fields, *this);
    }

    SceneObject* follow(const Value& value, const std::string& text) {
        SceneObject* at = size_t(value.scope) < scopeRoots.size() ? scopeRoots[size_t(value.scope)] : current;
        for (std::string_view name : split(text, '/')) {
            if (name.empty()) continue;
            Ref<SceneObject> next = at->find(name);
            if (!next) {
                std::vector<std::string> names;
                for (auto& child : at->children()) names.push_back(child->name());
                complain(value, format("no object '{}' below {}", name, at->path()) + didYouMean(name, names));
                return nullptr;
            }
            at = next.get();
        }
        return at;
    }

    Object* findAsset(const Value& value, const ClassInfo& type) {
        Ref<Asset> asset = value.isMap() ? Asset::fromValue(value, type, *this) : Asset::load(value.asText());
        if (asset && asset->type().isA(type)) return asset.get();
        if (asset)
            complain(value, format("'{}' is a {}, not a {}", value.asText(), asset->type().shortName, type.shortName));
        else if (value.isScalar())
            complain(value, format("there is no '{}'", value.asText()) + Content::suggestion(value.asText()));
        return nullptr;
    }

    void unknownComponent(SceneObject& object, const std::string& name, const Value& fields) {
        current = &object;
        part = nullptr;
        complain(fields, format("unknown component '{}'", name) + ClassInfo::hint(name, &Component::classInfo()));
    }

    std::vector<SceneObject*> scopeRoots;
    bool isWhole;
    std::vector<std::pair<Component*, const Value*>> parts;
    SceneObject* current = nullptr;
    Component* part = nullptr;
};

std::map<std::string, Template*>& cache() {
    static auto& all = *new std::map<std::string, Template*>;
    return all;
}

void collectBases(const Value& content, std::set<std::string>& bases) {
    for (auto& [key, value] : content.entries()) {
        if (key == "extends") bases.insert(baseAddress(value));
        collectBases(value, bases);
    }
}

// What others build on may leave to them what its components need.
bool isBase(const std::string& address) {
    static const std::set<std::string> bases = [] {
        std::set<std::string> found;
        for (const char* folder : {"templates", "scenes"})
            for (const std::string& file : Content::list(folder))
                if (const Value* content = Content::read(file)) collectBases(*content, found);
        return found;
    }();
    return bases.contains(address);
}

void checkTemplate(const std::string& address) { Template::load(address); }
const Ahead::Kind templatesAhead("template", checkTemplate);
const Content::Checker templates("templates", checkTemplate), scenes("scenes", checkTemplate);
} // namespace

Ref<Template> Template::load(const std::string& address) {
    if (auto known = cache().find(address); known != cache().end()) return known->second;
    const Value* file = Content::read(address);
    if (!file) return nullptr;
    auto* made = new Template(address);
    cache()[address] = made; // before it is built, so that templates may spawn each other
    try {
        made->build(*file);
    } catch (...) { // a half-built one must not be found again
        cache().erase(address);
        delete made;
        throw;
    }
    templatesAhead.made(address);
    return made;
}

Ref<Template> Template::fromText(const std::string& name, std::string_view text) {
    Content::provide(name, text);
    if (auto old = cache().extract(name)) delete old.mapped();
    return load(name);
}

void Template::build(const Value& file) {
    Planner planner;
    Plan plan;
    plan.name = name.substr(name.rfind('/') + 1);
    planner.layFile(plan, name, file);
    handOver(plan);
    Builder builder(planner.scopes, !Content::checking() || !isBase(name));
    root = builder.make(plan, nullptr);
    builder.readParts();
}

Template::~Template() {
    if (root) Lifecycle::deletePrototype(root);
}

void Template::forgetAll() {
    for (auto& [address, made] : std::exchange(cache(), {})) delete made;
}
