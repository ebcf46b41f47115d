/*
 * Leads the yard through a ring of hours, each with a look and a strength of lamps. Begin sets the
 * goal, and onFrame moves the lamps towards it, hands their light to the booths and the lawn, and
 * begins the next hour when the time is up.
 */
#include "game/hub/yard/YardDay.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Lamp.h"
#include "engine/render/world/SceneLook.h"
#include "game/hub/booths/BoothRow.h"

DESCRIBE(YardHour) { FIELDS(look, lamps) }
DESCRIBE(YardDay) {
    NEEDED(_hours)
    FIELDS(_onLawn, _stay, _passing)
}

void YardDay::onFirstFrame() {
    // Static, so it goes on counting when the yard is loaded again.
    static size_t visits = 0;
    Begin(visits++ % _hours.size(), 0);
    // Begin only sets a pace; on arrival the lamps have to be right at once.
    lamps = _hours[hour].lamps;
}

void YardDay::Begin(size_t next, float seconds) {
    hour = next;
    left = seconds + _stay;
    // From 0.3 to 1 in 14 seconds makes 0.05 a second. The lower bound avoids a division by 0 on
    // arrival.
    pace = std::abs(_hours[hour].lamps - lamps) / std::max(seconds, 0.01f);
    get<SceneLook>()->change(_hours[hour].look, seconds);
}

void YardDay::onFrame() {
    const float dt = gameClock.deltaTime;
    lamps = moveTowards(lamps, _hours[hour].lamps, pace * dt);
    if (const Ref<BoothRow> row = World::running<BoothRow>()) row->SetLamps(lamps);
    for (const Ref<Lamp>& lamp : _onLawn) lamp->setLight(1.6f * lamps);
    if ((left -= dt) > 0) return;
    size_t next = hour;
    // Ends at the present hour at the latest, when all looks are alike.
    do next = (next + 1) % _hours.size(); // the same light twice would be no change
    while (next != hour && _hours[next].look == _hours[hour].look);
    Begin(next, _passing);
}
