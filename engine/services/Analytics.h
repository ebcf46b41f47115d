// What the game tells about its use, and the values that its makers set from afar. On desktops the events go to the log
// and the values come from a file.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/task/Task.h"

class Answers;
struct AdRevenue;

struct AnalyticsParameter {
    std::string name;
    std::variant<int64_t, double, std::string> value;
};

class Analytics {
public:
    explicit Analytics(Answers& answers) : answers(answers) {}

    Completion<bool> start(); // whether the service can be used
    void log(std::string_view event, const std::vector<AnalyticsParameter>& parameters = {});

    using RemoteValues = std::vector<std::pair<std::string, std::string>>;
    Completion<bool> setDefaults(RemoteValues values);
    // Seconds: until a fetch is given up, and those after one in which its values are still new.
    Completion<bool> setFetching(double timeOut, double interval);
    Completion<bool> fetch(); // gets the values and makes them count
    std::vector<std::string> keys() const;
    std::string value(std::string_view key) const; // empty when there is none

    // How the stand-in behaves.
    bool available = true;
    std::string valuesFile; // a JSON object; what isn't a text in it is handed out as JSON; no file, no keys
    double fetchSeconds = 0.2;

private:
    Completion<bool> answer(double seconds, bool success);

    Answers& answers;
    RemoteValues defaults, fetched;
    double timeOut = 60, interval = 0, fetchedAt = -INFINITY;
};

// Tells the advertisers which ads brought players.
class Attribution {
public:
    void start(std::string_view token);
    void log(std::string_view token); // an event, by the name that the service gave it
    void logRevenue(const AdRevenue& revenue);
};
