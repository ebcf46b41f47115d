#include "game/hub/moments/MomentStage.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Joystick.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/moments/MomentLight.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

DESCRIBE(MomentStage) {
    NEEDED(_canvas, _cover, _words, _light, _held)
    OPERATIONS(IsBusy)
    d.order(10); // after all that moves the eye and leans the player
}

void MomentStage::Add(Ref<MomentKit> kit, MomentOptions options) {
    if (kit->halts)
        for (const Ref<Joystick>& stick : World::findAll<Joystick>()) stick->reset();
    if (kit->halts || kit->atStall) _touch.ignoreFingers();
    _waiting.push_back({kit, std::move(options), PopupManager::Top()});
}

void MomentStage::Say(const std::string& moment, const std::string& words) {
    if (!_kit || _kit->address() != moment) return;
    _words->setText(words);
    _said = _time;
}

void MomentStage::End(const std::string& moment) {
    if (!_kit || _kit->address() != moment) return;
    _way = 0;
    _time = _kit->seconds;
    ShowWords(); // no more
    ShowLight();
}

void MomentStage::onAfterFrame() {
    const float dt = Frame::isHeld() ? 0 : gameClock.unscaledDeltaTime;
    const bool isStopped = gameClock.timeScale == 0; // by a window that he reads: it has the screen to itself
    if (_kit && IsOver()) {
        if (_isTouched) std::erase_if(_waiting, [](const NextMoment& one) { return one.GoesOn(); });
        End();
        if (_waiting.empty())
            for (const Ref<Joystick>& stick : World::findAll<Joystick>()) stick->takeUp();
    }
    if (!_kit && !_waiting.empty() && !isStopped && _waiting.front().IsDue(_figure, dt)) {
        NextMoment next = std::move(_waiting.front());
        _waiting.pop_front();
        Begin(std::move(next));
    }
    _figure.turnBack();
    QuietScreen();
    if (!_kit) return;
    if (isStopped) _isTouched = _isLeft = true;
    Feel(dt);
    const float before = _time;
    _time += SceneLoaderPlus::IsUnderWay() ? 0 : dt;
    if (_kit->slow > 0) Slow(_time < _kit->slow);
    PlayImpacts(before);
    MoveEye(dt); // also behind a curtain, which opens on its view
    Turn(dt);
    ShowWords();
    ShowLight();
    ShowThing();
}

// Who has taken over wholly needs no more of it.
bool MomentStage::IsOver() const {
    if (_way > 0 && !IsCutShort()) return false;
    return _time >= _kit->seconds || (_isLeft && _spoken <= 0);
}

// The next one begins with its own view, so the eye needn't come back between them.
bool MomentStage::IsCutShort() const { return !_isLeft && !_waiting.empty() && _waiting.front().BeginsThere(); }

void MomentStage::QuietScreen() {
    if (_rest < 1 || _kit) {
        // From afar the rest of the screen comes back along with the eye.
        const bool isWanted = (_isTouched || _isLeft) && !(_kit && _kit->eye.leavesHero && IsEyeAway());
        const bool isQuiet = _kit && _kit->quiet && !isWanted && (_time < _kit->seconds - 0.1f || !_waiting.empty());
        _rest = moveTowards(_rest, isQuiet ? 0 : 1, gameClock.unscaledDeltaTime / 0.2f);
        Interface::fadeBelow(_canvas->order(), _rest);
        UINotificationText::SetSeen(_rest > 0.5f); // one voice at a time
    }
    const bool hidesWindow = PopupManager::Top() && PopupManager::Top() != _window;
    if (hidesWindow && _kit && !_kit->quiet) _isLeft = true;
    if (hidesWindow && _isLeft) _isTouched = true; // he reads it at once
    _cover->setActive(_rest < 0.8f && !_isTouched && hidesWindow);
}

void MomentStage::PlayImpacts(float before) const {
    const vec3 place = _options.place.value_or(Middle() - axisUp * 0.7f);
    for (const auto& [at, impact] : _kit->impacts)
        if (const float when = float(at) / 1000; _time > when && before <= when) Impact::play(impact, place);
}

void MomentStage::MoveEye(float dt) {
    const MomentEye::Place& eye = _kit->eye;
    const float glides = eye.leavesHero ? 1 : 0.45f; // seconds, for who wants his own
    if (_isLeft)
        _way -= dt / glides;
    else if (_time > _kit->seconds - eye.back / 1000 && !IsCutShort())
        _way -= 1000 / eye.back * dt;
    else
        _way += 1000 / std::max(eye.there, 1.f) * dt;
    _way = clamp01(_way);
    _eye.show(Middle(), ease(Ease::InOutSine, _way));
}

void MomentStage::Begin(NextMoment next) {
    _kit = next.kit;
    _options = std::move(next.options);
    _time = _said = 0;
    _window = next.window;
    _isTouched = false;
    _spoken = 1;
    // Who steers has his own eye, and all else goes with him.
    _isLeft = next.RunsOn() || (!_kit->halts && _touch.steers());
    _touch.ignoreFingers();
    std::optional<vec3> hero;
    if (_options.place && _figure) hero = _figure.soles();
    MomentEye::Place eye = _kit->eye;
    eye.turn = _options.turn.value_or(eye.turn);
    _eye.begin(eye, Middle(), hero);
    _way = _kit->eye.there > 0 ? 0 : 1;
    if (_kit->quiet && _way == 1) _rest = 0; // nothing is seen yet that could fade
    _words->setText(_options.words.empty() ? _kit->words : _options.words);
    if (!_options.place || _kit->cheersAside) _figure.cheer(_kit->gesture, true);
    const AssetRef thing = _options.thing.empty() ? _kit->holds : _options.thing;
    if (!thing.empty()) _figure.lift(thing, _held);
}

