// What balls meet on their way. While nothing there moves, a question that comes again is answered without a search.
#pragma once
#include "engine/physics/Physics.h"

class KnownCasts {
public:
    CastHit ball(vec3 from, float radius, vec3 way, float length, LayerMask walls, const Ref<SceneObject>& ignored);
    void keepUp(LayerMask walls); // once a frame: they may have moved
    void forget() { answers.clear(); }

private:
    struct Question {
        vec3 from, way;
        float radius, length;
        LayerMask walls;
        Ref<SceneObject> ignored;
        bool operator==(const Question&) const = default;
    };
    struct Answer {
        Question question;
        CastHit wall;
        bool isFree;
    };
    std::vector<Answer> answers; // the latest
    uint64_t changes = 0;        // of the walls
};
