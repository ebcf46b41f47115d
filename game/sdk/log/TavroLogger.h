// One event to several services at once. Nothing in the game uses it yet: its events go through TavroSdk.
#pragma once
#include <memory>

#include "game/sdk/log/LogValue.h"

class ILogger {
public:
    virtual ~ILogger() = default;
    virtual void Log(std::string_view eventName, const LogValues& parameters) = 0;
    virtual void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                              const LogValues& otherParameters) = 0;
    virtual void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode,
                        std::string_view receipt, const LogValues& otherParameters) = 0;
};

class TavroLogger : public ILogger {
public:
    void AddLogger(std::shared_ptr<ILogger> logger) { loggers.push_back(std::move(logger)); }
    void Log(std::string_view eventName, const LogValues& parameters) override;
    void LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                      const LogValues& otherParameters) override;
    void LogIAP(std::string_view productId, double revenue, std::string_view currencyCode, std::string_view receipt,
                const LogValues& otherParameters) override;

private:
    std::vector<std::shared_ptr<ILogger>> loggers;
};

class AnalyticsLogger : public ILogger {
public:
    void Log(std::string_view eventName, const LogValues& parameters) override; // an odd list counts as none
    void LogAdRevenue(std::string_view, double, std::string_view, const LogValues&) override {}
    void LogIAP(std::string_view, double, std::string_view, std::string_view, const LogValues&) override {}
};
