// Describes classes to content files, saves and scripts.
//
//   class PetStand : public Component { COMPONENT(PetStand, Component) ... };     in the header
//   DESCRIBE(PetStand) { NEEDED(_label) FIELDS(_price) OPERATIONS(buy) }          in the source
//
//   ENUM(Rarity, Common, Epic, Legendary = 10, Mythic)                            defines and describes
//   struct PetData { RECORD(PetData) int level = 1; };                            a plain record
//   using EggStand = PetStand;   ALIASES(EggStand)                                a second name of a class, for content
//
// Content has to fill the needed fields; the code relies on them. Whoever names a field may leave out its leading
// underscore.
#pragma once
#include "engine/describe/Kinds.h"

template<class T> class ClassBuilder {
public:
    explicit ClassBuilder(ClassInfo& info) : info(info) {}
    template<class F> void field(std::string_view name, F T::* member, bool needed = false) {
        ptrdiff_t offset; // that is what a pointer to a data member holds
        static_assert(sizeof(member) == sizeof(offset));
        std::memcpy(&offset, &member, sizeof offset);
        addField(info, name, offset, fieldKind<F>(), needed);
    }
    template<class R, class C, class... A> void operation(std::string_view name, R (C::*method)(A...)) {
        add<R, A...>(name, static_cast<R (T::*)(A...)>(method), false);
    }
    template<class R, class C, class... A> void operation(std::string_view name, R (C::*method)(A...) const) {
        add<R, A...>(name, static_cast<R (T::*)(A...) const>(method), true);
    }
    // A second name of a field, also one that former saves know; or, as "ClimbController.jumpForce", of a field that
    // the component beside it has.
    void also(std::string_view name, std::string_view field) { addSecondName(info, name, field); }
    // Files that give a smaller or larger number are mistaken; the field stays as it was.
    void within(std::string_view field, double least, double most) { addLimits(info, field, least, most); }
    // Settings that nothing depends on here. Whoever sets them sees no effect, so say why.
    template<class... Names> void ignored(Names... names) { (addIgnored(info, names), ...); }
    // Classes with a smaller number get their hooks earlier; 0 when not said.
    void order(int order) { info.order = order; }
    // Where scripts find the only object of the class.
    void shared(void* (*find)()) { info.shared = find; }

private:
    template<class R, class... A, class M> void add(std::string_view name, M method, bool constant) {
        static_assert(sizeof...(A) <= 2, "events of content tell two values at most");
        Operation op;
        op.name = name;
        op.constant = constant;
        std::memcpy(op.method.data(), &method, sizeof method);
        op.arguments = {&fieldKind<std::remove_cvref_t<A>>()...};
        op.call = [](void* self, const Operation& op, const void* const* arguments) {
            [&]<size_t... I>(std::index_sequence<I...>) {
                (static_cast<T*>(self)->*as<M>(op))(*static_cast<const std::remove_cvref_t<A>*>(arguments[I])...);
            }(std::index_sequence_for<A...>());
        };
        if constexpr (sizeof...(A) == 1)
            op.makeArgument = []() -> std::shared_ptr<void> { return std::make_shared<std::remove_cvref_t<A>...>(); };
        using Result = std::remove_cvref_t<R>;
        if constexpr (sizeof...(A) == 0 && Describable<Result>) {
            op.result = &fieldKind<Result>();
            op.ask = [](const void* self, const Operation& op) -> std::shared_ptr<void> {
                return std::make_shared<Result>((const_cast<T*>(static_cast<const T*>(self))->*as<M>(op))());
            };
        }
        addOperation(info, std::move(op));
    }
    template<class M> static M as(const Operation& op) {
        M method;
        std::memcpy(&method, op.method.data(), sizeof method);
        return method;
    }

    ClassInfo& info;
};

// Builds a class's description on first use.
template<class T, class Base> const ClassInfo& buildClassInfo(void (*describe)(ClassBuilder<T>&), unsigned hooks) {
    static const ClassInfo* info = [&] {
        const ClassInfo* base = nullptr;
        ptrdiff_t shift = 0;
        if constexpr (!std::is_void_v<Base>) {
            base = &Base::classInfo();
            auto* self = reinterpret_cast<T*>(alignof(T) * 1024); // never read; only shows where the base lies
            shift = reinterpret_cast<char*>(static_cast<Base*>(self)) - reinterpret_cast<char*>(self);
        }
        ClassInfo* info = beginClass(typeName<T>(), base, shift, hooks);
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
            info->create = []() -> void* { return new T; };
        if constexpr (std::is_base_of_v<Object, T>)
            info->toObject = [](void* self) -> Object* { return static_cast<T*>(self); };
        ClassBuilder<T> builder(*info);
        describe(builder);
        return info;
    }();
    return *info;
}

