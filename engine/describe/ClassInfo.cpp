/*
 * Keeps the register of described classes, and reads, writes, copies and inspects objects through
 * their descriptions. A Registration only queues a function; the next question to registry() runs
 * the queue and files the results by the last word of their names, where answering() looks for
 * find(), hint() and goesBy(). A description is begun by beginClass() and filled by the add
 * functions, the base's before its heirs', since they start from a copy of it. A field is then an
 * offset and a FieldKind, through which readFields(), writeFields(), copyFields() and Inspected
 * reach an object's memory.
 */
#include "engine/describe/Describe.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/describe/Reader.h"
#include "engine/describe/SaveReading.h"

namespace {
struct Reported {
    const ClassInfo& (*info)();
    std::string_view secondName; // none for the class's own
};
// Made at the first call, so that a Registration in another source finds the list whichever of
// them starts first. It is never deleted, so nothing can outlive it while the program ends.
std::vector<Reported>& waiting() {
    static auto& list = *new std::vector<Reported>;
    return list;
}

// As content writes the name that a source has for a type.
std::string contentName(std::string_view typeName) {
    std::string_view hidden = "(anonymous namespace)::";
    // Whatever stands before the hidden part goes too: "Dig::(anonymous namespace)::Pet" becomes
    // "Pet".
    if (size_t at = typeName.find(hidden); at != typeName.npos) typeName.remove_prefix(at + hidden.size());
    std::string name;
    for (size_t i = 0; i < typeName.size(); i++) {
        // The first colon gives the dot and the second is skipped: "Dig::Pet" becomes "Dig.Pet".
        if (typeName[i] == ':')
            name += '.', i++;
        else
            name += typeName[i];
    }
    return name;
}
// Without a dot, rfind() gives npos, and npos + 1 is 0: the whole name.
std::string_view lastOf(std::string_view name) { return name.substr(name.rfind('.') + 1); }

// A name that content may use, and what it means.
struct Named {
    std::string name;
    const ClassInfo* type;

    // Only whole words count: "Pet.DataPet" goes by "DataPet", but not by "Pet", as an 'a' stands
    // before that end and no dot.
    bool goesBy(std::string_view other) const {
        if (!name.ends_with(other)) return false;
        return name.size() == other.size() || name[name.size() - other.size() - 1] == '.';
    }
};

struct Registry {
    std::vector<const ClassInfo*> classes;
    std::map<std::string, std::vector<Named>, std::less<>> byLastWord;
};
const Registry& registry() {
    static Registry& r = *new Registry;
    auto& reported = waiting(); // classes are described when somebody first asks, not while the program starts
    while (!reported.empty()) {
        // Copied and taken out before describe() runs: pop_back() destroys the entry, and a call
        // that came back here meanwhile would otherwise describe the class again.
        const auto [describe, alias] = reported.back();
        reported.pop_back();
        const ClassInfo& info = describe();
        // A second name adds only another way to find the class, so that all() doesn't list it
        // twice.
        if (alias.empty()) r.classes.push_back(&info);
        std::string name = alias.empty() ? info.name : contentName(alias.substr(0, alias.rfind("_Alias")));
        r.byLastWord[std::string(lastOf(name))].push_back({name, &info});
    }
    return r;
}

// The map narrows it down to one last word, then goesBy() checks the rest of the name. The
// pointers lead into the registry's vectors, so they hold only until a newly reported class is
// added there. Sorting gives hint() the same order whichever way the classes were reported.
std::vector<const Named*> answering(std::string_view name, const ClassInfo* base) {
    std::vector<const Named*> classes;
    auto& names = registry().byLastWord;
    if (auto found = names.find(lastOf(name)); found != names.end())
        for (const Named& one : found->second)
            if (one.goesBy(name) && (!base || one.type->isA(*base))) classes.push_back(&one);
    std::ranges::sort(classes, {}, &Named::name);
    return classes;
}

std::map<std::string, std::vector<std::string>, std::less<>>& folderNamespaces() {
    static auto& all = *new std::map<std::string, std::vector<std::string>, std::less<>>;
    return all;
}

// Of "templates/dig/shop" and "scenes/dig_1" what was said for "dig".
const std::vector<std::string>& namespacesAt(const Place& at) {
    static const std::vector<std::string> none;
    std::string_view address = at.file ? std::string_view(*at.file) : "";
    // Without a slash this is the whole address, npos + 1 being 0. The folder's name then ends at
    // the first character that is no letter, so "digger/shop" asks for "digger" and gets nothing
    // of what was said for "dig".
    std::string_view inside = address.substr(std::min(address.find('/') + 1, address.size()));
    auto isLetter = [](char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; };
    auto end = std::ranges::find_if_not(inside, isLetter);
    auto found = folderNamespaces().find(inside.substr(0, size_t(end - inside.begin())));
    return found == folderNamespaces().end() ? none : found->second;
}

std::string unknown(std::string_view what, std::string_view name, std::string_view owner,
                    const std::vector<std::string>& known) {
    return format("unknown {} '{}' of {}", what, name, owner) + didYouMean(name, known);
}
} // namespace

