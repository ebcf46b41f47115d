/*
 * Lets friends wait at the top of a flight and later visit the field. As a climb begins, Choose()
 * picks the home; around the top Place() brings that friend and the next one down, and Greet()
 * runs once. The respawn after a greeted flight makes him awaited, and Invite() hands him to the
 * first visitor when the screen is calm, or at the latest when the next climb begins. All of this
 * hangs on _home, which is negative while nobody is chosen, and on _time, the seconds before or
 * after the top.
 */
#include "game/rocket/place/SummitFriends.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/walking/PlayersRoom.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/outfit/RocketSkins.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(FieldVisitor) {}
DESCRIBE(SummitHome) {
    NEEDED(home, greeting, souvenir)
    FIELDS(from)
}
DESCRIBE(SummitFriends) {
    NEEDED(_homes, _visitors)
    FIELDS(_beside, _above)
}

// An empty greeting leaves only the gesture.
static void greet(const SceneObject& somebody, const std::string& greeting) {
    constexpr float head = 1.5f; // metres
    const Ref<Animator> figure = somebody.getBelow<Animator>();
    if (!figure) return;
    figure->setTrigger("Greets");
    if (!greeting.empty())
        Impact::play(greeting, figure->object().position() + axisUp * head,
                     {.figure = &figure->object(), .rides = true});
}

void FieldVisitor::onCreate() {
    _home = object().position();
    StaticBus<Event_ZTL_Rocket_Row>::Subscribe(this, [this](auto&) { greet(object(), {}); });
}
void FieldVisitor::Come(const SceneObject& fromAbove, const std::string& greeting, bool isSeen) {
    _greeting = greeting;
    // So he greets anew even if the player is already standing beside him.
    _isNear = false;
    _figure = object().getBelow<ModelRenderer>(true);
    _figure->setModel(fromAbove.get<ModelRenderer>()->model());
    _figure->object().setLocalScale(fromAbove.localScale());
    object().setActive(true);
    if (isSeen) object().get<Animator>()->setTrigger("Comes");
}

void FieldVisitor::MakeWay() {
    constexpr float speed = 6; // metres a second
    const vec3 place = object().position(), back = _home - place;
    // Further than 1 metre from home the pull has length 1, nearer it shrinks with the distance,
    // so he comes to rest without shaking. The push out of the player's sight is added to it, and
    // the next line caps the sum at full speed.
    const vec3 way = back / std::max(glm::length(back), 1.f) + outOfPlayersSight(place, false);
    object().setPosition(place + way / std::max(glm::length(way), 1.f) * (speed * gameClock.deltaTime));
}

void FieldVisitor::onFrame() {
    MakeWay();
    // Two distances, so that a player who stands at about 5.5 metres does not set off one greeting
    // after another: he has to go beyond 9 first.
    constexpr float near = 5.5f, gone = 9; // metres
    if (!ZTL_Static::Player) return;
    const float off = glm::distance(ZTL_Static::Player->object().position(), _figure->object().position());
    if (off > gone) _isNear = false;
    // The greeting is used up by the first meeting; later ones get the gesture alone.
    if (off < near && !std::exchange(_isNear, true)) greet(object(), std::exchange(_greeting, {}));
}

void SummitFriends::onFirstFrame() {
    _player = object().getAbove<ZTL_Character>();
    for (const SummitHome& each : _homes) Impact::expect(each.greeting);
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        // Taking the flag back here means that a respawn without a greeted flight before it
        // invites nobody.
        if (!event.IsPlayer() || !std::exchange(_hasGreeted, false)) return;
        _isAwaited = true;
        _calm = 0;
        Prepare(_home + 1);
    });
    const double best = Game::Data_ZTL::BestHight().value();
    const int reached = best > 0 ? HomeAt(best) : -1;
    // With three visitors and home 4 reached, homes 2, 3 and 4 are invited in that order, so that
    // the latest ends up in front.
    for (int home = std::max(0, reached + 1 - int(_visitors.size())); home <= reached; home++) Invite(home, false);
    Prepare(reached + 1);
}

int SummitFriends::HomeAt(double height) const {
    // The homes have to be sorted by height, as the search stops at the first one above it.
    // Whoever is below them all still gets home 0.
    int home = 0;
    while (home + 1 < int(_homes.size()) && _homes[size_t(home) + 1].from.Number() <= height) home++;
    return home;
}

SceneObject& SummitFriends::Friend(int home) const {
    return _homes[size_t(home)].home->getBelow<Animator>(true)->object();
}

AssetRef SummitFriends::Souvenir() const {
    return _home < 0 ? AssetRef{} : Moment::thing(_homes[size_t(_home)].souvenir);
}

