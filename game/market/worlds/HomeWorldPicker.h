// In the yard: a popup with a card for each world of a minigame, which closes when one is chosen.
#pragma once
#include "game/hub/selection/MinigameSelection.h"
#include "game/market/worlds/WorldConfig.h"

class HandHint;
class ScrollView;

class HomeWorldPicker : public PopupPart, public IHomeWorldPicker {
    COMPONENT(HomeWorldPicker, PopupPart)
public:
    static void ShowOpened(SceneObject& card); // its world can be played now

protected:
    void onCreate() override; // classes that override it call it first
    void onFirstFrame() override;
    virtual std::vector<Ref<WorldConfig>> Worlds() const = 0;

private:
    void PointAt(SceneObject& card); // newcomers begin there

    Ref<ScrollView> _scrollRect;  // the cards lie in its content
    Ref<Template> _selectionItem; // carries an IHomeWorldCard
    Ref<HandHint> _hint;          // on the card that is pointed at
};

class IHomeWorldCard {
public:
    virtual ~IHomeWorldCard() = default;
    virtual void Init(Ref<WorldConfig> config) = 0; // before its first frame
};
