#include "game/hub/booths/BoothRow.h"

#include "engine/base/Clock.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/hub/booths/Booth.h"

DESCRIBE(BoothRow) { FIELDS(_gap, _pause, _left, _right, _seat) }

static Ref<BoothRow> present;
Ref<BoothRow> BoothRow::Present() { return present; }
void BoothRow::onEnable() { present = this; }
void BoothRow::onDisable() {
    if (present.get() == this) present = nullptr;
}

void BoothRow::Show(const std::vector<Ref<Template>>& booths) {
    std::vector<Standing> next;
    for (const Ref<Template>& plan : booths) {
        Ref<Booth> booth = Find(plan);
        if (!booth) booth = ExtensionsSceneObject::Create<Booth>(plan, &object());
        if (booth) next.push_back({plan, booth});
    }
    for (const Standing& before : row)
        if (std::ranges::find(next, before.booth, &Standing::booth) == next.end())
            World::destroy(&before.booth->object());
    row = std::move(next);
    for (size_t i = 0; i < row.size(); i++) {
        const vec3 place = Place(float(i));
        row[i].booth->object().setLocalPosition(place);
        row[i].booth->object().setLocalEuler({0, 180 + 3 * place.x, 0});
    }
    if (_left) _left->setLocalPosition(Place(-1));
    if (_right) _right->setLocalPosition(Place(float(row.size())));
}

Ref<Booth> BoothRow::Find(const Ref<Template>& booth) const {
    const auto found = std::ranges::find(row, booth, &Standing::plan);
    return found == row.end() ? nullptr : found->booth;
}

Ref<Booth> BoothRow::Seat() const { return row.empty() ? nullptr : row[std::min(size_t(_seat), row.size() - 1)].booth; }

float BoothRow::Width() const { return _gap * float(row.size()); }

vec3 BoothRow::Place(float number) const {
    const float x = (number - (float(row.size()) - 1) / 2) * _gap;
    return {x, 0, -0.02f * x * x};
}

void BoothRow::SetLamps(float light) {
    for (const Standing& each : row) each.booth->SetLamp(light);
}

void BoothRow::onFrame() {
    waiting -= gameClock.deltaTime;
    if (waiting > 0 || row.empty()) return;
    waiting = _pause;
    // Every second one, then those between them.
    const size_t odd = (row.size() + 1) / 2;
    row[turn < odd ? turn * 2 : (turn - odd) * 2 + 1].booth->Act();
    turn = (turn + 1) % row.size();
}
