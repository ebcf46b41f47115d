// The giant thing in a field: it falls and rolls like any body, but never lies on anybody. Whoever digs under it sees
// it pop out of the ground and land beside the hole. When the ground is whole again, it leaps back to where it stood.
// Strokes at its foot loosen it until it falls into the digger's hole.
#pragma once
#include "engine/tween/Tween.h"

class RigidBody;

class GiantThing : public Component {
    COMPONENT(GiantThing, Component)
public:
    float Felt(vec3 blast, float radius) const; // part of its strength

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onStep(float dt) override;
    vec3 Middle() const { return object().toWorld({0, _radius, 0}); }
    bool LiesOnSomebody() const;
    bool FillsHisShaft() const;
    void GoHome();
    void Settle();
    static bool HasHisEye();
    void Loosen(vec3 hole);
    void Thud(vec3 place, float size) const;
    void FallInto(vec3 hole);
    void FallOn(Ref<SceneObject> digger);
    void LetGo();
    void BlowAway(vec3 blast, float radius);
    void StayInField(float dt);
    void Hurry(float dt);

    float _radius = 2; // metres; its middle lies so high above its foot
    LayerMask _spares{0};
    float _blown = 0; // metres a second that a blast right beside it throws it
    float _feels = 0; // metres further off than others it still feels one: it stands on them
    int _strokes = 0; // that fell it, once a visit; 0: none do
    float _foot = 11; // metres round it in which they count
    std::string _cry; // of whoever sees it fall

    Ref<RigidBody> _body;
    vec3 _home{0};
    quat _homeRotation = noRotation;
    bool _groundCameBack = false;
    Bounds _field{vec3(-1e4f), vec3(1e4f)};
    vec3 _entrance{1e4f}; // the field's corner where players come in
    float _inTheWay = 0;  // seconds that it has been lying near there
    bool _hasLeftShaft = false;
    float _popping = 0; // seconds left to come out
    Tween _fall;        // into his hole, onto his head, or home
};