// As soon as he wears a skin that lives up there, too.
bool SummitFriends::LooksLikeHim(int home) const {
    const Ref<SceneObject> skin = _player->Renderer()->Skin();
    const Ref<ModelRenderer> worn = skin ? skin->get<ModelRenderer>() : nullptr;
    return worn && worn->model() == Friend(home).get<ModelRenderer>()->model();
}

void SummitFriends::Prepare(int home) const {
    constexpr int soon = 3; // homes
    for (const int end = std::min(home + soon, int(_homes.size())); home < end; home++) {
        for (const auto& part : _homes[size_t(home)].home->getAllBelow<ModelRenderer>(true))
            ModelRenderer::expect(part->model());
        ModelRenderer::expect(_homes[size_t(home)].souvenir);
    }
}

// Behind a lesson or a window nobody would see him come.
void SummitFriends::Await() {
    constexpr float enough = 0.8f; // seconds
    const bool isCalm = !PopupManager::Count() && !Tutorial_Focus_Pointer::IsFocusing();
    _calm = isCalm ? _calm + gameClock.deltaTime : 0;
    if (_calm > enough && std::exchange(_isAwaited, false)) Invite(_home, true);
}

// Whoever gets no further is awaited by one after the other of those who live next.
void SummitFriends::Choose() {
    constexpr int inTurn = 5;
    // He took off before it was calm enough. This has to come before _home changes, or the wrong
    // friend would be invited.
    if (std::exchange(_isAwaited, false)) Invite(_home, false);
    const int home = HomeAt(_player->MaxLogicHeight());
    // If his flights keep reaching home 2, he meets 2, 3, 4, 5 and 6, and then 2 again. A flight
    // that gets beyond the last friend goes straight to the home it reaches.
    const bool hasBeenThere = _home >= home && _home + 1 < home + inTurn;
    _home = std::min(hasBeenThere ? _home + 1 : home, int(_homes.size()) - 1);
    // A friend who looks like him is passed over for the next one, or at the last home for the one
    // before.
    if (LooksLikeHim(_home)) _home += _home + 1 < int(_homes.size()) ? 1 : -1;
    _hasGreeted = false;
}

void SummitFriends::onFrame() {
    const bool rises = _player->SecondsToTop() > 0;
    // The exchange has to stand first: behind the other test it would be skipped on the way down,
    // and the next climb would not count as new.
    if (!std::exchange(_rises, rises) && rises) Choose();
    if (_home < 0) return;
    if (_isAwaited) Await();
    // Runs through 0 at the top: negative while he rises, then counted up by the clock.
    _time = rises ? -_player->SecondsToTop() : _time + gameClock.deltaTime;
    Place(_home, _beside);
    Place(_home + 1, _above);
    constexpr float early = 0.4f; // seconds
    if (rises && _time > -early && !std::exchange(_hasGreeted, true)) Greet();
}

void SummitFriends::Greet() const {
    constexpr float cheers = 0.9f; // seconds
    greet(*_homes[size_t(_home)].home, _homes[size_t(_home)].greeting);
    const Ref<Animator> player = _player->object().getBelow<Animator>();
    player->setBool("IsCheering", true);
    delayedCall(cheers, [player] { player->setBool("IsCheering", false); }).endWith(player.get());
}

// They come down to him and stay behind no faster than on a first flight, however high he flies.
void SummitFriends::Place(int home, vec3 place) const {
    constexpr float pace = 6, stay = 1.6f; // metres a second, squared; seconds
    if (home >= int(_homes.size())) return;
    SceneObject& there = *_homes[size_t(home)].home;
    there.setActive(std::abs(_time) < stay);
    // One second before the top a friend is 6 metres above his place, half a second before it 1.5,
    // and at the top he is there. The square takes him up again the same way afterwards.
    there.setLocalPosition(place + axisUp * (pace * _time * _time));
}

// The latest one stands where everybody starts; the others have moved on.
void SummitFriends::Invite(int home, bool isSeen) {
    auto modelOf = [this](int home) -> const std::string& { return Friend(home).get<ModelRenderer>()->model(); };
    // Whoever has the same model leaves first, so that no two visitors look alike, even if the
    // same home is invited again.
    std::erase_if(_guests, [&](int other) { return modelOf(other) == modelOf(home); });
    _guests.insert(_guests.begin(), home);
    _guests.resize(std::min(_guests.size(), _visitors.size()));
    // Every guest moves on by one visitor, so all of them are dressed again, but only the new one
    // is seen to arrive.
    for (size_t i = 0; i < _guests.size(); i++)
        _visitors[i]->Come(Friend(_guests[i]), _homes[size_t(_guests[i])].greeting, isSeen && i == 0);
}
