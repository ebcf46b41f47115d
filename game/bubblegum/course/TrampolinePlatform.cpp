/*
 * The sensor notes each body's vertical speed as it comes near, then may slow it; the later
 * collision looks up that note and throws the body along the platform's up direction. Bodies that
 * the sensor hasn't noted aren't thrown. A player's throw is also remembered, so that onFrame can
 * tell whether it got him anywhere, and a player who runs without moving is thrown again. Leaving
 * the sensor drops the note.
 */
#include "game/bubblegum/course/TrampolinePlatform.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/RigidBody.h"
#include "engine/tween/TweenSteps.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(TrampolinePlatform) {
    NEEDED(reboundSound, visual)
    FIELDS(reboundStrength, onReturned)
}
DESCRIBE(TrampolineSensor) { FIELDS(velocityDampeningThreshold, velocityDampeningFactor) }

void TrampolinePlatform::onCreate() { Impact::expect("bounce"); }

void TrampolinePlatform::Add(Ref<RigidBody> rb, float velocityY) {
    // The first speed stands: a second collider of the same body would report one that is already
    // dampened.
    if (std::ranges::find(_guests, rb, &Guest::body) == _guests.end()) _guests.push_back({rb, velocityY});
}

void TrampolinePlatform::Remove(Ref<RigidBody> rb) {
    // Entries without a body go too, whichever body is leaving.
    std::erase_if(_guests, [&](const Guest& guest) { return !guest.body || guest.body == rb; });
}

float TrampolinePlatform::ThrowHeight(const PhysicsCharacterController::CharacterManager& player) {
    return player.HeightOf(player.CurrentJumpForce() * playerStrength);
}

void TrampolinePlatform::onCollisionEnter(Ref<SceneObject> other) {
    const auto guest = std::ranges::find(_guests, other->get<RigidBody>(), &Guest::body);
    if (guest != _guests.end()) Throw(*guest);
}

void TrampolinePlatform::Throw(const Guest& guest) {
    const Ref<SceneObject> other = &guest.body->object();
    // For all but players: who came down at 20 metres a second gets 10 back at a strength of 0.5.
    float speed = -guest.velocityY * reboundStrength;
    if (other->tag() == "Player") {
        const auto jumper = other->get<PhysicsCharacterController::CharacterManager>();
        const float jump = jumper->CurrentJumpForce();
        // Who jumps against its side rises already: jump and throw don't add up.
        const float rising = std::max(glm::dot(guest.body->velocity(), object().up()), 0.f);
        // With a jump of 10 the goal is 15: who rises at 4 already gets 11 more, who rises at 18
        // gets nothing.
        speed = std::max(jump * playerStrength - rising, 0.f);
        // With a jump of 10, he must have come down faster than 12.
        if (-guest.velocityY > jump * 1.2f) onReturned(); // faster than from a jump of his own
        _thrown = jumper;
        _thrownAt = gameClock.time;
        reboundSound->PlayAudioCue();
        Impact::play("bounce", object().position() + object().up(), {.figure = &jumper->Model()});
    }
    guest.body->addVelocity(object().up() * speed);
    // The new punch is a share of the visual's present scale, so the old one is ended before that
    // is read.
    Tween::killAll(visual, true);
    tween(punchScale(visual, visual->localScale() * vec3(0.1f, -0.5f, 0.1f), 0.6f, 5));
}

// Points into _guests, so it holds only until Add or Remove changes the list.
const TrampolinePlatform::Guest* TrampolinePlatform::Player() const {
    const auto player = std::ranges::find_if(
        _guests, [](const Guest& guest) { return guest.body && guest.body->object().tag() == "Player"; });
    return player == _guests.end() ? nullptr : &*player;
}

// Whose throw was cut short, by a window that opened, touches it still, and it wouldn't feel him come again.
void TrampolinePlatform::ThrowWhoRunsOnTheSpot() {
    constexpr float slow = 1;        // metres a second
    constexpr double patience = 0.2; // seconds
    // Each frame in which he is away, moves or doesn't run sets the clock back, so only an
    // unbroken 0.2 seconds leads to a throw.
    const Guest* player = Player();
    if (!player || glm::length(player->body->velocity()) > slow ||
        !player->body->get<PhysicsCharacterController::CharacterManager>()->IsRunning())
        _heldSince = gameClock.time;
    else if (gameClock.time > _heldSince + patience)
        Throw(*player);
}

// Who comes down beside it has got nowhere either.
void TrampolinePlatform::onFrame() {
    ThrowWhoRunsOnTheSpot();
    constexpr double shortest = 1; // seconds, of a throw
    constexpr float near = 5;      // metres up or down
    // The first second is skipped, as he may still count as grounded just after the throw.
    if (!_thrown || gameClock.time < _thrownAt + shortest || !_thrown->GetGrounded()) return;
    // Landing 3 metres above or below it counts as returned, 8 metres above doesn't; either way
    // this throw is done with.
    if (std::abs(_thrown->object().position().y - object().position().y) < near) onReturned();
    _thrown = nullptr;
}

void TrampolineSensor::onCreate() {
    _trampolinePlatform = get<TrampolinePlatform>();
    if (!_trampolinePlatform) logError(format("TrampolinePlatform component missing on {}", object().name()));
}

void TrampolineSensor::onTriggerEnter(Ref<Collider> other) {
    const Ref<RigidBody> body = other->body();
    if (!body || !_trampolinePlatform) return;
    vec3 velocity = body->velocity();
    // Noted before the slowing, or the throw would be judged by the reduced speed: with the
    // default values, a fall at -30 is noted as -30 and goes on at -15.
    _trampolinePlatform->Add(body, velocity.y);
    if (velocity.y < velocityDampeningThreshold) body->setVelocity(velocity * vec3(1, velocityDampeningFactor, 1));
}

void TrampolineSensor::onTriggerExit(Ref<Collider> other) {
    if (_trampolinePlatform) _trampolinePlatform->Remove(other->body());
}

} // namespace Game::Pelodrin::Platform
