#include "engine/describe/Describe.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/describe/Reader.h"
#include "engine/describe/SaveReading.h"

namespace {
std::vector<const ClassInfo& (*)()>& waiting() {
    static auto& list = *new std::vector<const ClassInfo& (*)()>;
    return list;
}

struct Registry {
    std::vector<const ClassInfo*> classes;
    std::map<std::string_view, std::vector<const ClassInfo*>> byShortName;
};
const Registry& registry() {
    static Registry& r = *new Registry;
    auto& reported = waiting(); // classes are described when somebody first asks, not while the program starts
    while (!reported.empty()) {
        const ClassInfo& info = reported.back()();
        reported.pop_back();
        r.classes.push_back(&info);
        r.byShortName[info.shortName].push_back(&info);
    }
    return r;
}

std::vector<const ClassInfo*> answering(std::string_view name, const ClassInfo* base) {
    auto& names = registry().byShortName;
    auto found = names.find(name.substr(name.rfind('.') + 1));
    if (found == names.end()) return {};
    std::vector<const ClassInfo*> classes = found->second;
    std::erase_if(classes, [&](const ClassInfo* info) {
        bool same = info->name == name || info->name.ends_with("." + std::string(name));
        return !same || (base && !info->isA(*base));
    });
    std::ranges::sort(classes, {}, &ClassInfo::name);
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

Registration::Registration(const ClassInfo& (*info)()) { waiting().push_back(info); }

void defineNamespaces(const std::string& folder, std::vector<std::string> namespaces) {
    folderNamespaces()[folder] = std::move(namespaces);
}

const ClassInfo* ClassInfo::find(std::string_view name, const Place& at, const ClassInfo* base) {
    std::vector<const ClassInfo*> classes = answering(name, base);
    if (classes.size() <= 1) return classes.empty() ? nullptr : classes[0];
    for (const std::string& space : namespacesAt(at)) {
        auto outside = [&](const ClassInfo* info) { return !info->name.starts_with(space + "."); };
        if (std::ranges::count_if(classes, outside) == std::ssize(classes)) continue;
        std::erase_if(classes, outside);
        return classes.size() == 1 ? classes[0] : nullptr;
    }
    auto exact = std::ranges::find(classes, name, &ClassInfo::name);
    return exact == classes.end() ? nullptr : *exact;
}

std::string ClassInfo::hint(std::string_view name, const ClassInfo* base) {
    if (auto classes = answering(name, base); !classes.empty()) {
        std::string all;
        for (const ClassInfo* info : classes) all += (all.empty() ? "; there are " : " and ") + info->name;
        return all;
    }
    std::vector<std::string> known;
    for (const ClassInfo* info : all())
        if (!base || info->isA(*base)) known.emplace_back(info->shortName);
    return didYouMean(name, known);
}
std::span<const ClassInfo* const> ClassInfo::all() { return registry().classes; }

const Field* ClassInfo::field(std::string_view name) const {
    for (size_t i = fields.size(); i-- > 0;) // a class's own field hides its base's
        if (fields[i].name == name) return &fields[i];
    return nullptr;
}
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
std::vector<std::string> ClassInfo::memberNames() const {
    std::vector<std::string> names;
    for (auto& f : fields) names.push_back(f.name);
    for (auto& o : operations) names.push_back(o.name);
    return names;
}

void beginClass(ClassInfo& info, std::string_view typeName, const ClassInfo* base, ptrdiff_t shift, unsigned hooks) {
    std::string_view hidden = "(anonymous namespace)::";
    if (size_t at = typeName.find(hidden); at != typeName.npos) typeName.remove_prefix(at + hidden.size());
    for (size_t i = 0; i < typeName.size(); i++) {
        if (typeName[i] == ':')
            info.name += '.', i++;
        else
            info.name += typeName[i];
    }
    info.shortName = std::string_view(info.name).substr(info.name.rfind('.') + 1);
    static size_t count = 0;
    info.number = count++;
    info.base = base;
    info.hooks = hooks;
    if (!base) return;
    info.hooks |= base->hooks;
    info.order = base->order;
    info.fields = base->fields;
    for (Field& field : info.fields) field.offset += shift;
    if (!shift) info.operations = base->operations; // they would be called on the wrong address otherwise
}
void addField(ClassInfo& info, std::string_view name, ptrdiff_t offset, const FieldKind& kind, bool needed) {
    info.fields.push_back({std::string(name), offset, &kind, needed});
}
void addOperation(ClassInfo& info, Operation operation) { info.operations.push_back(std::move(operation)); }

static char* at(void* self, const Field& field) { return static_cast<char*>(self) + field.offset; }
static const char* at(const void* self, const Field& field) { return static_cast<const char*>(self) + field.offset; }

static bool isFilled(const Value& value) {
    if (value.isList()) return !value.items().empty();
    if (value.isMap()) return !value.entries().empty();
    return !value.isNone() && !(value.isText() && value.asText().empty());
}
static bool hasNeeded(const ClassInfo& type, const void* self, const Value& values, Reading& reading) {
    bool all = true;
    for (const Field& field : type.fields) {
        if (!field.needed || isFilled(field.kind->write(at(self, field)))) continue;
        all = false;
        const Value* written = values.find(field.name);
        if (!written)
            reading.complain(values, format("'{}' is missing", field.name));
        else if (!isFilled(*written)) // otherwise its mistake has been named
            reading.complain(*written, format("'{}' is empty", field.name));
    }
    return all;
}

bool readFields(const ClassInfo& type, void* self, const Value& values, Reading& reading) {
    bool good = true;
    for (auto& [name, value] : values.entries()) {
        if (const Field* field = type.field(name)) {
            good &= field->kind->read(at(self, *field), value, reading);
            continue;
        }
        if (dynamic_cast<SaveReading*>(&reading)) continue;
        std::vector<std::string> known;
        for (auto& f : type.fields) known.push_back(f.name);
        reading.complain(value, unknown("field", name, type.shortName, known));
    }
    return (!reading.needsAll() || hasNeeded(type, self, values, reading)) && good;
}

Value writeFields(const ClassInfo& type, const void* self) {
    Value map = Value::map();
    for (const Field& field : type.fields)
        if (Value v = field.kind->write(at(self, field)); !v.isNone())
            map.entries().emplace_back(field.name, std::move(v));
    return map;
}

void copyFields(const ClassInfo& type, void* to, const void* from) {
    for (const Field& field : type.fields) field.kind->copy(at(to, field), at(from, field));
}
void followFields(const ClassInfo& type, void* self) {
    for (const Field& field : type.fields)
        if (field.kind->follow) field.kind->follow(at(self, field));
}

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
bool EnumInfo::parse(std::string_view text, int64_t& out) const {
    for (auto& [label, number] : members)
        if (sameIgnoringCase(label, text)) return out = number, true;
    return parseNumber(text, out);
}

Inspected Inspected::of(const ClassInfo& type, const void* self, std::string_view name, std::string& problem) {
    Inspected result;
    if (const Field* field = type.field(name)) {
        result.kind = field->kind;
        result.data = at(self, *field);
    } else if (const Operation* op = type.operation(name); op && op->ask) {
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
    if (!result.keep) result.keep = keep;
    return result;
}
Inspected Inspected::element(std::string_view key, std::string& problem) const {
    Value all = value();
    Inspected result;
    int64_t index;
    if (all.isMap() && all.find(key))
        result.plain = all[key];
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
