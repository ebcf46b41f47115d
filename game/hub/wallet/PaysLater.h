// Something that pays coins some time after the player has earned them, such as a fall that pays when he stands.
// Whoever leaves before has them all the same, also when his phone ends the game while it rests.
#pragma once
#include "engine/scene/Component.h"

class PaysLater : public Component {
    COMPONENT(PaysLater, Component)
protected:
    virtual double Owed() const { return 0; } // coins
    // For the next start of the game, whatever ends this one; 0 when they are paid.
    void Remember(double coins) const;
    void onPause(bool paused) override; // classes that override it call it, too

private:
    void onDestroy() override;
};