void MomentStage::End() {
    _figure.cheer(_kit->gesture, false);
    Slow(false);
    _eye.end();
    _figure.letGo();
    _touch.forget();
    _kit = nullptr;
}

void MomentStage::onDestroy() {
    if (_kit) End();
    Interface::fadeBelow(0, 1);
    UINotificationText::SetSeen(true);
}

vec3 MomentStage::Middle() const {
    constexpr float half = 0.8f; // metres, of the player
    return _options.place ? *_options.place : _figure ? _figure.soles() + axisUp * half : vec3(0);
}

// By a touch that counts: until he has seen what some are about he still taps for what he was doing.
bool MomentStage::IsCalledBack() const {
    constexpr float surprise = 1, holds = 0.3f; // seconds, the first since the eye is there
    const bool hasSeen = _time > _kit->eye.there / 1000 + surprise;
    return _touch.steers() && (!_kit->halts || hasSeen || _touch.seconds() > holds);
}

bool MomentStage::IsComingBack() const { return _isLeft || _time > _kit->seconds - _kit->eye.back / 1000; }
bool MomentStage::IsEyeAway() const {
    constexpr float near = 0.4f; // of its way back: from there on he is seen well
    if (!_kit) return false;
    return _kit->eye.leavesHero ? !IsComingBack() || _way > near : _way > near && (_isLeft || IsCalledBack());
}

void MomentStage::Feel(float dt) {
    _touch.feel(dt);
    if (IsCalledBack()) _isTouched = _isLeft = true;
    _spoken = moveTowards(_spoken, _isTouched ? 0 : 1, dt / 0.2f);
}

// Counted from the upper edge, as all words. Those about another place lie still at the lower edge, whatever he does,
// or over the bars that are seen there.
float MomentStage::AtHisFeet(const Camera& eye) const {
    constexpr float under = 60, height = 95, bars = 80; // units
    const Ref<Rect> screen = _canvas->get<Rect>();
    if (_options.place) return height + bars * _rest - screen->size().y;
    const vec2 soles = screen->toLocal(vec2(eye.toScreen(_figure ? _figure.soles() : Middle())));
    return std::max(soles.y - under - screen->size().y / 2, height - screen->size().y);
}

void MomentStage::ShowWords() const {
    constexpr float pops = 0.28f, leaves = 0.5f, fades = 0.2f, dips = 0.2f; // seconds; a share of their size
    const float since = _time - float(_kit->wordsFrom) / 1000;
    _words->object().setActive(since > 0 && !_words->text().empty());
    const Ref<Camera> eye = Camera::main();
    const float high = _kit->isLow && eye ? AtHisFeet(*eye) : -float(_kit->wordsAt);
    _words->get<Rect>()->setAnchoredPosition({_kit->wordsAside, high});
    const float again = _said > 0 ? lerp(1 - dips, 1.f, ease(Ease::OutBack, clamp01((_time - _said) / pops))) : 1;
    _words->object().setLocalScale(vec3(ease(Ease::OutBack, clamp01(since / pops)) * again));
    _words->setAlpha(_spoken * clamp01((_kit->seconds - leaves + fades - _time) / fades));
}

void MomentStage::ShowLight() const {
    constexpr float comes = 0.25f, goes = 0.4f; // seconds
    const float part = _spoken * clamp01(std::min(_time / comes, (_kit->seconds - _time) / goes));
    _light->Shine(Middle(), _kit->light, _kit->shade, part);
}

void MomentStage::ShowThing() {
    constexpr float pops = 0.3f, turns = 35, pace = 3.5f; // seconds; degrees to both sides; radians a second
    constexpr float high = 0.35f;                         // metres
    const float part = clamp01(std::min(_time, _kit->seconds - _time) / pops);
    const float thrown = Thrown();
    _figure.showThing(ease(Ease::OutBack, part), _eye.heading() + turns * std::sin(_time * pace), 360 * thrown,
                      4 * high * thrown * (1 - thrown));
}

// From his hands, 0, back to them, 1: once for each throw.
float MomentStage::Thrown() const {
    constexpr float each = 0.7f, flies = 0.55f; // seconds
    const float since = _time - _kit->throwsFrom;
    return since < 0 || since > each * float(_kit->throws) ? 0 : std::min(std::fmod(since, each) / flies, 1.f);
}

// His face to the eye that sees him, unless he walks.
void MomentStage::Turn(float dt) {
    const bool isSeen = !_options.place || (_kit->cheersAside && _kit->eye.distance > 0 && !_kit->eye.leavesHero);
    if (!_figure || !isSeen || _kit->gesture.empty()) return;
    const bool walks = dt > 0 && glm::length(_figure.moved()) > dt;
    _figure.cheer(_kit->gesture, !walks && _time < _kit->seconds - 0.2f);
    _figure.turn(!walks && !_isLeft && _time <= _kit->seconds - 0.3f, Heading(), dt);
}
float MomentStage::Heading() const {
    constexpr float turns = 0.5f; // seconds
    const float shown = _kit->back > 0 ? 1 - ease(Ease::InOutSine, clamp01((_time - _kit->back) / turns)) : 0;
    constexpr float whirl = 0.5f; // part of the throw: his back is only to be guessed
    const float spun = ease(Ease::InOutCubic, clamp01((Thrown() - 0.5f) / whirl + 0.5f));
    return _eye.heading() + _kit->aside + 360 * spun + 180 * shown;
}

// Whoever stops the game, or lets it go on, is right.
void MomentStage::Slow(bool isSlow) {
    constexpr float pace = 0.3f;
    if (gameClock.timeScale == (isSlow ? 1 : pace)) gameClock.timeScale = isSlow ? pace : 1;
}
