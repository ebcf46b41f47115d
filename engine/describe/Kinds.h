// How each C++ type of a field is read and written. A new type gets its own `Kind` beside its definition.
#pragma once
#include <deque>
#include <list>

#include "engine/base/CValue.h"
#include "engine/base/Clock.h"
#include "engine/base/Curve.h"
#include "engine/base/Dictionary.h"
#include "engine/base/Ease.h"
#include "engine/base/Random.h"
#include "engine/describe/ClassInfo.h"
#include "engine/describe/Saved.h"

// Described classes name it in the signature of their `describe`; Describe.h, which includes this
// header, defines it.
template<class T> class ClassBuilder;

// The pointer is never read and only picks the overload; Kind passes a null one.
const EnumInfo& enumInfo(Ease*);

// What a Kind offers: read and write; also copy where `=` won't do, follow where there are references inside, record
// and inside where there are fields.
template<class T> struct Kind;

// A class without a description of its own would be taken for its base.
template<class T>
concept Described = std::is_same_v<typename T::Self, T>;
// Lets a caller ask whether a type can be written at all. ClassBuilder uses it to decide whether
// an operation's result gets an `ask`.
template<class T>
concept Describable = requires(const T& v) { Kind<T>::write(v); };

// An element to read into: observable values want their first value at once.
template<class T> struct Fresh {
    // The tuple is unpacked into emplace_back or try_emplace; an empty one means the element is
    // built from no arguments.
    static auto arguments() { return std::tuple<>(); }
};
template<class T> struct Fresh<CValue<T>> {
    // A CValue<int> in a list is thus made by emplace_back(0).
    static auto arguments() { return std::tuple<T>(T{}); }
};

// Turns the static functions of Kind<T> into a table of plain function pointers, so that code
// without templates can handle a field through a void*. That pointer has to point to a real T.
// There is one table per type and it lives until the program ends, so its address may be kept.
template<class T> const FieldKind& fieldKind() {
    using K = Kind<T>;
    static const FieldKind kind = [] {
        // The braces set every pointer to null. `follow`, `record` and `inside` stay null when
        // Kind<T> lacks them, so check them before a call; `read`, `write` and `copy` are set for
        // every type.
        FieldKind k{};
        k.typeName = typeName<T>();
        k.read = [](void* f, const Value& v, Reading& r) { return K::read(*static_cast<T*>(f), v, r); };
        k.write = [](const void* f) { return K::write(*static_cast<const T*>(f)); };
        if constexpr (requires(T& t) { K::copy(t, t); })
            k.copy = [](void* to, const void* from) { K::copy(*static_cast<T*>(to), *static_cast<const T*>(from)); };
        else
            k.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
        if constexpr (requires(T& t) { K::follow(t); }) k.follow = [](void* f) { K::follow(*static_cast<T*>(f)); };
        if constexpr (requires(const T& t) { K::record(t); })
            k.record = [](const void* f) { return K::record(*static_cast<const T*>(f)); };
        if constexpr (requires(const T& t) { K::inside(t); })
            k.inside = [](const void* f) -> const void* { return K::inside(*static_cast<const T*>(f)); };
        return k;
    }();
    return kind;
}

// The untyped work behind the kinds below.
bool readWhole(const Value& v, Reading& reading, int64_t lowest, int64_t highest, int64_t& out);
bool readNumber(const Value& v, Reading& reading, double& out);
bool readNumbers(const Value& v, Reading& reading, float* out, int count); // one number fills them all
bool readEnum(const Value& v, Reading& reading, const EnumInfo& info, int64_t& out);
bool readColor(const Value& v, Reading& reading, Color& out);
Value writeNumbers(const float* numbers, int count);
bool expectList(const Value& v, Reading& reading);
bool expectMap(const Value& v, Reading& reading);
// For records that come in several classes: { ScaleIn: { duration: 0.2 } }, or the bare name.
const ClassInfo* readClass(const Value& v, Reading& reading, const ClassInfo& base, const Value*& fields);

// Names for colours, from the game's content: `color: ink`.
void defineColor(const std::string& name, Color color);

