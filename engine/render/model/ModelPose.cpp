/*
 * Poses a figure's joints anew for each frame. The constructor measures the rest pose and ties the
 * tracks of the clips to joint numbers; after that update() sums the weighted clips as changes to
 * the rest pose, lets the blink overwrite the height of the eyes, and walks the joints from parent
 * to child. Loose joints are turned further by springs, which remember their parent's turn and
 * their own place and motion from one update to the next. Parents must come before their children
 * in the mesh, since a frame is built on the parent's frame from the same pass.
 */
#include "engine/render/model/ModelPose.h"

#include <algorithm>
#include <atomic>
#include <cmath>

#include "engine/base/PoseMatrix.h"

namespace {
constexpr float swings = 3;   // of a loose part, a second
// The swing dies away as exp(-calming / 2 * t): after half a second about 5% is left.
constexpr float calming = 12; // a loose part is still after half a second
constexpr float widest = 25;  // degrees
constexpr float blinkSeconds = 0.1f;
constexpr float longestStep = 1.0f / 60;

// A damped spring about 0; short steps keep it stable after a slow frame.
void swing(vec3& value, vec3& speed, float dt) {
    constexpr float stiffness = 4 * pi * pi * swings * swings;
    for (int steps = std::clamp(int(std::ceil(dt / longestStep)), 1, 8), i = 0; i < steps; i++) {
        // A frame of 0.04 s takes 3 steps of 0.0133 s. One of 0.5 s gets 8 steps of 1/60 s, and
        // the spring skips the rest.
        float step = std::min(dt / float(steps), longestStep);
        speed += (value * -stiffness - speed * calming) * step;
        value += speed * step;
    }
}

// The turn as an axis times degrees.
vec3 turnVector(quat q) {
    // q and -q are the same turn; with w >= 0 it is read as the shorter way, at most 180 degrees.
    if (q.w < 0) q = -q;
    vec3 axis{q.x, q.y, q.z};
    float length = glm::length(axis);
    return length < 1e-6f ? vec3(0) : axis * (glm::degrees(2 * std::atan2(length, q.w)) / length);
}

vec3 wholeTurns(const ModelClips::Track& track) {
    // A track that ends at 350 degrees gives 360, one that ends at 90 gives 0.
    return track.channel == ModelClips::Channel::Turn ? 360.0f * glm::round(track.keys.back().value / 360.0f) : vec3(0);
}
} // namespace

ModelPose::ModelPose(std::shared_ptr<const ModelMesh> from, std::shared_ptr<const ModelClips> with)
    : mesh(std::move(from)), clips(std::move(with)) {
    size_t count = mesh ? mesh->joints.size() : 0;
    frames.assign(count, mat4(1));
    skinning.assign(count, mat4(1));
    springs.resize(count);
    rest.resize(count);
    std::vector<vec3> sums(count, vec3(0));
    std::vector<float> weights(count, 0);
    if (mesh) {
        for (const ModelVertex& vertex : mesh->vertices) sums[vertex.joint] += vertex.position, weights[vertex.joint]++;
        eyes = joint("eyes");
    }
    for (size_t i = 0; i < count; i++) {
        const ModelJoint& joint = mesh->joints[i];
        rest[i].own = poseMatrix(joint.position, joint.rotation, vec3(1));
        frames[i] = joint.parent < 0 ? rest[i].own : posed(frames[joint.parent], rest[i].own);
        rest[i].toJoint = glm::inverse(frames[i]);
        // update() reads the parent's frame of a loose joint without a check, so a root can't be
        // loose.
        rest[i].loose = joint.name.starts_with("w_") && joint.parent >= 0;
        if (weights[i] > 0) rest[i].tip = vec3(rest[i].toJoint * vec4(sums[i] / weights[i], 1));
    }
    if (clips) {
        for (const ModelClips::Clip& clip : clips->clips) {
            // Each clip gets a list, even an empty one, so that one number fits both tracks and
            // clips->clips. The entries point into clips, which the shared pointer keeps alive.
            std::vector<Bound>& bound = tracks.emplace_back();
            for (const ModelClips::Track& track : clip.tracks)
                if (int target = joint(track.joint); target >= 0) bound.push_back({target, &track, wholeTurns(track)});
        }
    }
    // Figures made together must not blink together.
    static std::atomic<uint32_t> figures{0};
    chance = ++figures * 2654435761u;
    // The upper 24 bits give a fraction from 0 to just under 1, so the first blink comes after 1
    // to 4 seconds.
    toBlink = 1 + 3 * float(chance >> 8) / float(1 << 24);
}

int ModelPose::find(std::string_view clip) const { return clips ? clips->find(clip) : -1; }

float ModelPose::seconds(int clip) const {
    return clips && clip >= 0 && clip < int(clips->clips.size()) ? clips->clips[clip].seconds : 0;
}
bool ModelPose::loops(int clip) const {
    return clips && clip >= 0 && clip < int(clips->clips.size()) && clips->clips[clip].loops;
}

int ModelPose::joint(std::string_view name) const {
    for (size_t i = 0; mesh && i < mesh->joints.size(); i++)
        if (mesh->joints[i].name == name) return int(i);
    return -1;
}

mat4 ModelPose::frame(int joint) const { return joint >= 0 && joint < int(frames.size()) ? frames[joint] : mat4(1); }

