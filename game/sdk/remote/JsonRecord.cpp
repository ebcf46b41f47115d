/*
 * Fills described records from JSON: the text is parsed into a Value, and each member is then
 * written to the field of the same name.
 */
#include "game/sdk/remote/JsonRecord.h"

#include "engine/base/Format.h"
#include "engine/describe/Kinds.h"
#include "engine/describe/Reader.h"

bool fillFields(const ClassInfo& type, void* record, const Value& members, std::string& problem) {
    if (!members.isMap()) return problem = "it is no JSON object", false;
    PlainReading reading;
    for (auto& [name, member] : members.entries()) {
        const Field* field = type.field(name);
        if (!field) continue;
        // A text for a field that isn't a string is read as a bare word, so "60" becomes the
        // number 60; a string field keeps it as text.
        bool convert = member.isText() && field->kind != &fieldKind<std::string>();
        // The field is found by its offset in memory, so `record` must point to an object of
        // exactly the class that `type` describes. The first problem ends the loop, even if the
        // read itself reports success.
        if (!field->kind->read(static_cast<char*>(record) + field->offset,
                               convert ? Value::word(member.asText()) : member, reading) ||
            !reading.problems.empty()) {
            problem = format("{}: {}", name, reading.problems.empty() ? "unreadable" : reading.problems[0]);
            return false;
        }
    }
    return true;
}

bool readJsonRecord(const ClassInfo& type, void* record, std::string_view json, std::string& problem) {
    Value members;
    return readJson(json, members, &problem) && fillFields(type, record, members, problem);
}
