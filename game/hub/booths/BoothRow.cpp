/*
 * Keeps the booths that stand in the yard, matched by their plan, and lets one of them act every
 * 2.4 seconds. Show replaces the row, and all places follow from its new length.
 */
#include "game/hub/booths/BoothRow.h"

#include "engine/base/Clock.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/hub/booths/Booth.h"

DESCRIBE(BoothRow) { FIELDS(_left, _right) }

constexpr float gap = 2.62f; // metres from middle to middle

std::vector<Ref<Booth>> BoothRow::Show(const std::vector<Ref<Template>>& plans) {
    std::vector<Standing> before = std::exchange(row, {});
    std::vector<Ref<Booth>> booths;
    for (const Ref<Template>& plan : plans) {
        const auto there = std::ranges::find(before, plan, &Standing::plan);
        if (there == before.end())
            booths.push_back(ExtensionsSceneObject::Create<Booth>(plan, &object()));
        else {
            booths.push_back(there->booth);
            // Taken out, so that a plan given twice can't get the same booth twice. What is left
            // in the end is no longer wanted and is destroyed.
            before.erase(there);
        }
        // A booth that couldn't be made stays in the answer as none, which keeps it in step with
        // the plans, but takes no place in the row.
        if (booths.back()) row.push_back({plan, booths.back()});
    }
    for (const Standing& gone : before) World::destroy(&gone.booth->object());
    // Only now, since Place depends on the final length of the row.
    for (size_t i = 0; i < row.size(); i++) {
        const vec3 place = Place(float(i));
        row[i].booth->object().setLocalPosition(place);
        row[i].booth->object().setLocalEuler({0, 180 + 3 * place.x, 0});
    }
    if (_left) _left->setLocalPosition(Place(-1));
    if (_right) _right->setLocalPosition(Place(float(row.size())));
    return booths;
}

Ref<Booth> BoothRow::Seat() const {
    constexpr size_t seat = 3; // its number; the last one in shorter rows
    return row.empty() ? nullptr : row[std::min(seat, row.size() - 1)].booth;
}

float BoothRow::Width() const { return gap * float(row.size()); }

vec3 BoothRow::Place(float number) const {
    // Centres the row on 0: of three booths the first is at (0 - 1) * 2.62 = -2.62, and number 3,
    // just past the last, at 5.24.
    const float x = (number - (float(row.size()) - 1) / 2) * gap;
    return {x, 0, -0.02f * x * x};
}

void BoothRow::SetLamps(float light) {
    for (const Standing& each : row) each.booth->SetLamp(light);
}

void BoothRow::onFrame() {
    constexpr float pause = 2.4f; // seconds from one play to the next
    waiting -= gameClock.deltaTime;
    if (waiting > 0 || row.empty()) return;
    waiting = pause;
    // Every second one, then those between them.
    const size_t turn = turns++ % row.size(), odd = (row.size() + 1) / 2;
    // With five booths odd is 3, and the turns 0 to 4 give the booths 0, 2, 4, 1, 3.
    row[turn < odd ? turn * 2 : (turn - odd) * 2 + 1].booth->Act();
}
