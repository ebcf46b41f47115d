#include "engine/ui/paint/DistanceField.h"

namespace {
constexpr float farAway = 1e9f;

// Squared distances along one line: the lower envelope of the parabolas that stand on its pixels.
class Envelope {
public:
    explicit Envelope(int longest) : values(size_t(longest)), places(size_t(longest)), borders(size_t(longest) + 1) {}

    void run(float* line, int count, int stride) {
        for (int i = 0; i < count; i++) values[size_t(i)] = line[i * stride];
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
            int from = places[size_t(k)];
            line[i * stride] = values[size_t(from)] + float((i - from) * (i - from));
        }
    }

private:
    float crossing(int i, int j) const {
        return (values[size_t(i)] - values[size_t(j)] + float(i * i - j * j)) / float(2 * (i - j));
    }
    std::vector<float> values;
    std::vector<int> places;
    std::vector<float> borders;
};

void spread(std::vector<float>& squares, ivec2 size, Envelope& envelope) {
    for (int x = 0; x < size.x; x++) envelope.run(&squares[size_t(x)], size.y, size.x);
    for (int y = 0; y < size.y; y++) envelope.run(&squares[size_t(y) * size_t(size.x)], size.x, 1);
}
} // namespace

std::vector<float> edgeDistances(std::span<const float> coverage, ivec2 size) {
    std::vector<float> outside(coverage.size()), inside(coverage.size());
    for (size_t i = 0; i < coverage.size(); i++) {
        // A pixel that is partly covered tells by how much how far its middle is from the edge.
        float c = coverage[i], low = std::max(0.0f, 0.5f - c), high = std::max(0.0f, c - 0.5f);
        outside[i] = c <= 0 ? farAway : low * low;
        inside[i] = c >= 1 ? farAway : high * high;
    }
    Envelope envelope(std::max(size.x, size.y));
    spread(outside, size, envelope);
    spread(inside, size, envelope);
    for (size_t i = 0; i < outside.size(); i++) outside[i] = std::sqrt(outside[i]) - std::sqrt(inside[i]);
    return outside;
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