Registration::Registration(const ClassInfo& (*info)(), std::string_view secondName) {
    waiting().push_back({info, secondName});
}

void defineNamespaces(const std::string& folder, std::vector<std::string> namespaces) {
    folderNamespaces()[folder] = std::move(namespaces);
}

const ClassInfo* ClassInfo::find(std::string_view name, const Place& at, const ClassInfo* base) {
    std::vector<const Named*> classes = answering(name, base);
    if (classes.empty()) return nullptr;
    // Several answers are still clear if they all mean one type, as a class and its own second
    // name do.
    auto isClear = [&] { return std::ranges::count(classes, classes[0]->type, &Named::type) == std::ssize(classes); };
    if (isClear()) return classes[0]->type;
    // The order of the namespaces matters: the first that holds any of the answers decides. If it
    // holds several types, the name stays unclear and later namespaces aren't asked.
    for (const std::string& space : namespacesAt(at)) {
        auto outside = [&](const Named* one) { return !one->name.starts_with(space + "."); };
        if (std::ranges::count_if(classes, outside) == std::ssize(classes)) continue;
        std::erase_if(classes, outside);
        return isClear() ? classes[0]->type : nullptr;
    }
    // Without help from the place, only a class with exactly this full name wins: "Pet" then means
    // "Pet" and not "Dig.Pet".
    auto exact = std::ranges::find(classes, name, &Named::name);
    return exact == classes.end() ? nullptr : (*exact)->type;
}

std::string ClassInfo::hint(std::string_view name, const ClassInfo* base) {
    // Here the name was known but unclear, so the answers are listed with their full names.
    // Otherwise the last words of all classes that fit the base are compared with it.
    if (auto classes = answering(name, base); !classes.empty()) {
        std::string all;
        for (const Named* one : classes) all += (all.empty() ? "; there are " : " and ") + one->name;
        return all;
    }
    std::vector<std::string> known;
    for (auto& [word, classes] : registry().byLastWord)
        if (std::ranges::any_of(classes, [&](const Named& one) { return !base || one.type->isA(*base); }))
            known.push_back(word);
    return didYouMean(name, known);
}
std::span<const ClassInfo* const> ClassInfo::all() { return registry().classes; }

const Field* ClassInfo::field(std::string_view name) const {
    for (size_t i = fields.size(); i-- > 0;) // a class's own field hides its base's
        if (fields[i].goesBy(name)) return &fields[i];
    return nullptr;
}
// A second name is a copy with the same offset and kind, so its original is found by these two.
// The offset alone wouldn't do, because ignored names all stand at 0. An unknown name comes back
// as it was given, and the result is a view that lives no longer than that text or the
// description.
std::string_view ClassInfo::mainName(std::string_view name) const {
    const Field* found = field(name);
    if (!found) return name;
    for (const Field& other : fields)
        if (!other.secondName && other.offset == found->offset && other.kind == found->kind) return other.name;
    return found->name;
}
// Searched from the end, so that a class's own operation comes before one of its base. Unlike with
// fields, leading underscores count.
const Operation* ClassInfo::operation(std::string_view name) const {
    for (size_t i = operations.size(); i-- > 0;)
        if (operations[i].name == name) return &operations[i];
    return nullptr;
}
bool ClassInfo::isA(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
        if (info == &other) return true;
    return false;
}
bool ClassInfo::goesBy(std::string_view name) const {
    return std::ranges::any_of(answering(name, nullptr), [&](const Named* one) { return isA(*one->type); });
}
std::vector<std::string> ClassInfo::memberNames() const {
    std::vector<std::string> names;
    for (auto& f : fields) names.emplace_back(bareName(f.name));
    for (auto& o : operations) names.push_back(o.name);
    return names;
}

