/*
 * Starts the analytics service and brings its values into RemoteConfig::CONFIG(). Init sets off a
 * coroutine that waits for one step after another and at last builds a new record, decodes it,
 * puts it in place and raises eventRemoteConfigLoaded. serviceInitialized is set on the way and
 * decides whether Log sends anything; the getters of single values ask the service without looking
 * at it.
 */
#include "game/sdk/remote/AnalyticsManager.h"

#include "engine/base/Log.h"
#include "engine/describe/Reader.h"
#include "engine/services/Services.h"
#include "game/sdk/remote/JsonRecord.h"
#include "game/sdk/remote/RemoteConfig.h"

namespace {

// Builds the new record aside: one value that doesn't fit, and the old record stays.
void loadRemoteConfig() {
    logInfo("LoadRemoteConfig");
    const Analytics& service = services().analytics;
    Value texts = Value::map();
    // Every value goes in as text; fillFields converts those whose field is of another type and
    // passes over keys without a field.
    for (const std::string& key : service.keys()) texts.set(key, service.value(key));
    RemoteConfig fetched;
    std::string problem;
    if (!fillFields(RemoteConfig::classInfo(), &fetched, texts, problem)) {
        logWarning("the fetched values are left aside: " + problem);
        return;
    }
    // Decoded before it is moved into place, so CONFIG() never has new texts beside parts decoded
    // from old ones.
    fetched.DecodeData();
    RemoteConfig::CONFIG() = std::move(fetched);
    logInfo("LoadRemoteConfig Complete: " + writeJson(writeFields(RemoteConfig::classInfo(), &RemoteConfig::CONFIG())));
    // Comes last, so that listeners find the new values in CONFIG().
    AnalyticsManager::eventRemoteConfigLoaded();
}

Task<> start() {
    Analytics& service = services().analytics;
    AnalyticsManager::serviceInitialized = co_await service.start().wait();
    // On this way out eventRemoteConfigLoaded isn't raised: nothing that must happen may depend on
    // it.
    if (!AnalyticsManager::serviceInitialized) {
        logWarning("the analytics service can't be used: built-in values serve");
        co_return;
    }
    logInfo("the analytics service is available");
    service.log("login");
    logInfo("InitRemoteConfig");
    // Whatever comes of a step, the next one follows: values of an earlier run may serve.
    co_await service.setFetching(10, 1).wait();
    co_await service.setDefaults({}).wait();
    co_await service.fetch().wait();
    loadRemoteConfig();
}

// `def` is a copy that the read writes into: it comes back unchanged when nothing is written. The
// text "25" with a `def` of 7 gives the int 25.
template<class T> T valueOf(std::string_view key, T def) {
    PlainReading reading;
    Kind<T>::read(def, Value::word(services().analytics.value(key)), reading);
    return def;
}

} // namespace

void AnalyticsManager::Init() {
    logInfo("the analytics service starts");
    start().forget();
}

void AnalyticsManager::Log(std::string_view key) {
    // Events from before the service is ready are dropped, not kept for later.
    if (serviceInitialized) services().analytics.log(key, {{"success", int64_t(1)}});
}

std::string AnalyticsManager::GetStringValueConfig(std::string_view key, std::string_view def) {
    std::string value = services().analytics.value(key);
    // An empty text counts as no value, so it can't be used to override a `def` that has text.
    return value.empty() ? std::string(def) : value;
}
int AnalyticsManager::GetIntValueConfig(std::string_view key, int def) { return valueOf(key, def); }
bool AnalyticsManager::GetBoolValueConfig(std::string_view key, bool def) { return valueOf(key, def); }
float AnalyticsManager::GetFloatValueConfig(std::string_view key, float def) { return valueOf(key, def); }
