// What newcomers are led through below a tower: the first climb, wings, an egg, and the way to the next tower. Whoever
// does something else first goes on from there.
#pragma once
#include "game/tower/lessons/TutorialBase.h"

class CurrencyBar;

// Begins them as soon as somebody is there to be led.
class Tutorial_Singleton : public Component {
    COMPONENT(Tutorial_Singleton, Component)
    void onFrame() override;

    Ref<SceneObject> _root; // each tutorial has an object of its own in it
};

// Arrows to the ladder, until the player climbs it.
class Tutorial_Climb : public TutorialBase {
    COMPONENT(Tutorial_Climb, TutorialBase)
public:
    Tutorial_Type Type() const override { return Tutorial_Type::Climb; }
    void PointToLadder();

private:
    void Begin() override;
    void onFirstFrame() override;
};

// 1: climb so high that the jump pays for wings; 2: to their shop; 3: buy them, which the shop shows.
class Tutorial_Wings : public TutorialBase {
    COMPONENT(Tutorial_Wings, TutorialBase)
public:
    Tutorial_Type Type() const override { return Tutorial_Type::Wing; }
    bool IsAvailableToPhase2() const;
    void PointToShop();
    void OnReached();

private:
    void Begin() override;
    void onFirstFrame() override;
    void onFrame() override; // H begins it anew, for developers
    void HandleNextTutorial() override { EndIfWorn(); }
    void OnHeightChanged(float height);
    void OnJumpedOff(float height, double coins);
    void EndIfWorn();

    float _height = 0;      // displayed metres from which he has jumped ...
    double _coinReward = 0; // ... and for how much
};

// 1: to the ladder; 2: climb so high that the jump pays for an egg; 3: to the egg. The hatching and the bag show the
// rest.
class Tutorial_Egg : public TutorialBase {
    COMPONENT(Tutorial_Egg, TutorialBase)
public:
    Tutorial_Type Type() const override { return Tutorial_Type::Egg; }
    bool IsAvailableToPhase3() const;
    void Phase3();
    void PointToLadder();
    void PointToEgg();
    void CheckPhase5(); // now and then: to the bag

private:
    void Begin() override;
    void onFirstFrame() override { GoOn(); }
    void HandleNextTutorial() override { GoOn(); }
    void GoOn();    // from where the player has come to
    void SkipEgg(); // for who has hatched one already
    void OnHeightChanged(float height);
    void OnJumpedOff(float height, double coins);
    void OnPopupOpened();

    float _height = 0; // of his last jump, as above
    double _coinReward = 0;
    bool _animatedJumpOff = false; // in this climb
};

// With ten cups, arrows to the pad that leads to other towers, or worlds to dig in: once.
class Tutorial_10Cup : public TutorialBase {
    COMPONENT(Tutorial_10Cup, TutorialBase)
public:
    Tutorial_Type Type() const override { return Tutorial_Type::First10Cup; }
    void PointToTeleport();
    Ref<SceneObject> GetTutorialTarget() const;
    Ref<SceneObject> GetCurrentPlayer() const;

private:
    void Begin() override;
    void OnCupsChanged(double cups);
    void onFrame() override;
    void End();
};

// The first cup of all, wherever it is won: some words say what cups are good for.
class Tutorial_FirstCup : public TutorialBase {
    COMPONENT(Tutorial_FirstCup, TutorialBase)
public:
    static void CreateInstance(); // for as long as the game runs
    Tutorial_Type Type() const override { return Tutorial_Type::FirstCup; }
    Task<> ShowFirstCupTutorial();
    Ref<CurrencyBar> FindCupCurrencyBar() const;
    void OnTutorialCompleted();

private:
    void Begin() override;

    double _cups = 0; // before they changed
};
