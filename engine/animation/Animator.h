// Moves the figure on its object or below, and plain objects too, as a machine from content says.
//
//   Animator: {
//       machine: animations/digger
//       events: [                                 what components do while it moves
//           | clip | at   | call              |   `at` is a part of the clip, 0 to 1
//           | walk | 0.25 | Steps.sound(Left) |
//       ]
//   }
//
// Unknown names are ignored. Without a machine, calls do nothing and lengths are 0.
#pragma once
#include "engine/animation/AnimationMachine.h"
#include "engine/render/model/ModelPose.h"
#include "engine/scene/SceneEvent.h"

class ModelRenderer;

struct ClipEvent {
    RECORD(ClipEvent)
    std::string clip;
    float at = 0;
    SceneEvent call;
};

class Animator : public Component {
    COMPONENT(Animator, Component)
public:
    Ref<AnimationMachine> machine() const { return _machine; }
    // Parameters that both machines have keep their values, and layers their weights.
    void setMachine(Ref<AnimationMachine> machine) { _machine = machine; }
    // After another model came: finds its joints and clips by name. Parameters and states stay as they are.
    void rebind();

    // ---- parameters ----
    void setFloat(AnimationName name, float value);
    // Switched on and off again within one frame, it still counts as on once. Arms a trigger as well.
    void setBool(AnimationName name, bool on);
    void setTrigger(AnimationName name) { setBool(name, true); }
    float getFloat(AnimationName name);
    bool getBool(AnimationName name);

    // ---- states; while one gives way to another, the new one is asked ----
    void play(AnimationName state, int layer = 0); // at once, from its start
    // Gives way to that state, unless it is the present one, which goes on. With a machine that has no transitions this
    // is all it takes to play clips.
    void fadeTo(AnimationName state, float seconds = 0.2f, int layer = 0);
    bool isState(AnimationName name, int layer = 0);
    int stateHash(int layer = 0);
    float stateLength(int layer = 0); // seconds
    float stateTime(int layer = 0);   // 1 when its clip has played once, 2 when twice
    bool inTransition(int layer = 0);

    float speed() const { return _speed; }
    void setSpeed(float speed) { _speed = speed; }
    void setLayerWeight(int layer, float weight);

    // ---- clips ----
    struct Clip {
        std::string name;
        float length; // seconds
    };
    std::vector<Clip> clips(); // all that the states use
    float clipLength(std::string_view name);

private:
    struct Running {
        const AnimationState* state;
        float seconds = 0; // how long it takes to come in
        float faded = 0;   // of these
        double time = 0;   // in rounds of its clip
        float weight = 0;  // in this frame
        double before = 0; // its time in the last one
    };
    struct Layer {
        std::vector<Running> running; // the newest last; it covers those before it more and more
        float weight = 1;
        uint64_t joints = ~0ull;
    };
    // Where a clip of the machine comes from: tables of keys for fields, or else the model.
    struct BoundClip {
        const ObjectClip* own = nullptr;
        std::vector<std::pair<size_t, const FieldKeys*>> tracks; // by number of the moved field
        int inModel = -1;
        float seconds = 0;
        bool loops = false;
    };
    friend struct AnimatorStage;

    void onEnable() override;
    void onDisable() override;
    bool ready(); // begins with a new machine; false without one
    void bind();  // finds what the clips move, when that may have changed
    AnimationParameter* parameter(AnimationName name);
    Running* newest(int layer); // null when there is no such layer, or nothing in it
    void update();
    void changeState(Layer& layer, const AnimationLayer& plan);
    void advance(Layer& layer, float dt);
    void mixIn(Layer& layer);
    void collectEvents(const Layer& layer);
    // Calls use(clip, share) for the movements of a state, as its parameter mixes them.
    template<class F> void eachPart(const AnimationState& state, F&& use) const;
    float lengthOf(const AnimationState& state) const;

    Ref<AnimationMachine> _machine;
    float _speed = 1;
    bool _unscaled = false; // goes on while game time stands still
    std::vector<ClipEvent> _events;

    Ref<AnimationMachine> present; // the one that the rest belongs to
    std::vector<AnimationParameter> parameters;
    std::vector<Layer> layers;
    bool isBound = false;
    Ref<ModelRenderer> figure;
    std::string model; // which the figure was when it was bound
    std::vector<BoundClip> boundClips;
    std::vector<MovedField> fields;
    std::vector<ModelPose::Playing> playing;
};
