// The player's own figure sits on a roof and looks on. Touched, it cheers; and it leaps into the booth that he chooses.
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
    void DressKeepers(const BoothRow& row);

    std::string firstClothes; // none while he wears them
    Ref<Booth> seatedOn;
    Tween leap;
};
