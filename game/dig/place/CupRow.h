// A row of stone cups, one for each way down that the next world costs. They turn to gold as he earns them, and come
// nearer to the row's beginning, where content shows what waits there. With the last one that leaps to the pad from
// which he travels.
#pragma once
#include "engine/scene/Component.h"
#include "engine/task/Task.h"

class ModelRenderer;
class Template;
class WorldConfig;

namespace DiggerMode::Character {
class RideHome;
}

class CupRow : public Component {
    COMPONENT(CupRow, Component)
public:
    int Gilded() const { return gilded; }

private:
    void onFirstFrame() override;
    void onFrame() override;
    int Earned() const; // of the cups in the row
    bool IsFull() const { return gilded == int(cups.size()); }
    Task<> Open();

    Ref<Template> _cup;        // one of them
    std::string _stone, _gold; // its models: one that he lacks, one that he has
    Ref<SceneObject> _goal;    // at the row's beginning
    Ref<SceneObject> _stand;   // of that, beside the pad from which he travels; its scale is a factor
    vec3 _step{0.8f, 0, 0};    // metres from one to the next

    Ref<WorldConfig> next;
    Ref<DiggerMode::Character::RideHome> ride; // they turn as soon as he is up there to see it
    std::vector<Ref<ModelRenderer>> cups;
    bool isOpen = false; // the way there, once and for all
    int gilded = 0;
    double nextAt = 0; // seconds: one after the other
};
