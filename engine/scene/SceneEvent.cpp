#include "engine/scene/SceneEvent.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Component.h"

void* describedAddress(Object* object) { return dynamic_cast<void*>(object); }

void SceneEvent::operator()() const {
    Snapshot added(*this); // before those of content can add more
    if (!bound.empty()) {
        auto now = bound; // a listener may change the list
        for (const Bound& b : now)
            if (HandleTable::readable(b.target.handle()))
                b.operation->call(describedAddress(HandleTable::object(b.target.handle())), *b.operation,
                                  b.argument.get());
    }
    tell(added);
}
void SceneEvent::clearAll() {
    bound.clear();
    clear();
}

static const ClassInfo* typeOf(Object* object) {
    if (auto* component = dynamic_cast<Component*>(object)) return &component->type();
    return &SceneObject::classInfo();
}

bool Kind<SceneEvent>::read(SceneEvent& f, const Value& v, Reading& r) {
    f.bound.clear();
    bool good = true;
    for (const Value& one : v.isList() ? v.items() : std::vector{v}) {
        if (one.isNone()) continue;
        std::string text = one.asText(), argument;
        std::string_view call = text;
        if (size_t open = call.find('('); open != call.npos && call.ends_with(')')) {
            argument = trim(call.substr(open + 1, call.size() - open - 2));
            call = call.substr(0, open);
        }
        size_t dot = call.rfind('.');
        if (dot == call.npos || dot == 0) {
            r.complain(one, format("'{}' is no operation; write Class.operation or /Path.operation", text));
            good = false;
            continue;
        }
        std::string_view name = call.substr(dot + 1);
        Value host = Value(call.substr(0, dot));
        host.place = one.place, host.scope = one.scope;
        Object* target = r.find(host, {"target", [](Object* o) -> void* { return o; }, nullptr});
        if (!target) {
            good = false;
            continue;
        }
        // A path names an object; the operation may be one of its components'.
        const Operation* operation = typeOf(target)->operation(name);
        std::vector<std::string> known = typeOf(target)->memberNames();
        std::string_view owner = typeOf(target)->shortName;
        if (auto* object = dynamic_cast<SceneObject*>(target); object && !operation) {
            known.clear();
            for (Component* part : object->components()) {
                for (auto& o : part->type().operations) known.push_back(o.name);
                if ((operation = part->type().operation(name))) {
                    target = part;
                    break;
                }
                owner = part->type().shortName;
            }
        }
        if (!operation) {
            std::string near = nearestWord(name, known);
            r.complain(one, format("{} has no operation '{}'", owner, name) +
                                (near.empty() ? "" : format("; did you mean '{}'?", near)));
            good = false;
            continue;
        }
        SceneEvent::Bound bound{target, operation, nullptr, text};
        if (operation->argument) {
            Value value = Value::word(argument);
            value.place = one.place, value.scope = one.scope;
            bound.argument = operation->makeArgument();
            if (!operation->argument->read(bound.argument.get(), value, r)) {
                good = false;
                continue;
            }
        } else if (!argument.empty())
            r.complain(one, format("'{}' takes no argument", name));
        f.bound.push_back(std::move(bound));
    }
    return good;
}

Value Kind<SceneEvent>::write(const SceneEvent& f) {
    Value list = Value::list();
    for (auto& b : f.bound) list.add(b.text);
    return list;
}

void Kind<SceneEvent>::follow(SceneEvent& f) {
    for (auto& b : f.bound) {
        b.target.followCopy();
        // An argument that is a reference goes along; a copy of its own keeps it apart from the original's.
        if (!b.argument || !b.operation->argument->follow) continue;
        auto own = b.operation->makeArgument();
        b.operation->argument->copy(own.get(), b.argument.get());
        b.operation->argument->follow(own.get());
        b.argument = std::move(own);
    }
}