void ModelPose::blend(std::span<const Playing> playing, std::span<Change> changes) const {
    // Joint numbers wrap at 64: joints 0 and 64 share a bit.
    auto moves = [](const Playing& play, size_t joint) { return play.weight > 0 && play.joints >> (joint & 63) & 1; };
    // The totals must be complete before shares are taken. Clip -1, or a clip without a track for
    // the joint, counts too and pulls it towards rest: 40 degrees beside -1 at equal weight become
    // 20.
    for (const Playing& play : playing)
        for (size_t i = 0; i < changes.size(); i++)
            if (moves(play, i)) changes[i].total += play.weight;
    for (const Playing& play : playing) {
        if (play.clip < 0 || play.clip >= int(tracks.size()) || play.weight <= 0) continue;
        const ModelClips::Clip& clip = clips->clips[play.clip];
        const double rounds = play.time / clip.seconds;
        // At 2.5 s in a clip of 2 s, 1.25 becomes 0.25 in a loop and 1 otherwise.
        const float time = clip.loops ? float(rounds - std::floor(rounds)) : clamp01(float(rounds));
        for (const Bound& bound : tracks[play.clip]) {
            if (!moves(play, size_t(bound.joint))) continue;
            vec3 value = bound.track->at(time);
            if (time > 0.5f) value -= bound.turns;
            Change& change = changes[bound.joint];
            float weight = play.weight / change.total;
            if (bound.track->channel == ModelClips::Channel::Turn)
                change.turn += value * weight;
            else if (bound.track->channel == ModelClips::Channel::Move)
                change.move += value * weight;
            else
                change.size += (value - 1.0f) * weight;
        }
    }
}

void ModelPose::blink(std::span<Change> changes, float dt) {
    toBlink -= dt;
    if (toBlink < -blinkSeconds) {
        chance = chance * 1664525u + 1013904223u;
        toBlink = 2 + 3 * float(chance >> 8) / float(1 << 24);
    }
    // Half a sine wave while toBlink goes from 0 to -0.1: midway a tenth of the height is left. It
    // replaces what the clips gave, so blink() has to follow blend().
    if (eyes >= 0 && toBlink < 0) changes[eyes].size.y = -0.9f * std::sin(pi * clamp01(-toBlink / blinkSeconds));
}

void ModelPose::update(std::span<const Playing> playing, float dt, const mat4& world) {
    size_t count = frames.size();
    if (!count) return;
    dt = std::max(dt, 0.0f);
    static thread_local std::vector<Change> changes; // keeps its memory
    changes.assign(count, {});
    blend(playing, changes);
    blink(changes, dt);
    for (size_t i = 0; i < count; i++) {
        const ModelJoint& joint = mesh->joints[i];
        const Change& change = changes[i];
        quat turn = change.turn == vec3(0) ? noRotation : fromEuler(change.turn);
        if (rest[i].loose) {
            // The parent's frame is already the new one here. The spring's angle is in the
            // parent's axes, so its turn goes on the left.
            sway(i, posed(world, frames[joint.parent]), dt);
            vec3 angle = springs[i].angle;
            if (float degrees = glm::length(angle); degrees > 0.01f) turn = angleAxis(degrees, angle) * turn;
        }
        const bool rests = turn == noRotation && change.move == vec3(0) && change.size == vec3(0);
        const mat4 own = rests ? rest[i].own
                               : poseMatrix(joint.position + change.move, turn * joint.rotation,
                                            glm::max(change.size + 1.0f, vec3(0.01f)));
        frames[i] = joint.parent < 0 ? own : posed(frames[joint.parent], own);
        skinning[i] = posed(frames[i], rest[i].toJoint);
    }
}

// A loose part stays behind when its parent turns or changes its pace, then swings back.
void ModelPose::sway(size_t index, const mat4& parentInWorld, float dt) {
    Spring& spring = springs[index];
    if (dt <= 0) return;
    const ModelJoint& joint = mesh->joints[index];
    // quat_cast needs a pure rotation, so scale is taken out of the axes first.
    glm::mat3 axes(normalized(vec3(parentInWorld[0])), normalized(vec3(parentInWorld[1])),
                   normalized(vec3(parentInWorld[2])));
    quat parent = glm::normalize(glm::quat_cast(axes));
    vec3 place = vec3(parentInWorld * vec4(joint.position, 1));
    vec3 motion = (place - spring.place) / dt;
    bool jumped = glm::distance(place, spring.place) > 1.5f; // carried elsewhere, not moved
    // At first sight or after a jump there is nothing to compare with; the state is only stored,
    // with a motion of 0.
    if (spring.known && !jumped) {
        vec3 turned = turnVector(glm::inverse(spring.parent) * parent);
        // A parent that turns by 10 degrees leaves the part 6 degrees behind.
        spring.angle -= turned * 0.6f;
        vec3 push = glm::inverse(parent) * (spring.motion - motion);
        vec3 arm = joint.rotation * rest[index].tip;
        float length = std::max(glm::length(arm), 0.05f);
        // The change of pace across the arm, over its length squared, is a turning speed in
        // radians. The least length of 0.05 keeps short parts from being flung round.
        spring.speed += glm::degrees(glm::cross(arm, push) / (length * length)) * 0.35f;
    }
    swing(spring.angle, spring.speed, dt);
    if (float degrees = glm::length(spring.angle); degrees > widest) {
        spring.angle *= widest / degrees;
        spring.speed *= 0.5f;
    }
    spring.motion = spring.known && !jumped ? motion : vec3(0);
    spring.place = place;
    spring.parent = parent;
    spring.known = true;
}
