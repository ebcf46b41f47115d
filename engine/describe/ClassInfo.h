// What the engine knows about a class: its fields, its operations, how to make one. Content files, saves and scripts
// all go through this.
#pragma once
#include <cstddef>
#include <limits>
#include <span>

#include "engine/base/Ref.h"
#include "engine/describe/Value.h"

struct ClassInfo;

// What a reference asks of its target.
struct Wanted {
    std::string_view name;
    void* (*cast)(Object*); // null when the object isn't one
    const ClassInfo* type;  // none for interfaces
};

// Where the values of a file come to life: finds what references name, and hears about mistakes.
class Reading {
public:
    virtual ~Reading() = default;
    virtual void complain(const Value& at, std::string text) = 0;
    // The object that a value names; complains itself when there is none.
    virtual Object* find(const Value& value, const Wanted& wanted);
    // Whether needed fields have to be filled by now: what others build on may leave that to them.
    virtual bool needsAll() const { return true; }
};

// How the values of one C++ type are read, written, copied and looked into.
struct FieldKind {
    std::string_view typeName;
    // False, and the field as it was, after complaining.
    bool (*read)(void* field, const Value& value, Reading& reading);
    Value (*write)(const void* field);
    void (*copy)(void* to, const void* from);
    void (*follow)(void* field);                   // references inside go to the copies; null when there are none
    const ClassInfo* (*record)(const void* field); // null unless it has fields of its own
    const void* (*inside)(const void* field);      // for records: where these fields are; may be null
};

// A leading underscore says nothing to whoever names a field.
constexpr std::string_view bareName(std::string_view name) {
    while (name.starts_with('_')) name.remove_prefix(1);
    return name;
}

struct Field {
    std::string name; // as declared, and as saves write it
    ptrdiff_t offset;
    const FieldKind* kind;
    bool needed = false;     // its owner can't do without a value; in lists, without an entry
    bool secondName = false; // of a field that another entry describes
    double least = -std::numeric_limits<double>::infinity(), most = -least; // that files may give

    bool goesBy(std::string_view other) const { return bareName(name) == bareName(other); }
};

struct Operation {
    std::string name;
    std::array<const FieldKind*, 2> arguments{}; // none behind the last one
    const FieldKind* result = nullptr;
    bool constant = false;
    std::array<char, 16> method{};
    void (*call)(void* self, const Operation&, const void* const* arguments) = nullptr;
    std::shared_ptr<void> (*makeArgument)() = nullptr;                          // when it takes exactly one
    std::shared_ptr<void> (*ask)(const void* self, const Operation&) = nullptr; // runs it and keeps the result
};

struct ClassInfo {
    std::string name; // with its namespaces: "DiggerMode.Pet.DataPet"
    std::string_view shortName;
    size_t number = 0; // counts the classes, for tables by class
    const ClassInfo* base = nullptr;
    std::vector<Field> fields; // the base's first
    // Settings that the component beside it keeps: "climbJumpForce" is "ClimbController.climbJumpForce".
    std::vector<std::pair<std::string, std::string>> elsewhere;
    std::vector<Operation> operations;
    void* (*create)() = nullptr;          // none for abstract classes
    Object* (*toObject)(void*) = nullptr; // none for records
    void* (*shared)() = nullptr;          // the one object of a class that has only one
    int order = 0;                        // of its hooks among other classes'
    unsigned hooks = 0;                   // which hooks it overrides

    const Field* field(std::string_view name) const; // with or without leading underscores
    // The one name that stands for all names of a field.
    std::string_view mainName(std::string_view name) const;
    const Operation* operation(std::string_view name) const;
    bool isA(const ClassInfo& other) const;
    // Whether it is called so, by its full name or the end of it, or a class that it is built on.
    bool goesBy(std::string_view name) const;
    std::vector<std::string> memberNames() const;

    // By full name or the end of it, "Pet.DataPet" or "DataPet", or by a second name. Where several classes answer, the
    // one that the content at that place has in its own namespaces. Null when unknown or unclear; hint() then tells
    // what there is instead.
    static const ClassInfo* find(std::string_view name, const Place& at = {}, const ClassInfo* base = nullptr);
    static std::string hint(std::string_view name, const ClassInfo* base = nullptr); // "; did you mean 'Text'?"
    static std::span<const ClassInfo* const> all();
};

// The namespaces whose classes content means first in folders called `folder`, or `folder` and a number.
void defineNamespaces(const std::string& folder, std::vector<std::string> namespaces);

// Reads each entry of a map into the field of its name. False when one of them couldn't take its value, or when a
// needed one is empty then.
bool readFields(const ClassInfo& type, void* self, const Value& values, Reading& reading);
Value writeFields(const ClassInfo& type, const void* self);
// For a copy that was made as new: takes over all fields.
void copyFields(const ClassInfo& type, void* to, const void* from);
void followFields(const ClassInfo& type, void* self);

// Reads values that hold no references, collecting the complaints.
class PlainReading : public Reading {
public:
    void complain(const Value& at, std::string text) override;
    std::vector<std::string> problems;
};

// One step of looking at a living thing by name: a field, an operation without arguments, an element.
struct Inspected {
    const FieldKind* kind = nullptr; // none: only `plain` is known
    const void* data = nullptr;
    std::shared_ptr<void> keep;
    Value plain;

    static Inspected of(const ClassInfo& type, const void* self, std::string_view member, std::string& problem);
    Inspected member(std::string_view name, std::string& problem) const;
    Inspected element(std::string_view key, std::string& problem) const;
    Value value() const { return kind ? kind->write(data) : plain; }
};

// Names of enums, as "Common, Epic, Legendary = 10" lists them.
class EnumInfo {
public:
    EnumInfo(std::string_view name, std::string_view members);
    std::string text(int64_t value) const; // digits for values without a name
    bool parse(std::string_view text, int64_t& out) const;
    std::string_view name;
    std::vector<std::pair<std::string, int64_t>> members;

    // What may stand behind a member's "=": a number, also as 0x10.
    static constexpr bool readValue(std::string_view text, int64_t& out) {
        while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
        while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
        bool negative = text.starts_with('-');
        if (negative) text.remove_prefix(1);
        int base = text.starts_with("0x") ? 16 : 10;
        if (base == 16) text.remove_prefix(2);
        int64_t value = 0;
        for (char c : text) {
            int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' ? (c | 32) - 'a' + 10 : 99;
            if (digit >= base) return false;
            value = value * base + digit;
        }
        out = negative ? -value : value;
        return !text.empty();
    }
    static consteval bool readable(std::string_view members) {
        for (size_t at = members.find('='); at != members.npos; at = members.find('=', at + 1)) {
            int64_t value = 0;
            if (!readValue(members.substr(at + 1, members.find(',', at) - at - 1), value)) return false;
        }
        return true;
    }
};

// Steps of building a description; DESCRIBE does them.
ClassInfo* beginClass(std::string_view typeName, const ClassInfo* base, ptrdiff_t shift, unsigned hooks);
void addField(ClassInfo& info, std::string_view name, ptrdiff_t offset, const FieldKind& kind, bool needed);
void addSecondName(ClassInfo& info, std::string_view name, std::string_view field);
void addIgnored(ClassInfo& info, std::string_view name);
void addLimits(ClassInfo& info, std::string_view field, double least, double most);
void addOperation(ClassInfo& info, Operation operation);

// Classes report here while the program starts, and their second names.
struct Registration {
    explicit Registration(const ClassInfo& (*info)(), std::string_view secondName = {});
};
