// What a figure does when: states with their movements, and what leads from one to the next.
//
//   // animations/digger
//   AnimationMachine: {
//       parameters: { Speed: 0, IsFlying: false, Cheer: trigger }
//       layers: [{
//           states: {                                            the first one is where it starts
//               Ground: { by: Speed, blend: { idle: 0, walk: 0.5, run: 1 } }
//               Fly: { clip: fly, speed: 1.2 }
//               Climb: { clip: climb, by: Pulls }            one alone is led: the parameter tells its time, in rounds
//               Cheer: { clip: cheer }
//           }
//           transitions: [
//               | from   | to     | when                     | after | seconds |
//               | Ground | Fly    | "IsFlying and Speed>0.1" |       | 0.2     |
//               |        | Cheer  | Cheer                    |       |         |   from any other state
//               | Cheer  | Ground |                          | 2     |         |   when the clip has played twice
//           ]
//       }]
//   }
#pragma once
#include "engine/animation/ObjectClip.h"
#include "engine/scene/Asset.h"

// The name of a parameter, state or clip. Its hash does as well and is quicker, so callers may keep that.
struct AnimationName {
    int hash;

    AnimationName(int hash) : hash(hash) {}
    AnimationName(std::string_view name);
    AnimationName(const std::string& name) : AnimationName(std::string_view(name)) {}
    AnimationName(const char* name) : AnimationName(std::string_view(name)) {}
};

// What callers steer a machine with; content tells the kind by its first value.
struct AnimationParameter {
    enum Type { Number, Switch, Trigger };
    Type type = Number;
    float value = 0;
    int name = 0;
    // A switch that was on since the machine last looked, though it may be off again; a trigger that a layer just used.
    bool raised = false;
};
template<> struct Kind<AnimationParameter> {
    static bool read(AnimationParameter& f, const Value& v, Reading& r);
    static Value write(const AnimationParameter& f);
};

// All must hold: "IsFalling and !IsDigging and VelocityY<-2".
struct AnimationRule {
    struct Condition {
        std::string name;
        char test; // '=' on, '!' off, '<', '>'
        float limit;
        int parameter; // its number in the machine
    };
    std::vector<Condition> conditions;

    bool holds(std::span<const AnimationParameter> parameters) const;
};
template<> struct Kind<AnimationRule> {
    static bool read(AnimationRule& f, const Value& v, Reading& r);
    static Value write(const AnimationRule& f);
};

struct AnimationState {
    RECORD(AnimationState)
    AnimationState() = default;
    AnimationState(AnimationState&&) = default; // never copied
    std::string clip;                           // one movement, or ...
    std::string by;                             // ... several, mixed by this parameter:
    Dictionary<std::string, float> blend;       // the value at which each stands alone
    float speed = 1;

    struct Part {
        float at;
        int clip; // its number in the machine
    };
    int name = 0;
    int parameter = -1;
    std::vector<Part> parts; // by their value; none for a state without movement

    bool isLed() const { return parameter >= 0 && blend.empty(); } // to the time that its parameter tells
};

struct AnimationTransition {
    RECORD(AnimationTransition)
    std::string from; // any state when empty
    std::string to;
    AnimationRule when;
    std::optional<float> after; // how often the clip must have played; once where there is no other condition
    float seconds = 0.15f;

    const AnimationState *source = nullptr, *target = nullptr;
};

struct AnimationLayer {
    RECORD(AnimationLayer)
    AnimationLayer() = default;
    AnimationLayer(AnimationLayer&&) = default; // never copied
    std::vector<std::string> joints;            // those that it moves, over the layers before it; all when empty
    Dictionary<std::string, AnimationState> states;
    std::vector<AnimationTransition> transitions;

    const AnimationState* state(AnimationName name) const; // null when there is none
};

class AnimationMachine : public Asset {
    ASSET(AnimationMachine, Asset)
public:
    const std::vector<AnimationParameter>& parameters() const { return inOrder; }
    const std::vector<AnimationLayer>& layers() const { return _layers; }
    // All that the states name: movements of the model, unless they stand among the own ones.
    const std::vector<std::string>& clipNames() const { return clips; }
    const ObjectClip* ownClip(const std::string& name) const { return _clips.find(name); }
    float scatter() const { return _scatter; }

private:
    void OnInitialize() override;
    void connect(AnimationLayer& layer);
    int parameterNumber(const std::string& name);
    int clipNumber(const std::string& name);
    void complain(std::string_view what, const std::string& name, const std::vector<std::string>& known);

    Dictionary<std::string, AnimationParameter> _parameters;
    std::vector<AnimationLayer> _layers;
    Dictionary<std::string, ObjectClip> _clips; // for plain objects
    float _scatter = 0; // figures begin up to so many rounds ahead of each other, so as not to move in step

    std::vector<AnimationParameter> inOrder;
    std::vector<std::string> clips;
};
