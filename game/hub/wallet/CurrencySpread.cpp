/*
 * Builds and runs one fly-in as a single timeline. Construct aims the flight, chooses the places
 * where icons burst, and gives each icon its own stretch of the sequence: pop up, dip, fly,
 * arrive. The amount's text runs on a second sequence. When the main one completes, Finish posts
 * the end event and destroys the object. Positions come in as screen points and are turned into
 * the space of the icons' root, so moving that root carries everything in flight.
 */
#include "game/hub/wallet/CurrencySpread.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Element.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"

DESCRIBE(CurrencySpreadConfig) {
    FIELDS(_type, _prototype, _vfxEnd, _sfxEnd, _controlStart, _controlEnd, _fadeInDuration, _fadeOutDuration,
           _sequenceDelay, _sequenceDuration, _backDuration, _backDistance, _scaleDuration, _scaleEase, _flyDuration,
           _flyDelay, _flyCurve)
}
DESCRIBE(CurrencySpread) {
    NEEDED(_spawnPointRoot, _textCount, _textGroup, _config)
    FIELDS(_spawnPoints, _randomSpawnRect, _fromStart)
}

void flyToWallet(CurrencyType type, double amount) {
    flyToWallet(type, amount, vec3(glm::floor(Interface::screenSize() / 2.f), 0), CurrencySpreadMode::Random);
}

void CurrencySpread::Construct(vec3 start, vec3 destination, double amount, bool isBlackScreen,
                               CurrencySpreadMode mode) {
    _mode = mode;
    // Aim comes first: it places the root that Local measures from, and sets the control points
    // that AddIcon needs.
    Aim(start, destination);
    _sequence = sequence().interval(_config->sequenceDelay());
    Ref<Graphic> backdrop = get<Graphic>();
    if (backdrop) {
        // The alpha it was set up with is kept as the goal of the fade, before it is cleared.
        float dark = backdrop->alpha();
        backdrop->setEnabled(isBlackScreen);
        backdrop->setAlpha(0);
        _sequence.insert(0, fadeTo(backdrop, dark, _config->fadeInDuration()));
    }
    const std::vector<vec3> places = Places(start);
    // Five icons have four pauses: over 1 second they start 0.25 apart. A single icon would
    // otherwise divide by zero; Places returns at least one, so the subtraction cannot wrap round.
    const float pauses = float(std::max<size_t>(places.size() - 1, 1));
    for (size_t i = 0; i < places.size(); i++) AddIcon(float(i) * _config->sequenceDuration() / pauses, places[i]);
    // Appended after all icons were inserted, so the dark lifts once the last has landed.
    if (backdrop) _sequence.append(fadeTo(backdrop, 0, _config->fadeOutDuration()));
    _sequence.unscaled().onComplete([this] { Finish(); });
    ShowAmount(amount);
}

void CurrencySpread::Follow(Ref<SceneObject> goal) {
    _goal = goal;
    // Starting from the present place keeps the first frame from seeing a jump.
    _goalPlace = goal->position();
}
void CurrencySpread::onFrame() {
    if (!_goal) return;
    const vec3 before = std::exchange(_goalPlace, _goal->position());
    // The tweens work in local space, so shifting the root by the goal's own movement moves their
    // ends along without rebuilding them.
    if (before != _goalPlace) _spawnPointRoot->setPosition(_spawnPointRoot->position() + _goalPlace - before);
}

void CurrencySpread::Aim(vec3 start, vec3 destination) {
    _spawnPointRoot->setPosition(start);
    _spawnPointRoot->setLocalPosition(_spawnPointRoot->localPosition() * vec3(1, 1, 0));
    _desination = Local(destination);
    const float side = start.x < destination.x ? 1 : -1; // the way bows to the outside
    // Only the size of the configured x counts. For a start left of the goal, the first control
    // point lies to the right of the icon's place and the second to the left of the goal.
    _controlStart = _config->controlStart();
    _controlStart.x = side * std::abs(_controlStart.x);
    _controlEnd = _config->controlEnd();
    _controlEnd.x = -side * std::abs(_controlEnd.x);
}

std::vector<vec3> CurrencySpread::Places(vec3 start) {
    std::vector<vec3> places;
    if (_mode == CurrencySpreadMode::Random) {
        const vec3 middle(glm::floor(Interface::screenSize() * 0.5f), 0);
        _source = Local(_fromStart ? start : middle);
        // Three icons for each spawn point, and three if there are none.
        places = GenerateUniformScreenPoints(3 * std::max(1, int(_spawnPoints.size())));
        // The grid was laid out for the whole screen; this moves it so that the screen's middle
        // falls on the source. Unless _fromStart is set, the shift is zero.
        for (vec3& place : places) place = Local(place) + _source - Local(middle);
    } else
        for (const Ref<SceneObject>& point : _spawnPoints) places.push_back(Local(point->position()));
    if (places.empty()) places.push_back(vec3(0));
    // Otherwise the icons would appear in the order of the grid or of the list.
    effectRandom.shuffle(places);
    return places;
}

