#include "engine/camera/KnownCasts.h"

CastHit KnownCasts::ball(vec3 from, float radius, vec3 way, float length, LayerMask walls,
                         const Ref<SceneObject>& ignored) {
    const Question question{from, way, radius, length, walls, ignored};
    for (const Answer& known : answers)
        if (known.question == question && (known.isFree || known.wall)) return known.wall; // it may have gone just now
    const CastHit wall = Physics::castSphere(from, radius, way, length, walls, ignored);
    constexpr size_t most = 128; // an eye's headings take some frames, with a few others in each
    if (answers.size() == most) answers.erase(answers.begin());
    answers.push_back({question, wall, !wall});
    return wall;
}

void KnownCasts::keepUp(LayerMask walls) {
    const uint64_t before = std::exchange(changes, Physics::changes(walls));
    if (changes != before) forget();
}
