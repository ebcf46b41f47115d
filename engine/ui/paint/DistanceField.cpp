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

std::vector<float> outlineDistances(std::span<const OutlineLine> outline, ivec2 size, float reach) {
    std::vector<float> squares(size_t(size.x * size.y), reach * reach);
    for (const OutlineLine& line : outline) {
        // Only the pixels that it can be the nearest line for.
        ivec2 low = glm::max(ivec2(glm::floor(glm::min(line.from, line.to) - reach)), ivec2(0));
        ivec2 high = glm::min(ivec2(glm::ceil(glm::max(line.from, line.to) + reach)), size);
        vec2 along = line.to - line.from;
        float length = std::max(glm::dot(along, along), 1e-12f);
        for (int y = low.y; y < high.y; y++) {
            float* row = &squares[size_t(y * size.x)];
            for (int x = low.x; x < high.x; x++) {
                vec2 to = vec2(x, y) + 0.5f - line.from;
                float part = std::clamp(glm::dot(to, along) / length, 0.0f, 1.0f);
                vec2 off = to - along * part;
                row[x] = std::min(row[x], glm::dot(off, off));
            }
        }
    }
    // Along the middle of each row of pixels: inside is where more lines went up than down.
    std::vector<std::pair<float, int>> crossings;
    for (int y = 0; y < size.y; y++) {
        crossings.clear();
        float middle = float(y) + 0.5f;
        for (const OutlineLine& line : outline)
            if ((line.from.y <= middle) != (line.to.y <= middle))
                crossings.emplace_back(line.from.x + (middle - line.from.y) / (line.to.y - line.from.y) *
                                                         (line.to.x - line.from.x),
                                       line.from.y < line.to.y ? 1 : -1);
        std::ranges::sort(crossings);
        int winding = 0;
        size_t next = 0;
        for (int x = 0; x < size.x; x++) {
            for (; next < crossings.size() && crossings[next].first <= float(x) + 0.5f; next++)
                winding += crossings[next].second;
            float& value = squares[size_t(y * size.x + x)];
            value = winding ? -std::sqrt(value) : std::sqrt(value);
        }
    }
    return squares;
}
