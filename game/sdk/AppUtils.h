// The wall clock and the version number, as the outside services count them.
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace AppUtils {
int64_t CurrentTimeMiliseconds(); // since 1970, UTC
int64_t CurrentTimeSeconds();

// 12 for version 1.12. Found once, then always the same; 1 when the version can't be read.
int GetAppVersion();
// The number behind a version text; none, after a logged error, for one of another form.
std::optional<int> VersionNumber(std::string_view version);
} // namespace AppUtils