vec3 CurrencySpread::Local(vec3 screenPoint) const { return _spawnPointRoot->toLocal(screenPoint) * vec3(1, 1, 0); }

void CurrencySpread::AddIcon(float at, vec3 place) {
    Ref<SceneObject> icon = World::instantiate(_config->prototype(), _spawnPointRoot);
    if (!icon) return;
    place += vec3(effectRandom.inDisc() * 100.0f, 0);
    icon->setLocalEuler({0, 0, float(effectRandom.range(-30, 30))});
    icon->setLocalScale(vec3(0));
    float popTime = _config->scaleDuration();
    if (_mode == CurrencySpreadMode::Random) {
        // Here the icon grows while it travels from the source, in a third of the time.
        popTime /= 3;
        icon->setLocalPosition(_source);
        _sequence.insert(at, moveTo(icon, place, popTime).ease(Ease::OutSine));
    } else
        icon->setLocalPosition(place);
    _sequence.insert(at, scaleTo(icon, 1, popTime).ease(_config->scaleEase()));
    // From here on `at` moves along the icon's own timeline. With a scale duration of 0.3 and a
    // delay of 0.1, the dip begins 0.2 after the start in Random mode, and 0.4 after it otherwise.
    at += popTime + _config->flyDelay();

    vec3 dip = place - vec3(0, _config->backDistance(), 0);
    // Down and back are two loops, hence twice the duration below; the icon is at its place again
    // when the flight starts.
    _sequence.insert(at, moveTo(icon, dip, _config->backDuration()).loops(2, LoopKind::BackAndForth));
    at += 2 * _config->backDuration();

    // Two control points and the end; the curve starts where the icon is.
    std::vector<vec3> way{place + _controlStart, _desination + _controlEnd, _desination};
    _sequence.insert(at, movePath(icon, way, PathKind::Bezier, _config->flyDuration()).ease(_config->flyCurve()));
    _sequence.insert(at, rotateTo(icon, vec3(0), _config->flyDuration()));
    _sequence.callAt(at + _config->flyDuration(), [this, icon] { Arrive(icon); });
}

void CurrencySpread::Arrive(Ref<SceneObject> icon) {
    icon->setActive(false);
    // Only the first arrival makes the flash; later icons find it there and just play the sound.
    if (!_flash && _config->vfxEnd()) {
        _flash = World::instantiate(_config->vfxEnd(), &object());
        _flash->setPosition(icon->position());
    }
    AudioManager::Play(_config->sfxEnd(), false);
}

// The amount pops up where the reward was earned, rises by its own height, and fades.
void CurrencySpread::ShowAmount(double amount) {
    Ref<SceneObject> text = &_textGroup->object();
    _textCount->setText("+" + UtilsNumber::FormatPoint_CompactRounded(amount, 2));
    // In Random mode the text stays hidden, though its sequence runs all the same.
    text->setActive(_mode == CurrencySpreadMode::FixedPoints);
    text->setPosition(_spawnPointRoot->position());
    text->setLocalScale(vec3(0));
    Ref<Rect> rect = text->get<Rect>();
    // Read after the text was placed, since the rise counts from there. With a line of 40 it
    // climbs 10 in the first second, then up to 100 in the half second in which it fades.
    float line = rect ? rect->size().y : 1, height = text->localPosition().y;
    _sequenceText = sequence()
                        .append(scaleTo(text, 1, 0.3f).ease(Ease::Linear))
                        .append(moveAxisTo(text, Axis::Y, height + 0.25f * line, 1).ease(Ease::Linear))
                        .append(moveAxisTo(text, Axis::Y, height + 2.5f * line, 0.5f).ease(Ease::Linear))
                        .join(fadeTo(_textGroup, 0, 0.5f))
                        .unscaled();
}

void CurrencySpread::Finish() {
    // Posted while the object and its config still exist.
    StaticBus<Event_Currency_SpreadEnd>::Post({_config->Type()});
    World::destroy(&object());
}
void CurrencySpread::onDestroy() {
    // Needed if the object goes before its time: the callbacks hold `this`. The text's sequence
    // may also outlast the main one.
    _sequence.kill();
    _sequenceText.kill();
}

// The middles of as many cells as it needs, row by row from the bottom left.
std::vector<vec3> CurrencySpread::GenerateUniformScreenPoints(int count) const {
    vec2 screen = Interface::screenSize(), corner = vec2(_randomSpawnRect.x, _randomSpawnRect.y) * screen;
    // The smallest square grid that holds them all: 12 points take 4 columns and fill 3 of 4 rows.
    // With the default rectangle the first middle lies at 0.2 of the width and 0.175 of the
    // height.
    int side = int(std::ceil(std::sqrt(float(count))));
    vec2 cell = vec2(_randomSpawnRect.z, _randomSpawnRect.w) * screen / float(side);
    std::vector<vec3> points;
    for (int i = 0; i < count; i++)
        points.push_back(vec3(corner + (vec2(float(i % side), float(i / side)) + 0.5f) * cell, 0));
    return points;
}
