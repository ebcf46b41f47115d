// Pictures in the interface: icons by name, and textures.
#pragma once
#include "engine/render/gpu/PictureFile.h"
#include "engine/ui/Element.h"
#include "engine/ui/Sprite.h"

class Image : public Graphic {
    COMPONENT(Image, Graphic)
public:
    const Sprite& sprite() const { return _sprite; }
    void setSprite(const Sprite& sprite) { change(_sprite, sprite); }
    // Without its colours, for what is still locked.
    bool grey() const { return _grey; }
    void setGrey(bool grey) { change(_grey, grey); }
    float fillAmount() const { return _amount; }
    void setFillAmount(float amount) { change(_amount, clamp01(amount)); }

    void draw(Painter& painter, const Spot& spot) override; // the largest square that fits, in the middle

private:
    Sprite _sprite;
    bool _grey = false;
    Fill _fill = Fill::Whole;
    float _amount = 1;
};

// A picture file of the content, or any texture, for instance a picture of the world.
class RawImage : public Graphic {
    COMPONENT(RawImage, Graphic)
public:
    void setTexture(std::shared_ptr<const Texture> texture) {
        this->texture = std::move(texture);
        _picture = {};
        redraw();
    }
    // The part that is shown, 0 to 1, from the top left.
    const Box& part() const { return window; }
    void setPart(const Box& part) { change(window, part); }
    void draw(Painter& painter, const Spot& spot) override;

private:
    PictureFile _picture;
    std::shared_ptr<const Texture> texture;
    Box window{{0, 0}, {1, 1}};
};

// Takes touches without being seen.
class TouchArea : public Graphic {
    COMPONENT(TouchArea, Graphic)
    void draw(Painter&, const Spot&) override {}
};
