/*
 * Writes events to the log and serves remote values from two lists, the fetched ones before the
 * defaults. A fetch reads the JSON file after a delay and replaces the whole fetched list. Results
 * come as completions through Answers, so a caller has to wait for them.
 */
#include "engine/services/Analytics.h"

#include <fstream>
#include <iterator>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/describe/Reader.h"
#include "engine/services/Ads.h"
#include "engine/services/Answers.h"

namespace {

std::string textOf(const std::variant<int64_t, double, std::string>& value) {
    return std::visit([](auto& v) { return format("{}", v); }, value);
}

Analytics::RemoteValues readValues(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    // The reason is preset for JSON that can be read but isn't an object.
    std::string text(std::istreambuf_iterator<char>(file), {}), reason = "it holds no object";
    Value values;
    if (!file || !readJson(text, values, &reason) || !values.isMap()) {
        logError(format("can't read remote values from {}: {}", path, file ? reason : "no such file"));
        return {};
    }
    Analytics::RemoteValues result;
    // Texts are handed out without quotes, so the text "true" and the JSON value true look the
    // same to the game.
    for (auto& [key, value] : values.entries())
        result.emplace_back(key, value.isText() ? value.asText() : writeJson(value));
    return result;
}

// Of several entries with the same key the first counts. The pointer is good only until the list
// changes.
const std::string* find(const Analytics::RemoteValues& values, std::string_view key) {
    for (auto& [name, text] : values)
        if (name == key) return &text;
    return nullptr;
}

} // namespace

Completion<bool> Analytics::answer(double seconds, bool success) {
    Completion<bool> result;
    answers.after(seconds, [=] { result.complete(success); });
    return result;
}

Completion<bool> Analytics::start() {
    logInfo("analytics: start");
    return answer(0.1, available);
}

void Analytics::log(std::string_view event, const std::vector<AnalyticsParameter>& parameters) {
    std::string line = format("analytics: {}", event);
    for (auto& [name, value] : parameters) line += format(" {}={}", name, textOf(value));
    logInfo(line);
}

Completion<bool> Analytics::setDefaults(RemoteValues values) {
    logInfo(format("analytics: {} default values", values.size()));
    defaults = std::move(values);
    return answer(0, true);
}

Completion<bool> Analytics::setFetching(double longest, double pause) {
    timeOut = longest, interval = pause;
    return answer(0, true);
}

Completion<bool> Analytics::fetch() {
    logInfo("analytics: fetch remote values");
    // Values that are still new count as a success without reading the file. With an interval of
    // 60 and the last fetch at 100, a call at 130 ends here and one at 160 reads again. The first
    // fetch always passes, as fetchedAt starts at minus infinity.
    if (gameClock.unscaledTime < fetchedAt + interval) return answer(0, true);
    Completion<bool> result;
    // Whichever comes first decides: with 0.2 seconds to fetch and a limit of 0.1, the answer is
    // false after 0.1. Both are judged at the call, so later changes don't touch a fetch under
    // way.
    answers.after(std::min(fetchSeconds, timeOut), [this, result, comes = available && fetchSeconds <= timeOut] {
        if (comes) {
            // A failed fetch leaves the earlier values and their time as they were. A file that
            // can't be read gives an empty list, and the fetch still succeeds.
            fetched = valuesFile.empty() ? RemoteValues() : readValues(valuesFile);
            fetchedAt = gameClock.unscaledTime;
        }
        result.complete(comes);
    });
    return result;
}

std::vector<std::string> Analytics::keys() const {
    std::vector<std::string> result;
    for (auto& [key, text] : fetched) result.push_back(key);
    // Defaults that a fetched value covers are left out, so a key in both lists is named once.
    for (auto& [key, text] : defaults)
        if (!find(fetched, key)) result.push_back(key);
    return result;
}

std::string Analytics::value(std::string_view key) const {
    // A fetched value wins over the default even when it is empty.
    const std::string* text = find(fetched, key);
    if (!text) text = find(defaults, key);
    return text ? *text : "";
}

void Attribution::start(std::string_view token) { logInfo("attribution: start"); }
void Attribution::log(std::string_view token) { logInfo(format("attribution: event {}", token)); }
void Attribution::logRevenue(const AdRevenue& r) {
    logInfo(format("attribution: {} USD from {} '{}' {}", r.revenue, r.network, r.unit, r.placement));
}
