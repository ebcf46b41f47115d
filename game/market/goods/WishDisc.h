// What the player wants next: the first good better than the one he uses. A disc behind it fills as his coins grow, and
// once they are enough it hops.
#pragma once
#include "engine/ui/Sprite.h"
#include "game/market/goods/GoodsWatch.h"

class Image;
class Motion;
class Shape;

class WishDisc : public GoodsWatch {
    COMPONENT(WishDisc, GoodsWatch)
protected:
    struct Wish {
        Sprite picture;
        double cost = 0; // coins
    };
    static std::optional<Wish> NextOf(const GoodsList& goods);           // none when he has the best
    virtual std::optional<Wish> Next() const { return NextOf(*_goods); } // the same
    virtual double Coins() const;                                        // that he has, or will soon have
    void Look() override;
    const std::optional<Wish>& Shown() const { return _next; }

private:
    void onFrame() override;

    Ref<SceneObject> _whole; // all that is seen of it ...
    Ref<SceneObject> _after; // ... while this isn't
    Ref<Shape> _filling;
    Ref<Image> _picture;
    Ref<Motion> _hop;
    std::optional<Wish> _next;
};
