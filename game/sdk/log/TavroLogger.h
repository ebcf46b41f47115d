// One event to several services at once. Nothing in the game uses it yet: its events go through TavroSdk.
// Given, and not called by the game yet
#pragma once
#include <map>

#include "engine/base/Ref.h"
#include "game/sdk/log/LogValue.h"

class ILogger {
public:
    static constexpr std::string_view IN_APP_PURCHASE = "in_app_purchase";

    virtual ~ILogger() = default;
    virtual void Log(std::string_view eventName, const LogValues& parameters) = 0;
    virtual void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                              const LogValues& otherParameters) = 0;
    virtual void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode,
                        std::string_view receipt, const LogValues& otherParameters) = 0;
};

class TavroLogger : public ILogger {
public:
    void AddLogger(Ref<ILogger> logger) { loggers.push_back(logger); } // told for as long as it lives
    void Log(std::string_view eventName, const LogValues& parameters) override;
    void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                      const LogValues& otherParameters) override;
    void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode, std::string_view receipt,
                const LogValues& otherParameters) override;

private:
    std::vector<Ref<ILogger>> loggers;
};

class AnalyticsLogger : public Object, public ILogger {
public:
    void Log(std::string_view eventName, const LogValues& parameters) override; // an odd list counts as none
    void LogAdRevenue(std::string_view, double, std::string_view, const LogValues&) override {}
    void LogIAP(std::string_view, double, std::string_view, std::string_view, const LogValues&) override {}
};

// Whoever counts which ads brought players knows events by tokens of its own, and hears of no others.
class AttributionLogger : public Object, public ILogger {
public:
    void SetToken(std::string eventName, std::string token) { tokens[std::move(eventName)] = std::move(token); }
    void Log(std::string_view eventName, const LogValues& parameters) override;
    void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                      const LogValues& otherParameters) override; // in dollars alone
    void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode, std::string_view receipt,
                const LogValues& otherParameters) override;

private:
    std::map<std::string, std::string, std::less<>> tokens; // by event
};
