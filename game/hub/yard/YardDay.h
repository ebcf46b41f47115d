// The hours of the yard. Each return comes later in the day, and who stays sees it pass; the first visit after a start
// is by day.
#pragma once
#include "engine/scene/Component.h"

struct YardHour {
    RECORD(YardHour)
    std::string look;
    float lamps = 0; // the light of those in the booths, and of what falls out of them
};

class Lamp;

class YardDay : public Component {
    COMPONENT(YardDay, Component)
    void onFirstFrame() override;
    void onFrame() override;

    void Begin(size_t hour, float seconds);

    std::vector<YardHour> _hours; // one for each return, round and round
    std::vector<Ref<Lamp>> _onLawn;
    float _stay = 60, _passing = 14; // seconds of an hour, and from one to the next
    float left = 0;
    size_t hour = 0;
    float lamps = 0, pace = 0; // their present light, and how much it changes in a second
};
