// An event whose listeners can be named in content: `onClick: Shop.buy`, `onClick: /Panel/Shop.select(Mythic)`, or a
// list of such. They come first, then those that code added.
//
//   SceneEvent _onClick;                      tells nothing but that it happened
//   SceneEventWith<Rarity> _onChosen;         `onChosen: Shop.select` passes the event's own value on
#pragma once
#include "engine/base/Event.h"
#include "engine/describe/Describe.h"

// The listeners from content, whatever their event tells.
class BoundOperations {
public:
    // `told` are the kinds of what the event tells.
    bool read(const Value& v, Reading& r, std::span<const FieldKind* const> told);
    Value write() const;
    void follow();
    void call(const void* const* values) const;

private:
    struct Bound {
        Ref<Object> target;
        const Operation* operation;
        std::shared_ptr<void> argument; // from content; none: it takes what the event tells
        std::string text;               // as content says it
    };
    static bool readArgument(Bound& bound, const Value& at, std::span<const FieldKind* const> told, Reading& r);
    std::vector<Bound> list;
};

// Operations take all that it tells, or none of it, or an argument from content.
template<class... Args> class SceneEventWith : public Event<Args...> {
public:
    void operator()(Args... args) const {
        EventCore::Snapshot added(const_cast<SceneEventWith&>(*this)); // before those of content can add more
        const std::array<const void*, sizeof...(Args)> values{&args...};
        bound.call(values.data());
        this->tell(added, args...);
    }

private:
    friend struct Kind<SceneEventWith>;
    BoundOperations bound;
};
using SceneEvent = SceneEventWith<>;

template<class... Args> struct Kind<SceneEventWith<Args...>> {
    using E = SceneEventWith<Args...>;
    static bool read(E& f, const Value& v, Reading& r) {
        return f.bound.read(v, r,
                            std::array<const FieldKind*, sizeof...(Args)>{&fieldKind<std::remove_cvref_t<Args>>()...});
    }
    static Value write(const E& f) { return f.bound.write(); }
    static void copy(E& to, const E& from) { to.bound = from.bound; } // listeners of code stay behind
    static void follow(E& f) { f.bound.follow(); }
};

// Where an object of this class begins, as its description counts: the most derived object.
void* describedAddress(Object* object);
