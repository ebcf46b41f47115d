/*
 * Works out the camera's pose anew after each frame. A resting pose before the middle of the row,
 * with arrival, breath and pull added, is mixed with a close view of one stage. The other methods
 * only set the goals and shares that this mix uses.
 */
#include "game/hub/booths/YardEye.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "game/hub/booths/Booth.h"
#include "game/hub/booths/BoothRow.h"

constexpr float arrival = 1.3f; // seconds

DESCRIBE(YardEye) {
    FIELDS(_room, _distance, _height, _aim)
    d.order(-50); // signs look for their booths later
}

void YardEye::FlyTo(const Ref<Booth>& to, float share) {
    booth = to;
    Fly(share, flight);
}
void YardEye::ComeFrom(const Ref<Booth>& stage) {
    constexpr float near = 0.32f, seconds = 0.9f; // the other buttons are soon in reach
    booth = left = stage;
    // Skips the arrival from afar. With the goal at 0.32 and the flight marked as done, Fly takes
    // 0.32 as its start and draws back to 0.
    time = arrival;
    goal = near;
    flown = 1;
    Fly(0, seconds);
}
void YardEye::Fly(float share, float seconds) {
    // A new flight starts where the eye is now, so turning back halfway, at a share of 0.5, makes
    // no jump.
    from = glm::mix(from, goal, ease(Ease::InOutSine, flown));
    goal = share;
    flown = 0;
    pace = 1 / seconds;
}

void YardEye::Pull(float metres) {
    constexpr float most = 2.2f;
    isPulled = true;
    pulled = glm::clamp(pulled + metres, -most, most);
}

float YardEye::Further() const {
    constexpr float beside = 1.8f; // metres, left and right of the row together
    const Ref<BoothRow> row = World::running<BoothRow>();
    // Five booths are 13.1 wide, and with 1.8 beside them just fill 14.9, so the factor is 1;
    // seven need 20.14 / 14.9, about 1.35.
    return row ? std::max(1.0f, (row->Width() + beside) / _room.x) : 1;
}

float YardEye::Seen() const { return std::max(_room.y, _room.x / get<Camera>()->aspect()); }

float YardEye::Edge() const {
    // Adds the slope of the gaze to that of half the picture. At a distance of 13.5 with 7.7 seen
    // this is about 0.41, so the lowest ray meets the ground 8 metres from the eye, 5.5 before the
    // booths.
    const float far = _distance * Further(), down = (_height - _aim) / far + Seen() / 2 / _distance;
    return far - _height / down;
}

float YardEye::Side(float before) const {
    return Seen() * get<Camera>()->aspect() / 2 / _distance * (_distance * Further() - before);
}

void YardEye::onAfterFrame() {
    const float dt = gameClock.deltaTime;
    time += dt;
    flown = std::min(flown + dt * pace, 1.0f);
    // Decays by time and not by frames: after 0.2 seconds about 37% of the pull is left.
    if (!isPulled) pulled *= std::exp(-5 * dt);

    const Ref<Camera> camera = get<Camera>();
    const float far = _distance * Further();
    camera->setFieldOfView(glm::degrees(2 * std::atan(Seen() / 2 / _distance)));

    const Ref<BoothRow> row = World::running<BoothRow>();
    const vec3 middle = row ? row->object().position() : vec3(0);
    const float coming = 2.6f * (1 - ease(Ease::OutCubic, std::min(time / arrival, 1.0f)));
    const vec3 breath(0.3f * std::sin(time * 2 * pi / 11), 0.1f * std::sin(time * 2 * pi / 8), 0);
    vec3 eye = middle + vec3(pulled, _height, -far - coming) + breath;
    vec3 aim = middle + vec3(pulled * 0.6f, _aim, 0);
    if (const float way = glm::mix(from, goal, ease(Ease::InOutSine, flown)); booth && way > 0) {
        const vec3 stage = booth->Stage();
        eye = glm::mix(eye, stage + booth->object().forward() * 4.6f, way);
        aim = glm::mix(aim, stage, way);
    }
    object().setPose(eye, lookRotation(aim - eye));
}
