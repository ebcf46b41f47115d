/*
 * Turns a content file into a tree of prototype objects and keeps the result by address.
 * Template::load looks in the cache first; otherwise a TemplatePlan lays the file and its bases
 * into one plan, and a Builder carries it out in two passes. The first makes objects and
 * components, the second reads the component fields, so a field may point to anything in the tree,
 * wherever it stands. During the reading the Builder also resolves the references and words the
 * complaints.
 */
#include "engine/scene/Template.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Content.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/TemplatePlan.h"

namespace {
// Makes the objects of a plan, then reads their fields: by then all that a path may name is there.
class Builder : public Reading {
public:
    Builder(int scopes, bool isWhole) : scopeRoots(size_t(scopes)), isWhole(isWhole) {}

    SceneObject* make(const ObjectPlan& plan, SceneObject* parent) {
        SceneObject* object = Lifecycle::make(plan.name);
        if (parent) Lifecycle::link(*object, parent);
        // Each laying of a file has its own number, and one object can carry several, such as
        // those of a file and of the base it extends. follow uses them to start a path at the
        // object on which its file was laid.
        for (int scope : plan.scopes) scopeRoots[size_t(scope)] = object;
        fill(SceneObject::classInfo(), object, plan.settings, object, nullptr);
        for (const ComponentPlan& planned : plan.components) {
            const ClassInfo* type = planned.type();
            Component* component = type ? Lifecycle::attach(*object, *type) : nullptr;
            // The fields wait until the whole tree stands. Only a pointer into the plan is kept,
            // so the plan must outlive readParts.
            if (component)
                parts.push_back({component, &planned.fields});
            else if (isWhole || !type || type->create) // a base may leave open whose class takes the place
                unknownComponent(*object, planned);
        }
        for (auto& child : plan.children) make(*child, object);
        return object;
    }
    void readParts() {
        for (auto& [component, fields] : parts) {
            const ClassInfo& type = component->type();
            // The address of the complete object: with several base classes, the Component part
            // need not stand at its beginning.
            void* self = dynamic_cast<void*>(component);
            if (fill(type, self, *fields, &component->object(), component) || !isWhole) continue;
            // Something is wrong, as has been said. Without what it needs it stays off: its code relies on that.
            PlainReading quietly;
            // The map is empty, so this pass brings no values of its own. A failed first pass
            // alone does not switch the component off; this one has to fail too.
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
            const ClassInfo* type = TemplatePlan::componentClass(text, value.place);
            if (!type) {
                complain(value, format("'{}' is neither a path from '/' nor a component", text) +
                                    ClassInfo::hint(text, &Component::classInfo()));
                return nullptr;
            }
            // Begins at the own object, so a component there wins over one further up. One that
            // has the named class but does not fit the wanted type is passed over, and the climb
            // goes on.
            for (SceneObject* at = current; at; at = at->parent().get())
                for (Component* c : at->components())
                    if (c->type().isA(*type) && wanted.cast(c)) return c;
            complain(value, format("there is no {} here or above", text));
            return nullptr;
        }
        // The object itself is tried first, then its components in order: for a field that wants a
        // Text, "/Sign" gives the first one on Sign.
        if (wanted.cast(object)) return object;
        for (Component* c : object->components())
            if (wanted.cast(c)) return c;
        complain(value, format("'{}' has no {}", text, wanted.name));
        return nullptr;
    }

private:
    bool fill(const ClassInfo& type, void* self, const Value& fields, SceneObject* object, Component* component) {
        // complain and find read these two while readFields runs, so they have to be set before
        // it.
        current = object;
        part = component;
        return readFields(type, self, fields, *this);
    }

    SceneObject* follow(const Value& value, const std::string& text) {
        // A scope outside the list starts the path at the current object instead. Empty pieces are
        // skipped below, so "/" alone means the starting object itself.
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
        // A map is an asset written in place. It is given this Builder as its Reading; anything
        // else is taken as an address.
        Ref<Asset> asset = value.isMap() ? Asset::fromValue(value, type, *this) : Asset::load(value.asText());
        if (asset && asset->type().isA(type)) return asset.get();
        if (asset)
            complain(value, format("'{}' is a {}, not a {}", value.asText(), asset->type().shortName, type.shortName));
        else if (value.isScalar())
            complain(value, format("there is no '{}'", value.asText()) + Content::suggestion(value.asText()));
        return nullptr;
    }

    void unknownComponent(SceneObject& object, const ComponentPlan& planned) {
        current = &object;
        part = nullptr;
        complain(planned.fields, format("unknown component '{}'", planned.name) +
                                     ClassInfo::hint(planned.name, &Component::classInfo()));
    }

    std::vector<SceneObject*> scopeRoots;
    bool isWhole;
    std::vector<std::pair<Component*, const Value*>> parts;
    SceneObject* current = nullptr;
    Component* part = nullptr;
};

// Owns the templates: whatever takes one out of the map has to delete it.
std::map<std::string, Template*>& cache() {
    static auto& all = *new std::map<std::string, Template*>;
    return all;
}

void collectBases(const Value& content, std::set<std::string>& bases) {
    for (auto& [key, value] : content.entries()) {
        // Looks into nested maps too: a child written as /Button: { extends: ui/button_green }
        // makes templates/ui/button_green a base.
        if (key == "extends") bases.insert(TemplatePlan::baseAddress(value));
        collectBases(value, bases);
    }
}

// What others build on may leave to them what its components need.
bool isBase(const std::string& address) {
    // Gathered once, at the first question, because it goes through all files listed in both
    // folders. build asks only while content is being checked, so other runs do without this.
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
    // The old one has to leave the cache before load is called, or load would hand it out again
    // instead of building from the new text.
    if (auto old = cache().extract(name)) delete old.mapped();
    return load(name);
}

void Template::build(const Value& file) {
    const TemplatePlan plan(name, file);
    Builder builder(plan.scopes, !Content::checking() || !isBase(name));
    // root is set before the fields are read. If a field names another template that names this
    // one in turn, the cache gives back this one with its objects already there, though some
    // fields may still be unread.
    root = builder.make(plan.root, nullptr);
    builder.readParts();
}

Template::~Template() {
    // root is still null when the build failed before make returned.
    if (root) Lifecycle::deletePrototype(root);
}

void Template::forgetAll() {
    // The cache is emptied before the first delete, so nothing that runs meanwhile can find a
    // deleted template in it.
    for (auto& [address, made] : std::exchange(cache(), {})) delete made;
}
