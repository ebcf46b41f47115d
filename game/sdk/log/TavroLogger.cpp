/*
 * Passes each event, ad revenue or purchase on to all loggers in the list, in the order they were
 * added. AnalyticsLogger and AttributionLogger are two such receivers, and each cuts the call down
 * to what its service takes.
 */
#include "game/sdk/log/TavroLogger.h"

#include "engine/services/Services.h"

void TavroLogger::Log(std::string_view eventName, const LogValues& parameters) {
    // A logger that is gone leaves a null reference, which must be out of the list before the loop
    // calls through it.
    std::erase(loggers, nullptr);
    for (auto& logger : loggers) logger->Log(eventName, parameters);
}
void TavroLogger::LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                               const LogValues& otherParameters) {
    std::erase(loggers, nullptr);
    for (auto& logger : loggers) logger->LogAdRevenue(source, revenue, currencyCode, otherParameters);
}
void TavroLogger::LogIAP(std::string_view productId, double revenue, std::string_view currencyCode,
                         std::string_view receipt, const LogValues& otherParameters) {
    std::erase(loggers, nullptr);
    for (auto& logger : loggers) logger->LogIAP(productId, revenue, currencyCode, receipt, otherParameters);
}

void AnalyticsLogger::Log(std::string_view eventName, const LogValues& parameters) {
    std::vector<AnalyticsParameter> pairs;
    for (size_t i = 0; parameters.size() % 2 == 0 && i < parameters.size(); i += 2) {
        const LogValue& value = parameters[i + 1];
        // The text is set first and stays for bools ("True") and for numbers that don't parse; a
        // whole or fractional number then replaces it.
        AnalyticsParameter& pair = pairs.emplace_back(parameters[i].asText(), value.asText());
        if (int64_t whole = 0; value.isWhole() && parseNumber(value.asText(), whole)) pair.value = whole;
        if (double number = 0; value.isFraction() && parseNumber(value.asText(), number)) pair.value = number;
    }
    services().analytics.log(eventName, pairs);
}

void AttributionLogger::Log(std::string_view eventName, const LogValues&) {
    if (auto token = tokens.find(eventName); token != tokens.end()) services().attribution.log(token->second);
}
void AttributionLogger::LogAdRevenue(std::string_view source, double revenue, std::string_view currencyCode,
                                     const LogValues&) {
    // The service gets an amount without a currency, so other currencies are dropped, not
    // converted.
    if (currencyCode == "USD") services().attribution.logRevenue({.network = std::string(source), .revenue = revenue});
}
void AttributionLogger::LogIAP(std::string_view, double, std::string_view, std::string_view,
                               const LogValues& otherParameters) {
    // A purchase counts as a plain event, without its price, and only if SetToken gave
    // "in_app_purchase" a token.
    Log(IN_APP_PURCHASE, otherParameters);
}
