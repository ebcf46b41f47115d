// Records from JSON that others write: fields are found by name, members without a field are passed over, and fields
// without a member keep their value.
#pragma once
#include "engine/describe/ClassInfo.h"

// False, with the reason, when a value doesn't fit its field; the record may be half filled then. A text counts as what
// it says: "60" fits a number.
bool fillFields(const ClassInfo& type, void* record, const Value& members, std::string& problem);

// From the text of one JSON object.
bool readJsonRecord(const ClassInfo& type, void* record, std::string_view json, std::string& problem);
template<class T> bool readJsonRecord(T& record, std::string_view json, std::string& problem) {
    return readJsonRecord(T::classInfo(), &record, json, problem);
}
