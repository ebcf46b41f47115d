#include "engine/ui/paint/DistanceField.h"

namespace {
constexpr float farAway = 1e9f;

// Along one line: for each place the nearest parabola among those that stand on all places, by their lower envelope.
class Envelope {
public:
    explicit Envelope(int longest) : places(size_t(longest)), borders(size_t(longest) + 1) {}

    // Calls `take(place, nearest)` for each place; the heights are squared distances.
    template<class T> void run(const float* heights, int count, T take) {
        auto crossing = [&](int i, int j) {
            return (heights[i] - heights[j] + float(i * i - j * j)) / float(2 * (i - j));
        };
        int last = 0;
        places[0] = 0;
        borders[0] = -farAway;
        borders[1] = farAway;
        for (int i = 1; i < count; i++) {
            float border = crossing(i, places[size_t(last)]);
            while (last > 0 && border <= borders[size_t(last)]) border = crossing(i, places[size_t(--last)]);
            places[size_t(++last)] = i;
            borders[size_t(last)] = border;
            borders[size_t(last) + 1] = farAway;
        }
        for (int i = 0, k = 0; i < count; i++) {
            while (borders[size_t(k) + 1] < float(i)) k++;
            take(i, places[size_t(k)]);
        }
    }

private:
    std::vector<int> places;
    std::vector<float> borders;
};

} // namespace

// To the nearest pixel that is at least half covered, corrected by how much of it is.
std::vector<float> distancesTo(std::span<const float> coverage, ivec2 size) {
    Envelope envelope(std::max(size.x, size.y));
    std::vector<int> nearestRow(coverage.size());
    std::vector<float> result(coverage.size()), heights(size_t(std::max(size.x, size.y)));
    for (int x = 0; x < size.x; x++) {
        for (int y = 0; y < size.y; y++) heights[size_t(y)] = coverage[size_t(y * size.x + x)] >= 0.5f ? 0 : farAway;
        envelope.run(heights.data(), size.y, [&](int y, int nearest) { nearestRow[size_t(y * size.x + x)] = nearest; });
    }
    for (int y = 0; y < size.y; y++) {
        const int* rows = &nearestRow[size_t(y * size.x)];
        for (int x = 0; x < size.x; x++) {
            float away = float(y - rows[x]);
            heights[size_t(x)] = coverage[size_t(rows[x] * size.x + x)] >= 0.5f ? away * away : farAway;
        }
        envelope.run(heights.data(), size.x, [&](int x, int nearest) {
            float square = heights[size_t(nearest)] + float((x - nearest) * (x - nearest));
            float covered = coverage[size_t(rows[nearest] * size.x + nearest)];
            result[size_t(y * size.x + x)] = std::sqrt(square) + 0.5f - covered;
        });
    }
    return result;
}

namespace {
// Calls `cross(x, direction)` for each line that passes this height.
template<class F> void crossings(std::span<const OutlineLine> outline, float y, F cross) {
    for (const OutlineLine& line : outline)
        if ((line.from.y <= y) != (line.to.y <= y))
            cross(line.from.x + (y - line.from.y) / (line.to.y - line.from.y) * (line.to.x - line.from.x),
                  line.from.y < line.to.y ? 1 : -1);
}

// Some letters are drawn in strokes that overlap; their lines inside the letter are no edges.
std::vector<OutlineLine> edgesOnly(std::span<const OutlineLine> outline) {
    auto filled = [&](vec2 point) {
        int winding = 0;
        crossings(outline, point.y, [&](float x, int direction) { winding += x <= point.x ? direction : 0; });
        return winding != 0;
    };
    std::vector<OutlineLine> edges;
    for (const OutlineLine& line : outline) {
        vec2 along = line.to - line.from, middle = (line.from + line.to) * 0.5f;
        vec2 aside = vec2(-along.y, along.x) * (0.02f / std::max(glm::length(along), 1e-6f));
        if (filled(middle + aside) != filled(middle - aside)) edges.push_back(line);
    }
    return edges;
}

struct Inside {
    std::vector<uint8_t> pixels;
    bool overlaps = false; // some of its strokes
};
// Along the middle of each row of pixels: where more lines went up than down, or the other way round.
Inside insideOf(std::span<const OutlineLine> outline, ivec2 size) {
    Inside inside{std::vector<uint8_t>(size_t(size.x * size.y))};
    std::vector<std::pair<float, int>> passed;
    for (int y = 0; y < size.y; y++) {
        passed.clear();
        crossings(outline, float(y) + 0.5f, [&](float x, int direction) { passed.emplace_back(x, direction); });
        std::ranges::sort(passed);
        int winding = 0;
        size_t next = 0;
        for (int x = 0; x < size.x; x++) {
            for (; next < passed.size() && passed[next].first <= float(x) + 0.5f; next++)
                winding += passed[next].second;
            inside.pixels[size_t(y * size.x + x)] = winding != 0;
            inside.overlaps |= std::abs(winding) > 1;
        }
    }
    return inside;
}
} // namespace

std::vector<float> outlineDistances(std::span<const OutlineLine> outline, ivec2 size, float reach) {
    const Inside inside = insideOf(outline, size);
    std::vector<OutlineLine> edges;
    if (inside.overlaps) outline = edges = edgesOnly(outline);
    std::vector<float> distances(inside.pixels.size(), reach * reach); // squared at first
    for (const OutlineLine& line : outline) {
        // Only the pixels that it can be the nearest line for.
        ivec2 low = glm::max(ivec2(glm::floor(glm::min(line.from, line.to) - reach)), ivec2(0));
        ivec2 high = glm::min(ivec2(glm::ceil(glm::max(line.from, line.to) + reach)), size);
        vec2 along = line.to - line.from;
        float length = std::max(glm::dot(along, along), 1e-12f);
        for (int y = low.y; y < high.y; y++) {
            float* row = &distances[size_t(y * size.x)];
            for (int x = low.x; x < high.x; x++) {
                vec2 to = vec2(x, y) + 0.5f - line.from;
                float part = std::clamp(glm::dot(to, along) / length, 0.0f, 1.0f);
                vec2 off = to - along * part;
                row[x] = std::min(row[x], glm::dot(off, off));
            }
        }
    }
    for (size_t i = 0; i < distances.size(); i++)
        distances[i] = inside.pixels[i] ? -std::sqrt(distances[i]) : std::sqrt(distances[i]);
    return distances;
}
