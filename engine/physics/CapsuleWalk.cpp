#include "engine/physics/CapsuleWalk.h"

namespace {
constexpr float gap = 0.01f;    // metres always kept from the ground
constexpr float rest = 0.0005f; // and a little more where a sweep ends, so that the next one doesn't start in touch
constexpr float touch = gap + 2 * rest;
constexpr float inside = -0.001f; // nearer than this it isn't a touch any more
constexpr float probe = 0.05f;    // how far below the soles ground still counts
constexpr float longestPiece = 1; // metres walked, risen or slid in one go
constexpr vec3 down(0, -1, 0);

// The heading (level, of length 1), turned to run along a plane.
vec3 along(vec3 heading, vec3 plane) {
    return glm::normalize(vec3(heading.x, -(heading.x * plane.x + heading.z * plane.z) / plane.y, heading.z));
}
} // namespace

void CapsuleWalk::enter(Surroundings& surroundings) {
    around = &surroundings;
    seen = {};
    flattest = std::cos(glm::radians(slopeLimit + 0.1f));
}

void CapsuleWalk::look(vec3 center, vec3 way, vec3 more) {
    const Bounds body = Capsule::upright(center, radius, height).bounds();
    const Bounds room{glm::min(body.min, body.min + way) - 2 * gap, glm::max(body.max, body.max + way) + 2 * gap};
    if (seen.contains(room.min) && seen.contains(room.max)) return;
    seen = {room.min - more, room.max + more};
    triangles.clear(center);
    around->collect(seen, triangles);
}

void CapsuleWalk::move(vec3& center, vec3 delta, Surroundings& surroundings) {
    const float length = glm::length(delta);
    if (!(length < 1000)) return; // nobody goes that far at once
    enter(surroundings);
    const vec3 level(delta.x, 0, delta.z);
    const bool walks = glm::length(level) > 1e-6f, sticks = grounded && walks && delta.y <= 0;
    // Straight down it goes in one piece, however far: mostly the way is free.
    const int pieces = std::max(int(std::ceil(std::max(glm::length(level), delta.y) / longestPiece)), 1);
    const float part = 1 / float(pieces);
    Contact ground;
    for (int i = 0; i < pieces; i++) {
        const vec3 before = center;
        look(center, delta * part, walks ? vec3(0, step + 2 * probe, 0) : vec3(probe));
        pushOut(center);
        if (delta.y > 0) rise(center, delta.y * part);
        if (walks) walk(center, level * part, sticks);
        if (delta.y < 0 && drop(center, -delta.y * part, ground)) groundNormal = ground.normal;
        if (sticks) {
            vec3 lower = center;
            if (drop(lower, step + probe, ground)) center = lower, groundNormal = ground.normal;
        }
        if (i + 1 < pieces && center == before) break;
    }
    vec3 lower = center;
    grounded = drop(lower, probe, ground);
    groundNormal = grounded ? ground.normal : axisUp;
}

// Goes straight on to the next contact, or all that is left of the way; true when something was hit.
bool CapsuleWalk::sweep(vec3& center, vec3 direction, float& left, Contact& hit) {
    look(center, direction * left, vec3(probe));
    if (!triangles.sweep(Capsule::upright(center, radius, height), direction, left, gap, hit)) {
        center += direction * left;
        left = 0;
        return false;
    }
    float free = std::max(hit.distance + rest / glm::dot(hit.normal, direction), 0.0f);
    center += direction * free;
    left -= free;
    return true;
}

// Only out of what really reaches into the capsule: a character placed near a wall stays where it was put.
void CapsuleWalk::pushOut(vec3& center) {
    for (int i = 0; i < 8; i++) {
        look(center, vec3(0), vec3(probe));
        const Capsule body = Capsule::upright(center, radius, height);
        triangles.contacts(body, touch, contacts);
        if (contacts.empty() || contacts[0].distance > inside) return;
        const Contact& deepest = contacts[0];
        vec3 push(0);
        if (deepest.cuts) // first the middle line gets out, the way that it points
            push.y = deepest.normal.y > 0 ? deepest.point.y - body.a.y + gap : deepest.point.y - body.b.y - gap;
        else if (!wayOut(push))
            return;
        float length = glm::length(push);
        if (length < 1e-5f) return;
        look(center, push, vec3(probe));
        Contact hit;
        if (triangles.sweep(body, push / length, length, gap, hit, deepest.cuts ? -INFINITY : inside))
            length = std::max(hit.distance + rest * length / glm::dot(hit.normal, push), 0.0f);
        center += glm::normalize(push) * length;
    }
}

// The shortest way out of all contacts at once; false when there is no room between them.
bool CapsuleWalk::wayOut(vec3& push) const {
    auto missing = [](const Contact& contact) { return std::max(gap + rest - contact.distance, 0.0f); };
    for (int round = 0; round < 16; round++)
        for (const Contact& c : contacts) push += c.normal * std::max(missing(c) - glm::dot(push, c.normal), 0.0f);
    return std::ranges::all_of(contacts,
                               [&](const Contact& c) { return glm::dot(push, c.normal) >= missing(c) * 0.5f; });
}

void CapsuleWalk::rise(vec3& center, float length) {
    Contact hit;
    vec3 direction = axisUp;
    for (int i = 0; i < 4 && length > 1e-5f && sweep(center, direction, length, hit); i++) {
        // Along a slanted ceiling, but never down again.
        vec3 slid = axisUp - hit.normal * hit.normal.y;
        if (glm::length(slid) < 0.5f) return;
        length *= glm::length(slid);
        direction = glm::normalize(slid);
    }
}

