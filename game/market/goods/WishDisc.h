// What the player wants next: the first good better than the one he uses. A disc behind it fills as his coins grow, and
// once they are enough it hops.
#pragma once
#include "engine/scene/Component.h"

class GoodsList;
class Image;
class Motion;
class Shape;

class WishDisc : public Component {
    COMPONENT(WishDisc, Component)
    void onFrame() override;

    Ref<GoodsList> _goods;
    Ref<SceneObject> _whole; // all that is seen of it ...
    Ref<SceneObject> _after; // ... while this isn't
    Ref<Shape> _filling;
    Ref<Image> _picture;
    Ref<Motion> _hop;
};
