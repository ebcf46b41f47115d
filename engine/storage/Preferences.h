// Small values that outlive the game, by key: switches, counters, the client's id.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Clock.h"

class Files;

// Read from its file when created. A value of another kind counts as missing.
class Preferences {
public:
    explicit Preferences(Files& files);

    int getInt(std::string_view key, int missing = 0) const;
    float getFloat(std::string_view key, float missing = 0) const;
    std::string getText(std::string_view key, std::string_view missing = {}) const;
    DateTime getTime(std::string_view key) const; // the very first one when there is none
    void setInt(std::string_view key, int value);
    void setFloat(std::string_view key, float value);
    void setText(std::string_view key, std::string_view value);
    void setTime(std::string_view key, DateTime value); // as a text
    void deleteAll();

    void flush(); // brings changes to the disk
    // What each frame does at its end, so that a kill loses nothing older, with all else that these files wait for.
    void flushAfterFrame();

private:
    using Value = std::variant<int, float, std::string>;

    template<class T> const T* find(std::string_view key) const;
    void set(std::string_view key, Value value);
    bool read(std::string_view text);
    std::string written() const;
    void handOver();

    Files& files;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;
};

// Those of the player, in the data folder.
Preferences& preferences();
