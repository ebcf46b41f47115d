// Draws the interface: shapes, stickers and letters, all in the order given, in one draw or very few.
#pragma once
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Plane.h"
#include "engine/ui/paint/TextLayout.h"

class Texture;
struct StickerRecipe;
struct StickerPicture;

// How a rounded rectangle is filled. Corners: top left, top right, bottom right, bottom left.
struct ShapeStyle {
    Color top, bottom;
    float gradientEnd = 1; // the part of the height after which `bottom` holds
    vec4 corners{0};
    float rim = 0; // lies inside the edge
    Color rimColor;
    float blur = 0;    // for shadows: how far the edge is washed out ...
    float drop = 0;    // ... and how far above lies its owner, under which nothing is drawn
    bool glow = false; // fades from the middle to the edge instead

    static ShapeStyle flat(const Color& color, float radius = 0) { return {color, color, 1, vec4(radius)}; }
    static ShapeStyle gradient(const Color& top, const Color& bottom, float radius = 0, float end = 1) {
        return {top, bottom, end, vec4(radius)};
    }
};

class Painter {
    struct Quad {
        vec2 x, y, origin, pie{0, 1};
        vec4 area, form{0}, details{0};
        uint32_t top = 0, bottom = 0, rim = 0;
        uint16_t kind = 0, clip = 0, gradientEnd = 255, grey = 0;
    };
    using Quads = std::vector<Quad>;

public:
    // Needs an open screen; without one it measures, but draws nothing.
    Painter(const std::vector<StickerRecipe>& stickers, const std::string& cacheFolder);
    ~Painter();

    // Everything up to end() is drawn over what is there. `toClip` maps canvas units to clip space, `unitPixels` is the
    // size of one unit on the screen.
    void begin(const mat4& toClip, float unitPixels);
    void begin(ivec2 screen); // one unit is one pixel, the origin bottom left
    void end();

    // These hold for what is drawn after them.
    void setPose(const Affine& pose) { this->pose = pose; }
    void setAlpha(float alpha) { this->alpha = alpha; }
    void setGrey(float grey) { this->grey = grey; }
    void setTint(const Color& tint) { this->tint = tint; } // multiplies all colours
    // Only what lies in this box, in units of the pose, until showAll().
    void showOnly(const Box& box) { window = box; }
    // Only a piece of each shape and picture, cut like a pie: where it starts, clockwise from the top, and how far it
    // goes, in full turns.
    void showPiece(float start, float turn) { pie = {start, turn}; }
    void showAll() { window.reset(), pie = {0, 1}; }
    // A rounded box for setClip() until end(): what lies outside isn't drawn. 0 clips nothing.
    int makeClip(const Box& box, vec4 corners);
    void setClip(int clip) { this->clip = clip; }

    void shape(const Box& box, const ShapeStyle& style);
    void sticker(const Box& square, std::string_view name, const Color& tint = {});
    void text(const TextLayout& layout, const TextStyle& style);
    // Any other texture, with colours multiplied by their alpha; `part` is given in 0 to 1, its rows from the top.
    // Costs a draw of its own.
    void picture(const Texture& texture, const Box& box, const Box& part, const Color& tint = {});

    // What one element draws, to be put there again while it stays the same.
    class Drawing {
        friend class Painter;
        Quads quads;
        vec2 origin{0};       // of the pose that it began with
        int atlases = 0;      // their filling that it was made for; 0 when nothing is kept
        float unitPixels = 1; // for which its stickers were chosen
        float texels = 0;     // of its stickers
    };
    void beginDrawing();
    void keep(Drawing& drawing) const;                // what came since then, if all of it still waits for its end()
    bool repeat(const Drawing& drawing, vec2 origin); // false when it has to be drawn anew

    bool hasSticker(const std::string& name) const; // whether it was added
    void addSticker(const std::string& name, StickerPicture picture);

private:
    struct Gpu;
    class FadingLetters;
    Quad& add(int kind, vec2 center, Box area, Box atlas = {});
    uint32_t bytes(const Color& color) const;
    Box fieldOf(const Glyph& glyph); // its place in the atlas, 0 to 1
    void letters(const TextLayout& layout, float grow, float drop, const Color* color);
    void fadingLetters(const TextLayout& layout, float grow, float drop, const Color& outline);
    void emoji(const TextLayout& layout);
    void flush();
    void forgetDrawings();

    std::unique_ptr<Gpu> gpu;
    Quads quads;
    std::vector<vec4> clips; // four of them each; number 0 clips nothing
    int clip = 0;
    int atlases = 0; // another number, unlike any other painter's, whenever letters or stickers may lie elsewhere
    struct {
        size_t quads;
        vec2 origin;
        float texels;
        bool isWhole;
    } begun{}; // how far the painter was when the present drawing began
    const Texture* other = nullptr;
    mat4 toClip{1};
    float unitPixels = 1;
    Affine pose;
    float alpha = 1, grey = 0;
    Color tint;
    std::optional<Box> window;
    vec2 pie{0, 1};
};
