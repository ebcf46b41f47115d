// What the player wants next: the first good better than the one he uses. A disc behind it fills as his coins grow, and
// once they are enough it hops.
#pragma once
#include "game/market/goods/GoodsWatch.h"

class Good;
class Image;
class Motion;
class Shape;

class WishDisc : public GoodsWatch {
    COMPONENT(WishDisc, GoodsWatch)
    void onFrame() override;
    void Look() override;

    Ref<SceneObject> _whole; // all that is seen of it ...
    Ref<SceneObject> _after; // ... while this isn't
    Ref<Shape> _filling;
    Ref<Image> _picture;
    Ref<Motion> _hop;
    Ref<Good> _next; // none when he has the best
};
