/*
 * Turns typed values into the query text of a log request; writeQuery checks the whole list and
 * gives nothing at all rather than a part of it.
 */
#include "game/sdk/log/LogValue.h"

#include "engine/base/Dictionary.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

std::string LogValue::written() const {
    std::string result;
    if (type) result = {'_', type};
    result += escapeForUrl(text);
    // Elements are escaped one by one, so the ';' between them stays bare.
    for (size_t i = 0; i < elements.size(); i++) result += (i ? ";" : "") + escapeForUrl(elements[i]);
    return result;
}

std::optional<std::string> writeQuery(const LogValues& keyValues) {
    if (keyValues.size() % 2) {
        logError("a log event takes names and values in turn");
        return {};
    }
    Dictionary<std::string, std::string> pairs;
    for (size_t i = 0; i < keyValues.size(); i += 2) {
        if (keyValues[i].isNull() || keyValues[i + 1].isNull()) {
            logError(format("a log event has no value for '{}'", keyValues[i].asText()));
            return {};
        }
        // Names go without a type letter: only values pass through written().
        pairs[escapeForUrl(keyValues[i].asText())] = keyValues[i + 1].written();
    }
    std::string query;
    for (auto& [key, value] : pairs) query += (query.empty() ? "" : "&") + key + "=" + value;
    return query;
}
