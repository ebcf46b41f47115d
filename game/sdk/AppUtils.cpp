/*
 * Reads the wall clock and turns a version text into one number, into which the test group is
 * mixed when there is one.
 */
#include "game/sdk/AppUtils.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Application.h"
#include "game/sdk/TavroSdk.h"

int64_t AppUtils::CurrentTimeMiliseconds() { return unixMilliseconds(); }
int64_t AppUtils::CurrentTimeSeconds() { return CurrentTimeMiliseconds() / 1000; }

int AppUtils::GetAppVersion() {
    static std::optional<int> appVersion;
    // Only a success is kept; after a failure each call parses and logs again.
    if (!appVersion) appVersion = VersionNumber(Application::version);
    return appVersion.value_or(1);
}

std::optional<int> AppUtils::VersionNumber(std::string_view version) {
    std::vector<std::string_view> parts = split(version, '.');
    int64_t first = 0, number = 0;
    // Two parts pass whatever the first is: 2.5 gives 5. Any other count needs a leading 1: 1.2.3
    // gives 2, and 2.5.1 is refused.
    if (parts.size() != 2 && !(parseNumber(parts[0], first) && first == 1)) {
        logError("Version Code format invalid. You murst use format: 1.1, 1.2, 1.3, ...");
        return {};
    }
    if (parts.size() < 2 || !parseNumber(parts[1], number)) {
        logError(format("the version '{}' has no number after its first point", version));
        return {};
    }
    // Version 1.12 gives 12 without a group and 12007 in group 7.
    return int(TavroSdk::abTestId >= 0 ? 1000 * number + TavroSdk::abTestId : number);
}