template<> struct Kind<bool> {
    static bool read(bool& f, const Value& v, Reading& r) {
        // Only a real true or false will do; 0 and 1 are refused rather than converted.
        if (v.kind() != Value::Kind::Bool) return r.complain(v, "true or false belongs here"), false;
        f = v.asBool();
        return true;
    }
    static Value write(bool f) { return f; }
};
template<class T>
    requires(std::is_integral_v<T> && !std::same_as<T, bool>)
struct Kind<T> {
    static bool read(T& f, const Value& v, Reading& r) {
        int64_t whole;
        using Limits = std::numeric_limits<T>;
        // The largest uint64_t doesn't fit the int64_t that readWhole works with, so types of
        // eight bytes all end at INT64_MAX. Smaller types use their own limits: an int8_t takes
        // -128 to 127.
        constexpr int64_t highest = sizeof(T) == 8 ? INT64_MAX : int64_t(Limits::max());
        if (!readWhole(v, r, int64_t(Limits::min()), highest, whole)) return false;
        f = T(whole);
        return true;
    }
    static Value write(T f) { return int64_t(f); }
};
template<class T>
    requires std::is_floating_point_v<T>
struct Kind<T> {
    static bool read(T& f, const Value& v, Reading& r) {
        double number;
        if (!readNumber(v, r, number)) return false;
        // 1e300 is finite as a double but not as a float, so a float field refuses it. A number
        // that was infinite from the start passes.
        if (std::isfinite(number) && !std::isfinite(T(number))) return r.complain(v, "the number is too large"), false;
        f = T(number);
        return true;
    }
    static Value write(T f) { return f; }
};
template<class E>
    requires std::is_enum_v<E>
struct Kind<E> {
    static bool read(E& f, const Value& v, Reading& r) {
        int64_t whole;
        // Needs an enumInfo overload for E, which ENUM and NESTED_ENUM define beside the enum.
        if (!readEnum(v, r, enumInfo((E*)nullptr), whole)) return false;
        // An enum may be stored in fewer bits than int64_t. With one byte, 256 would turn into 0,
        // so the value is converted there and back and compared.
        if (int64_t(E(whole)) != whole) return r.complain(v, "the number is too large"), false;
        f = E(whole);
        return true;
    }
    static Value write(E f) { return enumInfo((E*)nullptr).text(int64_t(f)); }
};
template<> struct Kind<std::string> {
    static bool read(std::string& f, const Value& v, Reading& r) {
        // Any scalar is taken by its text, so a name made of digits needs no quotes; lists and
        // maps are refused.
        if (!v.isScalar()) return r.complain(v, "a text belongs here"), false;
        f = v.asText();
        return true;
    }
    static Value write(const std::string& f) { return f; }
};

// Works from the address of x on, so T has to hold N floats in a row beginning with x.
template<class T, int N> struct NumbersKind {
    static bool read(T& f, const Value& v, Reading& r) { return readNumbers(v, r, &f.x, N); }
    static Value write(const T& f) { return writeNumbers(&f.x, N); }
};
template<> struct Kind<vec2> : NumbersKind<vec2, 2> {};
template<> struct Kind<vec3> : NumbersKind<vec3, 3> {};
template<> struct Kind<vec4> : NumbersKind<vec4, 4> {};
template<> struct Kind<ivec2> {
    static bool read(ivec2& f, const Value& v, Reading& r) {
        vec2 numbers(f);
        if (!readNumbers(v, r, &numbers.x, 2)) return false;
        // Fractions are cut off towards zero: [2.7, -2.7] becomes 2 and -2.
        f = ivec2(numbers);
        return true;
    }
    static Value write(const ivec2& f) { return Kind<vec2>::write(vec2(f)); }
};
template<> struct Kind<quat> { // as Euler angles
    static bool read(quat& f, const Value& v, Reading& r) {
        vec3 angles;
        if (!readNumbers(v, r, &angles.x, 3)) return false;
        f = fromEuler(angles);
        return true;
    }
    // Different angles can mean the same rotation, so what is written may differ from what content
    // gave.
    static Value write(const quat& f) { return Kind<vec3>::write(toEuler(f)); }
};
template<> struct Kind<Color> {
    static bool read(Color& f, const Value& v, Reading& r) { return readColor(v, r, f); }
    static Value write(const Color& f) { return f.text(); }
};
template<> struct Kind<Guid> {
    static bool read(Guid& f, const Value& v, Reading& r);
    static Value write(const Guid& f);
};
template<> struct Kind<DateTime> { // as ticks
    // Goes straight into `ticks`, which is fine because readWhole assigns only on success;
    // negative ticks are refused.
    static bool read(DateTime& f, const Value& v, Reading& r) { return readWhole(v, r, 0, INT64_MAX, f.ticks); }
    static Value write(const DateTime& f) { return f.ticks; }
};
template<> struct Kind<Curve> { // a list of keys: [time, value] or [time, value, slope in, slope out]
    static bool read(Curve& f, const Value& v, Reading& r);
    static Value write(const Curve& f);
};

