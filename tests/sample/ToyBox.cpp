/*
 * Holds small toys that each use one part of the engine: a saved counter, a tween that runs both
 * ways, a coroutine, an object that outlives its scene, and a scene change.
 */
#include "tests/sample/ToyBox.h"

#include "engine/base/Format.h"
#include "engine/describe/Record.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"

DESCRIBE(JarSave) { FIELDS(coins) }
DESCRIBE(CoinJar) {
    FIELDS(_size, _label, _onFull)
    OPERATIONS(add, coins)
}

void CoinJar::onCreate() {
    // A save that can't be read is set aside, and the jar carries on without it.
    if (auto bytes = dataFiles().read("CoinJar"); bytes && !loadRecord(save, *bytes)) dataFiles().setAside("CoinJar");
    save.coins.init(0);
    save.coins->eventValueChanged.add(this, &CoinJar::show);
    show();
}
void CoinJar::add(int more) {
    int before = coins();
    save.coins->setValue(std::min(_size, before + more));
    // Calls only on the step that fills the jar. With a size of 10, adding 5 to 8 stops at 10 and
    // calls; adding more doesn't call again.
    if (before < _size && coins() == _size) _onFull();
}
void CoinJar::show() {
    _label->setText(format("{} of {}", coins(), _size));
    Ref<SceneObject> label = &_label->object();
    // Ends the earlier punch first, so that quick changes don't scale the label twice at once.
    Tween::killAll(label, true);
    tween(punchScale(label, vec3(0.2f), 0.3f));
}
void CoinJar::onPause(bool paused) {
    if (paused) write();
}
void CoinJar::write() { dataFiles().replace("CoinJar", saveRecord(save)); }

DESCRIBE(Drawer) {
    FIELDS(_board, _way, closings)
    OPERATIONS(toggle, open)
}
void Drawer::toggle() {
    // The tween is built once and kept. Later toggles only turn it round, even halfway, so the
    // board's two ends never drift.
    if (!slide.active()) {
        vec3 out = _board->localPosition() + axisRight * _way;
        slide = tween(moveTo(_board, out, 0.3f).ease(Ease::OutBack)).keep().endWith(this);
        slide.onRewound([self = Ref<Drawer>(this)] { self->closings++; });
    }
    isOpen = !isOpen;
    if (isOpen)
        slide.forwards();
    else
        slide.backwards();
}

DESCRIBE(Parrot) { FIELDS(_word, _speech, said) }
void Parrot::onEnable() { routine(talk()); }
Task<> Parrot::talk() {
    for (;;) {
        co_await seconds(1);
        _speech->setText(format("{} {}", _word, ++said));
    }
}

DESCRIBE(MusicBox) { FIELDS(heard) }
void MusicBox::onCreate() {
    // The search finds this one too, so more than one means an older box exists.
    if (World::findAll<MusicBox>().size() > 1) return World::destroy(&object()); // the first one is still playing
    object().keepAcrossScenes();
    Scenes::loaded.add(this, [this](const SceneInfo& scene) { heard += (heard.empty() ? "" : " ") + scene.name; });
}

DESCRIBE(Door) {
    FIELDS(_to)
    OPERATIONS(go)
}
void Door::go() { Scenes::load(_to); }
