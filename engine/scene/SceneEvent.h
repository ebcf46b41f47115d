// An event whose listeners can be named in content: `onClick: Shop.buy`, `onClick: /Panel/Shop.select(Mythic)`, or a
// list of such. They come first, then those that code added.
#pragma once
#include "engine/base/Event.h"
#include "engine/describe/Describe.h"

class SceneEvent : public Event<> {
public:
    void operator()() const;
    // All listeners go, those of content too.
    void clearAll();

private:
    friend struct Kind<SceneEvent>;
    struct Bound {
        Ref<Object> target;
        const Operation* operation;
        std::shared_ptr<void> argument;
        std::string text; // as content says it
    };
    std::vector<Bound> bound;
};

template<> struct Kind<SceneEvent> {
    static bool read(SceneEvent& f, const Value& v, Reading& r);
    static Value write(const SceneEvent& f);
    static void copy(SceneEvent& to, const SceneEvent& from) { to.bound = from.bound; } // listeners of code stay behind
    static void follow(SceneEvent& f);
};

// Where an object of this class begins, as its description counts: the most derived object.
void* describedAddress(Object* object);