// The base has to be complete by now, for what is added to it later doesn't arrive here. `shift`
// is where the base lies within the new class: with 16, a field at 8 of the base is at 24 here.
ClassInfo* beginClass(std::string_view typeName, const ClassInfo* base, ptrdiff_t shift, unsigned hooks) {
    ClassInfo& info = *new ClassInfo;
    info.name = contentName(typeName);
    // A view into info.name, which therefore mustn't change afterwards, nor may the description be
    // copied elsewhere.
    info.shortName = lastOf(info.name);
    static size_t count = 0;
    info.number = count++;
    info.base = base;
    info.hooks = hooks;
    if (!base) return &info;
    info.hooks |= base->hooks;
    info.order = base->order;
    info.fields = base->fields;
    info.elsewhere = base->elsewhere;
    for (Field& field : info.fields) field.offset += shift;
    if (!shift) info.operations = base->operations; // they would be called on the wrong address otherwise
    return &info;
}
void addField(ClassInfo& info, std::string_view name, ptrdiff_t offset, const FieldKind& kind, bool needed) {
    info.fields.push_back({std::string(name), offset, &kind, needed});
}
// A dotted field belongs to another component and serves only for a better complaint. Any other
// has to be described already, as its offset, kind and limits are copied now; limits set later
// reach only the name they are given for.
void addSecondName(ClassInfo& info, std::string_view name, std::string_view field) {
    if (field.find('.') != field.npos) return void(info.elsewhere.emplace_back(name, field));
    const Field* meant = info.field(field);
    if (!meant) throw std::logic_error(format("{} has no field '{}' that '{}' could mean", info.name, field, name));
    Field second = *meant;
    second.name = name;
    // Not needed, or one empty field would be complained of twice.
    second.needed = false, second.secondName = true;
    info.fields.push_back(std::move(second));
}
// Takes any value under this name and drops it. Marked as a second name, it is left out when
// fields are written or copied, and its offset of 0 is never used for access.
void addIgnored(ClassInfo& info, std::string_view name) {
    static const FieldKind anything{
        .typeName = "anything",
        .read = [](void*, const Value&, Reading&) { return true; },
        .write = [](const void*) { return Value(); },
        .copy = [](void*, const void*) {},
    };
    info.fields.push_back({std::string(name), 0, &anything, false, true});
}
void addLimits(ClassInfo& info, std::string_view name, double least, double most) {
    for (Field& field : info.fields)
        if (field.goesBy(name)) field.least = least, field.most = most;
}
void addOperation(ClassInfo& info, Operation operation) { info.operations.push_back(std::move(operation)); }

static char* at(void* self, const Field& field) { return static_cast<char*>(self) + field.offset; }
static const char* at(const void* self, const Field& field) { return static_cast<const char*>(self) + field.offset; }

// Zero and false count as filled; only nothing, empty text and empty lists or maps don't.
static bool isFilled(const Value& value) {
    if (value.isList()) return !value.items().empty();
    if (value.isMap()) return !value.entries().empty();
    return !value.isNone() && !(value.isText() && value.asText().empty());
}
static bool hasNeeded(const ClassInfo& type, const void* self, const Value& values, Reading& reading) {
    bool all = true;
    for (const Field& field : type.fields) {
        // Asks what the object holds after reading and not what was written, so a value that it
        // had before is enough.
        if (!field.needed || isFilled(field.kind->write(at(self, field)))) continue;
        all = false;
        const std::string_view name = bareName(field.name);
        // Compared by main names, since content may have filled the field under its second name.
        auto isIt = [&](const Value::Entry& entry) { return type.mainName(entry.first) == type.mainName(name); };
        auto written = std::ranges::find_if(values.entries(), isIt);
        if (written == values.entries().end())
            reading.complain(values, format("'{}' is missing", name));
        else if (!isFilled(written->second)) // otherwise its mistake has been named
            reading.complain(written->second, format("'{}' is empty", name));
    }
    return all;
}

static void complainOfField(const ClassInfo& type, const std::string& name, const Value& value, Reading& reading) {
    for (auto& [setting, keeper] : type.elsewhere)
        if (bareName(setting) == bareName(name))
            return reading.complain(value, format("'{}' is '{}', which isn't beside it", name, keeper));
    std::vector<std::string> known;
    for (const Field& field : type.fields) known.emplace_back(bareName(field.name));
    reading.complain(value, unknown("field", name, type.shortName, known));
}

// The limits themselves are allowed. What isn't a number passes, and is left to the field's kind
// to judge.
static bool isWithin(const Field& field, const Value& value, Reading& reading) {
    if (!value.isNumber() || (value.asNumber() >= field.least && value.asNumber() <= field.most)) return true;
    reading.complain(value, format("{} is outside {} to {}", value.asText(), field.least, field.most));
    return false;
}

