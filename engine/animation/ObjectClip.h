// Movements of plain objects: tables of keys for their fields, eased from key to key.
//
//   FadeIn: { seconds: 0.3, keys: {
//       /Panel.CanvasGroup.alpha: [[0, 0], [1, 1]]        a key is its time, 0 to 1, then one to four numbers
//       /Panel.scale: [[0, 0.8], [0.7, 1.05], [1, 1]]     small letter: a setting of the object, as in templates
//   } }
#pragma once
#include "engine/scene/SceneObject.h"

struct FieldKeys {
    struct Key {
        float time;
        vec4 value;
    };
    std::vector<Key> keys;
    int count = 0; // of numbers in a value

    vec4 at(float time) const;
};
template<> struct Kind<FieldKeys> {
    static bool read(FieldKeys& f, const Value& v, Reading& r);
    static Value write(const FieldKeys& f);
};

struct ObjectClip {
    RECORD(ObjectClip)
    ObjectClip() = default;
    ObjectClip(ObjectClip&&) = default; // never copied
    float seconds = 1;
    bool loops = false;
    Dictionary<std::string, FieldKeys> keys; // by the path of their field
};

// A field of a living object that clips move. When its object goes, one that takes its place is moved instead.
class MovedField {
public:
    // "/Panel.CanvasGroup.alpha", from this object; what can't be found is logged.
    MovedField(SceneObject& from, const std::string& path);

    std::string path;
    void add(const FieldKeys& keys, float time, float weight);
    // The mean of what one layer has added covers the layers before it, as far as its weight goes.
    void endLayer();
    // Shows what the layers have made; without any movement the field is left alone.
    void show();

private:
    std::string find(); // what is missing, if anything

    Ref<SceneObject> from, object;
    Ref<Object> owner;
    const FieldKind* kind = nullptr;
    const Operation* redraw = nullptr; // of an owner who keeps what he draws
    void* field = nullptr;
    vec4 sum{0}; // of the present layer
    float weights = 0;
    std::optional<vec4> mixed;
    int count = 1;
};
