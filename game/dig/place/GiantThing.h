// A giant thing in a field: it falls and rolls like any body, but never lies on anybody. Whoever digs under it sees it
// pop out of the ground and land at home, or beside the hole where home is gone. When the ground is whole again, it
// leaps back to where it stood.
#pragma once
#include "engine/tween/Tween.h"

class RigidBody;

class GiantThing : public Component {
    COMPONENT(GiantThing, Component)
protected:
    void onFirstFrame() override; // classes that override them call them, too
    void onStep(float dt) override;
    vec3 Middle() const { return object().toWorld({0, _radius, 0}); }
    void Thud(vec3 place, float size) const;
    void GoHome() { LeapTo(_home); }
    void PopOut();
    void Hold(); // no narrow place stops it, nor does it give way to the sight of anybody
    void LetGo();

    float _radius = 2; // metres; its middle lies so high above its foot
    Ref<RigidBody> _body;
    quat _homeRotation = noRotation;
    Bounds _field{vec3(-1e4f), vec3(1e4f)};
    bool _popsOut = false;
    Tween _leap; // home, or wherever else it doesn't just fall

private:
    void onCreate() override;
    virtual bool StandsOnGround() const { return true; } // at home; not on others
    virtual bool LeavesShafts() const { return true; }   // once it has come to rest down there
    bool IsHomeWhole() const;                            // nobody has dug there
    bool LiesOnSomebody() const;
    bool FillsItsShaft() const;
    void Rise(float dt);
    vec3 OnLawn() const;
    void LeapTo(vec3 place);
    void Settle(vec3 place);

    LayerMask _spares{0};
    vec3 _home{0};
    bool _groundCameBack = false;
    bool _hasLeftShaft = false;
};
