/*
 * Draws icons by their sprite's name and textures into the spot they are given. An icon made from
 * a model may not be ready yet; a picture file is read at the first draw that needs it.
 */
#include "engine/ui/elements/Image.h"

#include "engine/render/gpu/Texture.h"
#include "engine/ui/ModelIcons.h"
#include "engine/ui/Theme.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(Image) {
    FIELDS(_sprite, _grey, _fill, _amount)
    OPERATIONS(sprite, grey, fillAmount)
}
DESCRIBE(RawImage) { FIELDS(_picture) }
DESCRIBE(TouchArea) {}

// Nothing is pure black: what is tinted so, such as somebody still unknown, is a plum shadow.
static Color softened(Color tint) { return tint.r + tint.g + tint.b > 0 ? tint : Color(0.29f, 0.2f, 0.56f, tint.a); }

void Image::draw(Painter& painter, const Spot& spot) {
    if (!_sprite) return;
    vec2 size = spot.box.size();
    Box square = Box::around(spot.box.center(), vec2(std::min(size.x, size.y)));
    if (const std::string* model = Theme::modelOf(_sprite.name);
        model && !ModelIcons::ready(painter, _sprite.name, *model)) {
        ShapeStyle mist = ShapeStyle::flat(color().withAlpha(color().a * 0.4f)); // something is about to appear
        mist.glow = true;
        painter.shape(square, mist);
        // Asks to be drawn again, so that the icon takes the mist's place once it is ready.
        return redraw();
    }
    // Grey and the shown part stay set in the painter, so both are put back below, or the next
    // element would get them.
    painter.setGrey(_grey ? 1 : 0);
    showPart(painter, _fill, _amount, square);
    painter.sticker(square, _sprite.name, softened(color()));
    if (_fill != Fill::Whole) painter.showAll();
    painter.setGrey(0);
}

void RawImage::draw(Painter& painter, const Spot& spot) {
    const bool isDrawable = texture && *texture;
    // setTexture() clears the address, so a texture given by code is never replaced by the file.
    if (!isDrawable && !_picture.address.empty()) {
        texture = _picture.read();
        // Without an address the next draw doesn't try the broken file again.
        if (!texture) _picture = {}; // said once
    }
    if (texture) painter.picture(*texture, spot.box, window, color());
}
