// The player's own figure sits on a roof and looks on. Touched, it cheers; it leaps into the booth that he chooses,
// and out of it when he comes home.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class Booth;
class BoothRow;

class YardHero : public Component {
    COMPONENT(YardHero, Component)
public:
    void Cheer();

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void LeapInto(const Booth& booth);
    void LeapOut(const Ref<Booth>& booth, vec3 to);
    TweenStep Leap(vec3 from, vec3 to, float seconds);
    void DressKeepers(const BoothRow& row);

    std::string firstClothes; // none while he wears them
    Ref<Booth> seatedOn;
    Tween leap;
};