template<Described T> struct Kind<T> {
    static bool read(T& f, const Value& v, Reading& r) {
        if (!expectMap(v, r)) return false;
        if constexpr (std::is_copy_constructible_v<T> && std::is_copy_assignable_v<T>) {
            // Reads into a copy, so a failure halfway leaves f untouched. The copy starts from f
            // rather than from a new T, so that it begins with the values f already has.
            T whole = f;
            if (!readFields(T::classInfo(), &whole, v, r)) return false;
            f = std::move(whole);
            return true;
        } else // those lie in a list, a map or a Saved, which drop what they made for it
            return readFields(T::classInfo(), &f, v, r);
    }
    static Value write(const T& f) { return writeFields(T::classInfo(), &f); }
    // Records that can't be assigned, for instance because a member can't, go over field by field
    // through their description.
    static void copy(T& to, const T& from) {
        if constexpr (std::is_copy_assignable_v<T>)
            to = from;
        else
            copyFields(T::classInfo(), &to, &from);
    }
    static void follow(T& f) { followFields(T::classInfo(), &f); }
    // The record is held by value, so T is its real class and nothing has to be asked at run time.
    static const ClassInfo* record(const T&) { return &T::classInfo(); }
};

template<class T> struct Kind<Ref<T>> {
    static bool read(Ref<T>& f, const Value& v, Reading& r) {
        if (v.isNone()) return f = nullptr, true;
        Object* target = r.find(v, wanted());
        if (!target) return false;
        // `cast` returns a void* made from a T*, so turning it back into T* is exact even where T
        // isn't the first base of the object. Casting `target` itself through void* would not be.
        f = Ref<T>(static_cast<T*>(wanted().cast(target)), target->handle());
        return true;
    }
    // An empty reference is written as none, which `read` takes back as null.
    static Value write(const Ref<T>& f) { return f ? Value(HandleTable::object(f.handle())->label()) : Value(); }
    static void follow(Ref<T>& f) { f.followCopy(); }
    // Gives the class of the object itself, which may derive from T. Types without type() give
    // null.
    static const ClassInfo* record(const Ref<T>& f) {
        if constexpr (requires(const T& t) { t.type(); })
            return f ? &f->type() : nullptr;
        else
            return nullptr;
    }
    // The cast to void* finds the start of the whole object, not of its T part. That is the
    // address that belongs with the class from `record`, whose offsets count from there.
    static const void* inside(const Ref<T>& f) { return f ? dynamic_cast<const void*>(f.get()) : nullptr; }

private:
    static const Wanted& wanted() {
        // Built once for each T. The dynamic_cast lets T be an interface that isn't derived from
        // Object; `type()` is then null unless T has a description of its own.
        static const Wanted wanted{typeName<T>(), [](Object* o) -> void* { return dynamic_cast<T*>(o); }, type()};
        return wanted;
    }
    static const ClassInfo* type() {
        if constexpr (Described<T>)
            return &T::classInfo();
        else
            return nullptr;
    }
};

