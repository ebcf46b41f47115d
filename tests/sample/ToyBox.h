// A little game that uses each part of the engine's heart once. tests/plays/toybox.play plays it.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"

class Text;

struct JarSave {
    RECORD(JarSave)
    Saved<CValue<int>> coins;
};

// Keeps its coins in a file, whatever happens to the game.
class CoinJar : public Component {
    COMPONENT(CoinJar, Component)
public:
    void add(int coins);
    SceneEvent _onFull;

private:
    void onCreate() override;
    void onPause(bool paused) override;
    void onDestroy() override { write(); }
    void write();
    void show();

    int _size = 10;
    Ref<Text> _label;
    JarSave save;
    int coins() const { return save.coins->value(); }
};

// Slides open, and back the same way.
class Drawer : public Component {
    COMPONENT(Drawer, Component)
public:
    void toggle();
    bool open() const { return isOpen; }

private:
    Ref<SceneObject> _board;
    float _way = 300;
    Tween slide;
    bool isOpen = false;
    int closings = 0;
};

// Says its word every second, as long as somebody can see it.
class Parrot : public Component {
    COMPONENT(Parrot, Component)
    void onEnable() override;
    Task<> talk();

    std::string _word;
    Ref<Text> _speech;
    int said = 0;
};

// Plays on while scenes change.
class MusicBox : public Component {
    COMPONENT(MusicBox, Component)
    void onCreate() override;
    std::string heard; // the scenes it came through
};

class Door : public Component {
    COMPONENT(Door, Component)
public:
    void go();

private:
    std::string _to;
};
