/*
 * Paints one square of 256 by 256 pixels from hashed noise and packs four patterns into its
 * channels. noise gives the raw numbers, Hills blends them into soft blots, Cells turns them into
 * plates and pebbles, and paint evaluates all of them at each pixel. Both classes wrap their grid
 * coordinates before hashing, which lets the square repeat. The pixels are kept after the first
 * painting.
 */
#include "engine/render/world/passes/GroundTile.h"

#include "engine/base/Helper.h"

namespace {
constexpr int size = 256;

// The products wrap as unsigned numbers, so equal x, y and seed give the same value in each run. A
// float holds the 24 bits exactly; the result runs from 0 to 1.
float noise(int x, int y, uint32_t seed) {
    uint32_t h = uint32_t(x) * 0x8DA6B343u ^ uint32_t(y) * 0xD8163841u ^ seed * 0xCB1AB31Fu;
    h = (h ^ h >> 15) * 0x2C1B3C6Du;
    h = (h ^ h >> 12) * 0x297A2D39u;
    return float((h ^ h >> 15) & 0xFFFFFF) / 0xFFFFFF;
}

// Smooth hills, `across` of them along each side.
class Hills {
public:
    Hills(int across, uint32_t seed) : across(across) {
        // The last corner equals the first: with `across` 4, column 4 hashes as column 0.
        for (int y = 0; y <= across; y++)
            for (int x = 0; x <= across; x++) corners.push_back(noise(x % across, y % across, seed));
    }
    float at(vec2 place) const {
        vec2 p = place * float(across);
        // A place of exactly 1 would otherwise start a cell beyond the last one.
        ivec2 cell = glm::min(ivec2(p), ivec2(across - 1));
        vec2 t = p - vec2(cell);
        t = t * t * (3.0f - 2.0f * t);
        const float* corner = &corners[size_t(cell.y * (across + 1) + cell.x)];
        return glm::mix(glm::mix(corner[0], corner[1], t.x), glm::mix(corner[across + 1], corner[across + 2], t.x),
                        t.y);
    }

private:
    int across;
    std::vector<float> corners;
};

// Cells round points that are scattered over a grid; it goes on beyond its edges.
class Cells {
public:
    Cells(int across, float scatter, uint32_t seed) : across(across) {
        // Two cells of margin repeat the points of the opposite edge, so the 5 by 5 search in at()
        // stays inside the list. With `across` 8, column -1 hashes as column 7.
        for (int y = -2; y < across + 2; y++)
            for (int x = -2; x < across + 2; x++) {
                int cx = (x + across) % across, cy = (y + across) % across;
                vec2 offset{noise(cx, cy, seed), noise(cx, cy, seed + 1)};
                points.push_back({vec2(x, y) + 0.5f + (offset - 0.5f) * scatter, noise(cx, cy, seed + 2)});
            }
    }

    struct Nearest {
        float edge;   // distance to the border with the next cell, in cells
        float middle; // distance to the cell's own point
        float tone;   // each cell's own number
    };
    Nearest at(vec2 place) const {
        vec2 p = place * float(across);
        ivec2 cell = ivec2(glm::floor(p));
        const Point* own = nullptr;
        float nearest = 99;
        for (int i = 0; i < 9; i++) {
            const Point& point = at(cell + ivec2(i % 3 - 1, i / 3 - 1));
            vec2 way = point.place - p;
            if (float square = glm::dot(way, way); square < nearest) nearest = square, own = &point;
        }
        float edge = 99;
        // The nearest point may lie one cell away and its rival another one further, hence two
        // cells each way. The border with a rival is the line midway between both points.
        for (int i = 0; i < 25; i++) {
            const Point& other = at(cell + ivec2(i % 5 - 2, i / 5 - 2));
            vec2 between = other.place - own->place;
            if (&other == own) continue;
            edge = std::min(edge, glm::dot((own->place + other.place) * 0.5f - p, between) / glm::length(between));
        }
        return {edge, std::sqrt(nearest), own->tone};
    }

private:
    struct Point {
        vec2 place;
        float tone;
    };
    const Point& at(ivec2 cell) const { return points[size_t((cell.y + 2) * (across + 4) + cell.x + 2)]; }
    int across;
    std::vector<Point> points;
};

uint8_t byte(float value) { return uint8_t(clamp01(value) * 255 + 0.5f); }

std::vector<uint8_t> paint() {
    std::vector<uint8_t> pixels(size * size * 4);
    const Hills wide(4, 1), middle(9, 2), small(20, 3), bendX(12, 4), bendY(12, 5), fine(64, 30), finest(128, 31);
    const Cells plateCells(8, 0.75f, 10), pebbleCells(13, 0.6f, 20);
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++) {
            vec2 at = (vec2(x, y) + 0.5f) / float(size);
            float blots = wide.at(at) * 0.5f + middle.at(at) * 0.3f + small.at(at) * 0.2f;
            // Cracks wander a little, so that plates don't look cut with a ruler.
            vec2 bent = glm::fract(at + (vec2(bendX.at(at), bendY.at(at)) - 0.5f) * 0.022f);
            Cells::Nearest plate = plateCells.at(bent);
            // Eight plates on 256 pixels take about 32 each, so a crack brightens between 0.8 and
            // 2.7 pixels from the border.
            float plates = glm::smoothstep(0.025f, 0.085f, plate.edge) * (0.5f + 0.5f * plate.tone);
            Cells::Nearest pebble = pebbleCells.at(at);
            // Limits in falling order give 1 inside and 0 outside. The radius runs from 0.14 to
            // 0.34 of a cell with the tone.
            float pebbles = glm::smoothstep(0.03f, -0.03f, pebble.middle - (0.14f + 0.2f * pebble.tone));
            float grain = fine.at(at) * 0.6f + finest.at(at) * 0.4f;
            uint8_t* pixel = &pixels[size_t(y * size + x) * 4];
            // Mixed noise seldom comes near 0 or 1, so 0.2 to 0.8 is stretched to the full range
            // and byte() clips the rest.
            pixel[0] = byte((blots - 0.2f) / 0.6f);
            pixel[1] = byte(plates);
            pixel[2] = byte(pebbles * (0.4f + 0.6f * pebble.tone));
            pixel[3] = byte(grain);
        }
    return pixels;
}

// Painted by whoever comes first; the other one waits.
const std::vector<uint8_t>& pattern() {
    static const std::vector<uint8_t> pixels = paint();
    return pixels;
}
} // namespace

void beginGroundTile() {
    Helper::ask([] { pattern(); });
}

Texture makeGroundTile() {
    return Texture({size, size}, Texture::Rgba8, Texture::Smooth | Texture::Repeat | Texture::Mipmaps,
                   pattern().data());
}
