// What flies up when somebody chews: the gum's picture with how many bubbles it gave.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/chewing/BubbleSpawn.h"
#include "game/toolkit/ui/UIScaleFlyAnimators.h"

class Image;

namespace Game::Pelodrin::Chewing {

class ItemIconVisual : public Jorrin::JorrinFramework::UIScaleFlyUpAnimator {
    COMPONENT(ItemIconVisual, UIScaleFlyUpAnimator)
public:
    void InitializeAndAnimate(vec3 position, int count, const Sprite& sprite); // local to what it lies in

private:
    Ref<Image> icon;
    Ref<Text> countText;
};

class BubbleIconSpawner : public Component {
    COMPONENT(BubbleIconSpawner, Component)
public:
    void SpawnBubbleIcon(Events::BubbleSpawnData data);

private:
    vec3 GetRandomSpawnPosition(); // about the middle of the area

    Ref<Template> bubbleIconPrototype;
    Ref<SceneObject> spawnArea;
    bool useRandomPosition = true; // whatever the news say

    float _lastHeight = 100;
};

} // namespace Game::Pelodrin::Chewing