bool readFields(const ClassInfo& type, void* self, const Value& values, Reading& reading) {
    bool good = true;
    for (auto& [name, value] : values.entries()) {
        if (const Field* field = type.field(name)) {
            // A value outside the limits isn't read, so the field keeps what it had. The loop goes
            // on after a failure, to name all mistakes at once.
            good &= isWithin(*field, value, reading) && field->kind->read(at(self, *field), value, reading);
            continue;
        }
        // An unknown name doesn't make the result false, and a save may hold one without
        // complaint.
        if (!dynamic_cast<SaveReading*>(&reading)) complainOfField(type, name, value, reading);
    }
    // hasNeeded() stands first so that it also complains when a value has failed already.
    return (!reading.needsAll() || hasNeeded(type, self, values, reading)) && good;
}

Value writeFields(const ClassInfo& type, const void* self) {
    Value map = Value::map();
    for (const Field& field : type.fields)
        if (Value v = field.secondName ? Value() : field.kind->write(at(self, field)); !v.isNone())
            map.entries().emplace_back(field.name, std::move(v));
    return map;
}

void copyFields(const ClassInfo& type, void* to, const void* from) {
    // Second names share the memory of their field, which would be copied twice.
    for (const Field& field : type.fields)
        if (!field.secondName) field.kind->copy(at(to, field), at(from, field));
}
void followFields(const ClassInfo& type, void* self) {
    for (const Field& field : type.fields)
        if (field.kind->follow && !field.secondName) field.kind->follow(at(self, field));
}

// For readings without references, such as PlainReading, which doesn't override it.
Object* Reading::find(const Value& value, const Wanted& wanted) {
    complain(value, format("no reference to a {} can stand here", wanted.name));
    return nullptr;
}
void PlainReading::complain(const Value& at, std::string text) {
    problems.push_back(Problem{at.place, std::move(text)}.line());
}

EnumInfo::EnumInfo(std::string_view name, std::string_view list) : name(name) {
    int64_t next = 0;
    for (std::string_view member : split(list, ',')) {
        size_t equals = member.find('=');
        if (std::string_view label = trim(member.substr(0, equals)); !label.empty()) {
            // Members count on from the last number: "Common, Epic, Legendary = 10, Mythic" gives
            // 0, 1, 10 and 11. An empty label, as after a last comma, uses up no number.
            if (equals != member.npos) readValue(member.substr(equals + 1), next);
            members.emplace_back(label, next++);
        }
    }
}
std::string EnumInfo::text(int64_t value) const {
    for (auto& [label, number] : members)
        if (number == value) return label;
    return formatNumber(value);
}
// Digits are taken even where no member has that number, so what text() writes for a nameless
// value can be read again.
bool EnumInfo::parse(std::string_view text, int64_t& out) const {
    for (auto& [label, number] : members)
        if (sameIgnoringCase(label, text)) return out = number, true;
    return parseNumber(text, out);
}

Inspected Inspected::of(const ClassInfo& type, const void* self, std::string_view name, std::string& problem) {
    Inspected result;
    const Field* field = type.field(name);
    const Operation* op = type.operation(name);
    if (op && !op->ask) op = nullptr;
    // `position` asks where an object is in the world, `_position` where it is in its parent.
    if (field && (!op || field->name == name)) {
        result.kind = field->kind;
        result.data = at(self, *field);
    } else if (op) {
        // `data` points into the result, which lives only as long as `keep` holds it.
        result.keep = op->ask(self, *op);
        result.kind = op->result;
        result.data = result.keep.get();
    } else
        problem = unknown("member", name, type.shortName, type.memberNames());
    return result;
}
Inspected Inspected::member(std::string_view name, std::string& problem) const {
    const ClassInfo* type = kind && kind->record ? kind->record(data) : nullptr;
    if (!type) return element(name, problem);
    Inspected result = of(*type, kind->inside ? kind->inside(data) : data, name, problem);
    // A field may lie inside the result of an earlier operation, so that has to be kept alive
    // along with it.
    if (!result.keep) result.keep = keep;
    return result;
}
// Entries come first, so a map's own entry "Count" hides its size. The result is a plain value
// without a kind, and a further step through member() therefore ends up here again.
Inspected Inspected::element(std::string_view key, std::string& problem) const {
    Value all = value();
    Inspected result;
    int64_t index;
    auto isMeant = [&](const Value::Entry& entry) { return bareName(entry.first) == bareName(key); };
    if (auto found = std::ranges::find_if(all.entries(), isMeant); found != all.entries().end())
        result.plain = found->second;
    else if (all.isList() && parseNumber(key, index) && index >= 0 && index < int64_t(all.items().size()))
        result.plain = all.items()[size_t(index)];
    else if (all.isList() && (key == "Count" || key == "count"))
        result.plain = int64_t(all.items().size());
    else if (all.isMap() && (key == "Count" || key == "count"))
        result.plain = int64_t(all.entries().size());
    else
        problem = format("there is no '{}' in {}", key, writeJson(all).substr(0, 80));
    return result;
}
