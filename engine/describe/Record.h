// Save records as bytes: compact, and safe to read whatever the file holds.
#pragma once
#include "engine/describe/ClassInfo.h"

std::string encodeRecord(const Value& value);
// False for anything that encodeRecord() didn't write, or that changed since.
bool decodeRecord(std::string_view bytes, Value& out);

// A described object as bytes and back. Fields that the bytes don't name stay as they are; unknown ones are ignored. A
// value that can't be read any more is passed over alone: a field stays as it is, a list or a map does without it. What
// names none of the fields is somebody else's record, and refused.
template<class T> std::string saveRecord(const T& record) { return encodeRecord(writeFields(T::classInfo(), &record)); }
bool loadRecord(const ClassInfo& type, void* record, std::string_view bytes);
template<class T> bool loadRecord(T& record, std::string_view bytes) {
    return loadRecord(T::classInfo(), &record, bytes);
}