template<class L, class T> struct ListKind {
    // Replaces the list instead of merging with it. An entry that can't be read is dropped and the
    // rest stay: for ints, [1, x, 3] gives 1 and 3. The result is still true, since the entry has
    // had its complaint.
    static bool read(L& f, const Value& v, Reading& r) {
        if (v.isNone()) return f.clear(), true;
        if (!expectList(v, r)) return false;
        f.clear();
        for (const Value& item : v.items()) {
            // Elements are made in place and then filled, so a deque or list can hold types that
            // can neither be copied nor moved.
            T& element = std::apply([&](auto... a) -> T& { return f.emplace_back(a...); }, Fresh<T>::arguments());
            if (!Kind<T>::read(element, item, r)) f.pop_back();
        }
        return true;
    }
    static Value write(const L& f) {
        Value list = Value::list();
        for (const T& element : f) list.add(Kind<T>::write(element));
        return list;
    }
    // `to` is emptied first, so the two have to be different lists. Elements go through their own
    // Kind's copy, because plain assignment may be missing or wrong for them.
    static void copy(L& to, const L& from) {
        to.clear();
        for (const T& element : from) {
            T& own = std::apply([&](auto... a) -> T& { return to.emplace_back(a...); }, Fresh<T>::arguments());
            fieldKind<T>().copy(&own, &element);
        }
    }
    static void follow(L& f) {
        // Looked up once before the loop; for elements without references, such as ints, it is
        // null and the loop is skipped.
        if (auto* go = fieldKind<T>().follow)
            for (T& element : f) go(&element);
    }
};
template<class T> struct Kind<std::vector<T>> : ListKind<std::vector<T>, T> {};
template<class T> struct Kind<std::deque<T>> : ListKind<std::deque<T>, T> {};
template<class T> struct Kind<std::list<T>> : ListKind<std::list<T>, T> {};
// This vector packs its elements as bits, so there is no bool& that ListKind could read into.
template<> struct Kind<std::vector<bool>> {
    static bool read(std::vector<bool>& f, const Value& v, Reading& r) {
        if (!expectList(v, r)) return false;
        f.clear();
        for (const Value& item : v.items()) f.push_back(item.asBool());
        return true;
    }
    static Value write(const std::vector<bool>& f) {
        Value list = Value::list();
        for (bool b : f) list.add(b);
        return list;
    }
};
template<class T, size_t N> struct Kind<std::array<T, N>> {
    // Entries that content leaves out keep their value: with N = 3, [5, 6] changes the first two
    // only. Surplus entries bring a complaint and are ignored.
    static bool read(std::array<T, N>& f, const Value& v, Reading& r) {
        if (!expectList(v, r)) return false;
        if (v.items().size() > N) r.complain(v, "too many entries");
        for (size_t i = 0; i < std::min(N, v.items().size()); i++) Kind<T>::read(f[i], v.items()[i], r);
        return true;
    }
    static Value write(const std::array<T, N>& f) {
        Value list = Value::list();
        for (const T& element : f) list.add(Kind<T>::write(element));
        return list;
    }
    static void follow(std::array<T, N>& f) {
        if (auto* go = fieldKind<T>().follow)
            for (T& element : f) go(&element);
    }
};
// Used to constrain the `follow` of wrappers, so that a set or CValue without references inside
// has none and its table entry stays null.
template<class T>
concept Following = requires(T& t) { Kind<T>::follow(t); };

template<class T> struct Kind<std::set<T>> {
    static bool read(std::set<T>& f, const Value& v, Reading& r) {
        if (!expectList(v, r)) return false;
        f.clear();
        for (const Value& item : v.items()) {
            T element{};
            // Read aside first, because an element can't be changed once it is in the set.
            // Duplicates merge: [1, 1, 2] gives two elements.
            if (Kind<T>::read(element, item, r)) f.insert(std::move(element));
        }
        return true;
    }
    static Value write(const std::set<T>& f) {
        Value list = Value::list();
        for (const T& element : f) list.add(Kind<T>::write(element));
        return list;
    }
    // The order of a set depends on its elements, so they can't be changed in place; followed
    // copies go into a new set that replaces the old one.
    static void follow(std::set<T>& f)
        requires Following<T>
    {
        std::set<T> copies;
        for (T element : f) Kind<T>::follow(element), copies.insert(std::move(element));
        f = std::move(copies);
    }
};

