// Built models on disk, so that no start builds what an earlier one has built.
#pragma once
#include <cstdint>
#include <string>

struct BuiltModel;

namespace ModelCache {
// False when the file is missing, damaged or was written for another key.
bool load(const std::string& path, uint64_t key, BuiltModel& model);
void save(const std::string& path, uint64_t key, const BuiltModel& model);
} // namespace ModelCache