#define DESCRIBE_COMMON(T, B)                                                                                          \
public:                                                                                                                \
    using Self = T;                                                                                                    \
    static const ClassInfo& classInfo();                                                                               \
                                                                                                                       \
private:                                                                                                               \
    using DescribedBase = B;                                                                                           \
    static void describe(ClassBuilder<T>& d);

// A class with virtual functions whose objects know their own description.
#define DESCRIBED(T, B)                                                                                                \
    DESCRIBE_COMMON(T, B)                                                                                              \
public:                                                                                                                \
    const ClassInfo& type() const override { return classInfo(); }                                                     \
                                                                                                                       \
private:

#define RECORD(T)                                                                                                      \
    DESCRIBE_COMMON(T, void)                                                                                           \
public:
// A record that has the fields of another one too.
#define RECORD_OF(T, B)                                                                                                \
    DESCRIBE_COMMON(T, B)                                                                                              \
public:

#define JOIN_NAMES_(a, b) a##b
#define JOIN_NAMES(a, b) JOIN_NAMES_(a, b)
#define DESCRIBE(T)                                                                                                    \
    const ClassInfo& T::classInfo() { return buildClassInfo<T, DescribedBase>(&T::describe, ownHooks<T>()); }          \
    static const Registration JOIN_NAMES(registration, __COUNTER__)(&T::classInfo);                                    \
    void T::describe([[maybe_unused]] ClassBuilder<T>& d)

// Beside the description of a class: aliases of it, from the same namespace, that content may name it by.
#define ALIASES(...) FOR_EACH(DESCRIBE_ALIAS, __VA_ARGS__)
#define DESCRIBE_ALIAS(A)                                                                                              \
    struct A##_Alias;                                                                                                  \
    static const Registration JOIN_NAMES(registration, __COUNTER__)(&A::classInfo, typeName<A##_Alias>());

#define FIELDS(...) FOR_EACH(DESCRIBE_FIELD, __VA_ARGS__)
#define NEEDED(...) FOR_EACH(DESCRIBE_NEEDED, __VA_ARGS__)
#define OPERATIONS(...) FOR_EACH(DESCRIBE_OPERATION, __VA_ARGS__)
#define DESCRIBE_FIELD(f) d.field(#f, &Self::f);
#define DESCRIBE_NEEDED(f) d.field(#f, &Self::f, true);
#define DESCRIBE_OPERATION(f) d.operation(#f, &Self::f);

// For classes without hooks; components hide it with their own.
template<class T> constexpr unsigned ownHooks() { return 0; }

#define ENUM(E, ...)                                                                                                   \
    enum class E : int { __VA_ARGS__ };                                                                                \
    static_assert(EnumInfo::readable(#__VA_ARGS__), "the values of an ENUM are numbers");                              \
    [[maybe_unused]] inline const EnumInfo& enumInfo(E*) {                                                             \
        static const EnumInfo info(#E, #__VA_ARGS__);                                                                  \
        return info;                                                                                                   \
    }
// The same inside a class.
#define NESTED_ENUM(E, ...)                                                                                            \
    enum class E : int { __VA_ARGS__ };                                                                                \
    static_assert(EnumInfo::readable(#__VA_ARGS__), "the values of an ENUM are numbers");                              \
    friend const EnumInfo& enumInfo(E*) {                                                                              \
        static const EnumInfo info(#E, #__VA_ARGS__);                                                                  \
        return info;                                                                                                   \
    }
template<class E> std::string nameOf(E value) { return enumInfo((E*)nullptr).text(int64_t(value)); }

#define EXPAND_(...) __VA_ARGS__
#define EXPAND_3(...) EXPAND_(EXPAND_(EXPAND_(EXPAND_(__VA_ARGS__))))
#define EXPAND_2(...) EXPAND_3(EXPAND_3(EXPAND_3(EXPAND_3(__VA_ARGS__))))
#define EXPAND_1(...) EXPAND_2(EXPAND_2(EXPAND_2(EXPAND_2(__VA_ARGS__))))
#define PARENTHESES_ ()
#define FOR_EACH(macro, ...) __VA_OPT__(EXPAND_1(FOR_EACH_STEP(macro, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES_(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