// Entries that stay keep their address and listeners.
template<class M, class K, class V> struct MapKind {
    // Updates in place instead of starting empty. If f holds a and b and content gives b and c,
    // then b is read into its existing entry, c is added and a is removed at the end.
    static bool read(M& f, const Value& v, Reading& r) {
        if (v.isNone()) return f.clear(), true;
        if (!expectMap(v, r)) return false;
        std::set<K> seen;
        for (auto& [name, value] : v.entries()) {
            K key{};
            // Kind<K> reads a Value, so the text of the key has to become one first.
            Value word = Value::word(name);
            if (word.isNone()) word = Value(name); // a key may well be called "null"
            // Lets a complaint about the key point to the line of its entry.
            word.place = value.place;
            if (!Kind<K>::read(key, word, r)) continue;
            V& entry = std::apply([&](auto... a) -> V& { return place(f, key, a...); }, Fresh<V>::arguments());
            // An entry whose value fails isn't noted as seen, so the clean-up below removes it
            // even if it was there before.
            if (Kind<V>::read(entry, value, r)) seen.insert(key);
        }
        // Keys are collected first, since erasing inside the loop would invalidate the iterator it
        // stands on.
        std::vector<K> gone;
        for (auto& [key, value] : f)
            if (!seen.contains(key)) gone.push_back(key);
        for (const K& key : gone) f.erase(key);
        return true;
    }
    static Value write(const M& f) {
        Value map = Value::map();
        // Keys are written by their own Kind and then turned to text, so enum keys appear by name.
        for (auto& [key, value] : f) map.entries().emplace_back(Kind<K>::write(key).asText(), Kind<V>::write(value));
        return map;
    }
    // Unlike `read`, this starts from an empty map, so entries of `to` don't keep their address.
    // The two maps have to be different.
    static void copy(M& to, const M& from) {
        to.clear();
        for (auto& [key, value] : from) {
            V& own = std::apply([&](auto... a) -> V& { return place(to, key, a...); }, Fresh<V>::arguments());
            fieldKind<V>().copy(&own, &value);
        }
    }
    // Only values are followed; the keys stay as they are.
    static void follow(M& f) {
        if (auto* go = fieldKind<V>().follow)
            for (auto& [key, value] : f) go(&value);
    }

private:
    template<class... A> static V& place(std::map<K, V>& f, const K& key, A... a) {
        // try_emplace leaves an entry that exists alone and returns it, which is what keeps its
        // address; the arguments count only for a new one.
        return f.try_emplace(key, a...).first->second;
    }
    template<class... A> static V& place(Dictionary<K, V>& f, const K& key, A... a) { return f.tryEmplace(key, a...); }
};
template<class K, class V> struct Kind<std::map<K, V>> : MapKind<std::map<K, V>, K, V> {};
template<class K, class V> struct Kind<Dictionary<K, V>> : MapKind<Dictionary<K, V>, K, V> {};

template<class T> struct Kind<std::optional<T>> {
    static bool read(std::optional<T>& f, const Value& v, Reading& r) {
        if (v.isNone()) return f.reset(), true;
        bool fresh = !f;
        // A missing value is made first so that there is something to read into. If that fails it
        // is removed again, while a value that was there before stays.
        bool good = Kind<T>::read(fresh ? f.emplace() : *f, v, r);
        if (fresh && !good) f.reset();
        return good;
    }
    static Value write(const std::optional<T>& f) { return f ? Kind<T>::write(*f) : Value(); }
    static void follow(std::optional<T>& f) {
        if (auto* go = fieldKind<T>().follow; go && f) go(&*f);
    }
};

template<class T> struct Kind<CValue<T>> {
    static bool read(CValue<T>& f, const Value& v, Reading& r) {
        // Starts from the current value, so a record inside is read on top of what it holds. The
        // CValue itself changes only after a good read.
        T value = f.value();
        if (!Kind<T>::read(value, v, r)) return false;
        f.setSilently(std::move(value));
        return true;
    }
    static Value write(const CValue<T>& f) { return Kind<T>::write(f.value()); }
    // `read`, `copy` and `follow` all store through setSilently; keep to that when adding another
    // way to fill it.
    static void copy(CValue<T>& to, const CValue<T>& from) { to.setSilently(from.value()); }
    static void follow(CValue<T>& f)
        requires Following<T>
    {
        T value = f.value();
        Kind<T>::follow(value);
        f.setSilently(std::move(value));
    }
};

