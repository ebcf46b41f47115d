/*
 * Reads tables of keys and moves described fields of scene objects by them. A MovedField finds its
 * target from a path once and keeps the address. In each frame it gathers weighted values with
 * add, closes every layer with endLayer and writes the outcome with show, in that order.
 */
#include "engine/animation/ObjectClip.h"

#include "engine/base/Format.h"
#include "engine/render/model/ModelClips.h"
#include "engine/scene/Component.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneEvent.h"

DESCRIBE(ObjectClip) { FIELDS(seconds, loops, keys) }

vec4 FieldKeys::at(float time) const { return betweenKeys(keys, time); }

bool Kind<FieldKeys>::read(FieldKeys& f, const Value& v, Reading& r) {
    if (!expectList(v, r)) return false;
    FieldKeys result;
    for (const Value& item : v.items()) {
        int count = int(item.items().size()) - 1;
        float numbers[5];
        // The first key settles how many numbers a value has, and later keys must have as many.
        if (count < 1 || count > 4 || (result.count && count != result.count))
            return r.complain(item, "a key is [time, value], with one to four numbers as its value"), false;
        if (!readNumbers(item, r, numbers, count + 1)) return false;
        // Times must grow strictly, so no two keys share one. The first needn't be 0 nor the last
        // 1.
        if (numbers[0] < 0 || numbers[0] > 1 || (result.count && numbers[0] <= result.keys.back().time))
            return r.complain(item, "the times of keys grow from 0 to 1"), false;
        result.count = count;
        // Numbers that a key doesn't give stay 0: [0.5, 1, 2, 3] becomes time 0.5 and the value 1,
        // 2, 3, 0.
        vec4 value{0};
        std::copy_n(numbers + 1, count, &value.x);
        result.keys.push_back({numbers[0], value});
    }
    if (result.keys.empty()) return r.complain(v, "at least one key belongs here"), false;
    f = std::move(result);
    return true;
}

Value Kind<FieldKeys>::write(const FieldKeys& f) {
    Value list = Value::list();
    for (const FieldKeys::Key& key : f.keys) {
        Value numbers = writeNumbers(&key.value.x, f.count);
        numbers.items().insert(numbers.items().begin(), Value(double(key.time)));
        list.add(std::move(numbers));
    }
    return list;
}

MovedField::MovedField(SceneObject& from, const std::string& path) : path(path), from(&from) {
    if (std::string missing = find(); !missing.empty())
        Content::complain({{}, format("{}: a clip can't move '{}': {}", from.path(), path, missing)});
}

// Returns what is wrong, or nothing. "/Arm.Light.color" means the field color of the component
// Light on the object Arm; without a slash the search starts at the object itself, and without a
// dot the field is one of SceneObject.
std::string MovedField::find() {
    std::string_view rest = path;
    object = from;
    if (!object) return {}; // it ends with this frame, and moves nothing any more
    if (rest.starts_with('/')) {
        std::string_view place = rest.substr(1, rest.find('.') - 1);
        object = from->find(place);
        if (!object) return format("there is no '{}'", place);
        // Takes off the slash, the place and the dot. The min is for a path without a dot, which
        // ends after the place.
        rest.remove_prefix(std::min(rest.size(), place.size() + 2));
    }
    const ClassInfo* type = &SceneObject::classInfo();
    void* self = object.get();
    Ref<Object> holder = object;
    if (size_t dot = rest.rfind('.'); dot != rest.npos) {
        // Only the object's own classes count, so a name that others have too is clear here.
        auto isMeant = [name = rest.substr(0, dot)](const Component* c) { return c->type().goesBy(name); };
        auto& parts = object->components();
        auto part = std::ranges::find_if(parts, isMeant);
        if (part == parts.end()) return format("it has no {}", rest.substr(0, dot));
        type = &(*part)->type();
        // Casting to void* gives the start of the whole object, and the offset of the field is
        // added to that.
        self = dynamic_cast<void*>(*part);
        holder = *part;
        rest.remove_prefix(dot + 1);
    }
    const Field* found = type->field(rest);
    if (!found) return format("{} has no field '{}'", type->shortName, rest);
    // Set only once all is found, so after a failure show has no owner and writes nothing.
    owner = holder;
    kind = found->kind;
    redraw = type->operation("redraw");
    field = static_cast<char*>(self) + found->offset;
    return {};
}

void MovedField::add(const FieldKeys& keys, float time, float weight) {
    sum += keys.at(time) * weight;
    weights += weight;
    count = keys.count;
}

void MovedField::endLayer() {
    // The average of the layer goes over the layers below by its weight: 6 at 0.25 over 2 gives 3.
    // The first layer to move the field has nothing below and counts fully. A layer that added
    // nothing leaves the value alone.
    if (weights > 0) mixed = glm::mix(mixed.value_or(sum / weights), sum / weights, std::min(weights, 1.0f));
    sum = vec4(0);
    weights = 0;
}

void MovedField::show() {
    // A target that has gone is looked for again by its path, this time without a complaint.
    if (kind && !owner) find();
    if (mixed && kind && owner) {
        PlainReading reading;
        // Writing goes through the field's own reader, which expects a single number plain and
        // several as a list.
        kind->read(field, count == 1 ? Value(double(mixed->x)) : writeNumbers(&mixed->x, count), reading);
        // An object has to notice that its pose is another one, and who keeps his drawing that he looks different.
        if (owner == object)
            object->setLocalPosition(object->localPosition());
        else if (redraw)
            redraw->call(describedAddress(owner.get()), *redraw, nullptr);
        for (const std::string& problem : reading.problems)
            Content::complain({{}, format("{}: {}: {}", object->path(), path, problem)});
    }
    // Each frame mixes afresh. A field that no clip moved in a frame isn't written and keeps its
    // last value.
    mixed.reset();
}
