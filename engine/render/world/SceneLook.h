// The light of a scene; it may change with the height of the eye, on the way through a sea of clouds. Where little of
// the sky is seen, below the ground, it gives way to a second one.
#pragma once
#include "engine/render/world/Look.h"
#include "engine/scene/Component.h"

struct HighLook {
    RECORD(HighLook)
    std::string look;
    float from = 0;  // metres; below it gives way to the one before, which the scene's own is at 0
    float floor = 0; // metres, from which its sea of clouds is measured
};

class SceneLook : public Component {
    COMPONENT(SceneLook, Component)
public:
    // Of the scene that is played; a sunny yard when it names none.
    static const Look& now();
    // Another look, blended in over some seconds.
    void change(const std::string& look, float seconds = 0);
    void setHigh(std::vector<HighLook> high); // in place of those that it had
    // How high the eye will come. A sea of clouds in which it would stay is left out, so that it always sees something.
    void setHighest(float metres) { highest = metres; }
    void setReflections(float part) { reflections = part; } // how much of them is left, 0 to 1

private:
    void onEnable() override;
    void onAfterFrame() override;
    void loadHigh();
    void lookFrom(float height);

    std::string _look = "dig_yard";
    std::string _below = "deep"; // where no daylight reaches the player; none: the same light everywhere
    std::string _deepest;        // what that one turns into on the way to the bottom; none: it stays
    std::vector<HighLook> _high; // from low to high
    Look above, below, deepest, before, shown;
    std::vector<Look> high;
    float highest = INFINITY, reflections = 1;
    float depth = -1; // 0 in daylight, 1 in the dark; below 0 not known yet
    Ref<SceneObject> player;
    vec3 lookedFrom{0};
    float blend = 1, speed = 0; // from `before` to `above`, a second
};