void CapsuleWalk::walk(vec3& center, vec3 way, bool onGround) {
    float left = glm::length(way);
    const vec3 wanted = way / left;
    vec3 heading = wanted, floor = onGround && groundNormal.y > 0.1f ? groundNormal : axisUp, wall(0);
    for (int i = 0; i < 8 && left > 1e-5f; i++) {
        Contact hit;
        if (!sweep(center, along(heading, floor), left, hit)) return;
        if (walkable(hit.normal)) {
            floor = hit.normal;
            continue;
        }
        if (onGround && glm::dot(heading, wanted) > 0.5f && climb(center, heading, left, hit, floor)) continue;
        // Steep ground and overhangs are upright walls here; sliding up or down on them would shake the character.
        const vec3 side = normalized(vec3(hit.normal.x, 0, hit.normal.z));
        const float into = -glm::dot(heading, side);
        if (into < 1e-3f) { // only the floor's slope leads into it
            if (floor == axisUp) return;
            floor = axisUp;
            continue;
        }
        const vec3 slid = heading + side * into;
        const float share = glm::length(slid);
        // Pushing straight against a wall holds still instead of creeping along its unevenness. Round trees it goes on.
        const bool isStraight = glm::dot(slid, wanted) < 0.25f * share;
        if (share < 1e-3f || (isStraight && (wall != vec3(0) || !endsBeside(center, slid / share, wanted)))) return;
        if (wall != vec3(0) && glm::dot(slid, wall) < -1e-3f) return; // a corner
        left *= share;
        heading = slid / share;
        wall = side;
    }
}

// Whether what stops it soon ends to that side, or bends away, as a trunk does.
bool CapsuleWalk::endsBeside(vec3 center, vec3 side, vec3 ahead) {
    constexpr float bend = 0.1f; // sine
    Contact hit;
    float aside = 0.5f, reach = 0.1f; // metres
    if (sweep(center, side, aside, hit)) return false;
    return !sweep(center, ahead, reach, hit) || glm::dot(hit.normal, side) > bend;
}

// Up, forward, down: true when that ends on something to stand on, not higher than a step above the soles.
bool CapsuleWalk::climb(vec3& center, vec3 heading, float& left, const Contact& obstacle, vec3& floor) {
    const float highest = center.y - height * 0.5f + step;
    if (obstacle.point.y > highest) return false;
    vec3 c = center;
    Contact hit;
    float up = step + gap;
    sweep(c, axisUp, up, hit);
    // Far enough over the edge for the round underside to stand on it, however flat the way runs to it.
    const vec3 into = -normalized(vec3(obstacle.normal.x, 0, obstacle.normal.z));
    const vec3 way = heading * left + into * std::max(radius * 0.2f - left * glm::dot(heading, into), 0.0f);
    const float wanted = glm::length(way);
    float forward = wanted;
    sweep(c, way / wanted, forward, hit);
    if (wanted - forward < 1e-3f) return false;
    float fall = c.y - center.y + gap;
    if (!sweep(c, down, fall, hit) || !walkable(hit.normal) || hit.point.y > highest) return false;
    left = std::max(left - (wanted - forward), 0.0f);
    floor = hit.normal;
    center = c;
    return true;
}

bool CapsuleWalk::drop(vec3& center, float length, Contact& touched) {
    vec3 direction = down, before(0);
    const int rounds = 8 + int(8 * length); // nobody meets more on the way
    for (int i = 0; i < rounds && length > 1e-5f; i++) {
        Contact hit;
        // Past a face that it has slid down it falls on.
        float piece = direction == down ? length : std::min(length, longestPiece);
        length -= piece;
        const bool stopped = sweep(center, direction, piece, hit);
        length += piece;
        if (!stopped) {
            direction = down;
            before = vec3(0);
            continue;
        }
        touched = hit;
        if (walkable(hit.normal)) return true;
        vec3 slid = down + hit.normal * hit.normal.y;
        if (before != vec3(0) && glm::dot(slid, before) < 0) { // down the crease between two faces
            slid = glm::cross(before, hit.normal);
            if (slid.y > 0) slid = -slid;
        }
        const float slope = glm::length(slid);
        if (slope < 1e-4f || slid.y > -0.1f * slope) {
            touched.normal = normalized(before + hit.normal + axisUp * 0.01f);
            return true;
        }
        direction = slid / slope;
        before = hit.normal;
    }
    if (length <= 1e-5f) return false;
    touched.normal = axisUp; // from face to face and back: held between them
    return true;
}

bool CapsuleWalk::overEdge(vec3 center, const Contact& edge, vec3& face) const {
    const vec3 outward = normalized(vec3(edge.normal.x, 0, edge.normal.z));
    auto groundBelow = [&](vec3 point, float length, Contact& ground) {
        return triangles.sweep({point, point, gap}, down, length, 0, ground);
    };
    Contact beside, below;
    if (!groundBelow(edge.point - outward * 0.03f + axisUp * 0.1f, 0.2f, beside)) return false;
    face = beside.normal;
    // The face of a slope, and one that only bends a little, has nearly the contact's own normal.
    if (glm::dot(face, edge.normal) >= 0.9f || !walkable(face)) return false;
    return !groundBelow({center.x, edge.point.y + gap, center.z}, step + probe, below);
}