template<class T> struct Kind<Saved<T>> {
    static bool read(Saved<T>& f, const Value& v, Reading& r) {
        if (v.isNone()) return true; // stays absent until its owner fills it
        bool fresh = !f;
        // The value has to exist before `*f` can be read into. `fresh` is taken before this line,
        // because afterwards f is filled either way.
        std::apply([&](auto... a) { f.init(a...); }, Fresh<T>::arguments());
        bool good = Kind<T>::read(*f, v, r);
        // A value made only for this read is dropped when it fails, so that it counts as absent
        // and not as a default.
        if (fresh && !good) f.clear();
        return good;
    }
    static Value write(const Saved<T>& f) { return f ? Kind<T>::write(*f) : Value(); }
    static void copy(Saved<T>& to, const Saved<T>& from) {
        if (!from) return;
        std::apply([&](auto... a) { to.init(a...); }, Fresh<T>::arguments());
        // Goes through the table rather than `=`, since T may be a type that can't be assigned.
        fieldKind<T>().copy(&*to, &*from);
    }
    static const ClassInfo* record(const Saved<T>& f) {
        // Null both for an absent value and for a T that has no fields of its own.
        return f && fieldKind<T>().record ? fieldKind<T>().record(&*f) : nullptr;
    }
    static const void* inside(const Saved<T>& f) { return f ? &*f : nullptr; }
};

// One record out of a family of classes, chosen by content. T has virtual functions and DESCRIBED.
template<class T> class Owned {
public:
    Owned() = default;
    // Takes over a record made with new. It is deleted through T*, so T needs a virtual destructor
    // when the record is of a derived class.
    Owned(T* record) : record(record) {}
    Owned(Owned&&) noexcept = default;
    Owned& operator=(Owned&&) noexcept = default;
    Owned(const Owned& other) { *this = other; }
    Owned& operator=(const Owned& other) {
        // Without this, assigning a record to itself would replace it with a new one and lose its
        // values.
        if (this == &other) return *this;
        // Makes a new object of the other's real class, not of T, so nothing is shared. `create`
        // returns the start of that object as void*, which is then taken for a T*, so T has to lie
        // at the start of every class in the family.
        record.reset(other ? static_cast<T*>(other->type().create()) : nullptr);
        // Works from the description, so members that aren't described keep what the constructor
        // gave them.
        if (record) copyFields(record->type(), record.get(), other.record.get());
        return *this;
    }
    explicit operator bool() const { return bool(record); }
    T* operator->() const { return record.get(); }
    T& operator*() const { return *record; }

private:
    std::unique_ptr<T> record;
};
template<class T> struct Kind<Owned<T>> {
    static bool read(Owned<T>& f, const Value& v, Reading& r) {
        if (v.isNone()) return f = {}, true;
        // Stays null when content gives only the class name; the record then keeps the values of
        // its constructor.
        const Value* fields = nullptr;
        const ClassInfo* type = readClass(v, r, T::classInfo(), fields);
        if (!type) return false;
        // Held in an Owned from the start, so a failed read frees it and f keeps its former
        // record.
        Owned<T> made(static_cast<T*>(type->create()));
        if (fields && !readFields(*type, &*made, *fields, r)) return false;
        f = std::move(made);
        return true;
    }
    static Value write(const Owned<T>& f) {
        if (!f) return {};
        Value map = Value::map();
        // The class name around the fields is the form that readClass takes back, as in { ScaleIn:
        // { duration: 0.2 } }.
        map.set(std::string(f->type().shortName), writeFields(f->type(), &*f));
        return map;
    }
    static void follow(Owned<T>& f) {
        // Uses the record's real class, so references in fields that T doesn't know are followed
        // too.
        if (f) followFields(f->type(), &*f);
    }
    static const ClassInfo* record(const Owned<T>& f) { return f ? &f->type() : nullptr; }
    static const void* inside(const Owned<T>& f) { return f ? &*f : nullptr; }
};
