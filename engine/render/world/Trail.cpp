#include "engine/render/world/Trail.h"

DESCRIBE(Trail) {
    FIELDS(_on, _seconds, _longest, _width, _color, _endColor, _adds)
    OPERATIONS(clear)
}

void Trail::onEnable() {
    points.clear();
    WithEffects::onEnable();
}

void Trail::onAfterFrame() {
    for (Point& point : points) point.age += gameClock.deltaTime;
    std::erase_if(points, [this](const Point& p) { return p.age >= _seconds; });
    vec3 place = object().position();
    if (!_on) return;
    // Steps of a tenth of the width keep curves smooth; the newest point always sits on the object.
    if (points.size() > 1 && glm::length(points[points.size() - 2].place - place) < _width * 0.5f)
        points.back() = {place, 0};
    else
        points.push_back({place, 0});
}

void Trail::drawEffects(const View&) {
    std::vector<vec3> places;
    std::vector<float> widths;
    std::vector<Color> colors;
    float length = 0; // from the object on
    for (size_t i = points.size(); i-- > 0 && length < _longest;) {
        vec3 place = points[i].place;
        if (!places.empty()) { // whoever is fast has left the last one far behind
            const float step = glm::distance(place, places.back());
            if (length + step > _longest) place = lerp(places.back(), place, (_longest - length) / step);
            length = std::min(length + step, _longest);
        }
        float old = clamp01(std::max(points[i].age / _seconds, length / _longest));
        places.push_back(place);
        widths.push_back(_width * widthMultiplier * (1 - old));
        colors.push_back(mix(_color, _endColor, old));
    }
    worldRenderer().effects.ribbon(places, widths, colors, _adds);
}
