// The booths of the yard side by side, bent a little towards the eye. They play in turns, each far from the last one.
#pragma once
#include "engine/scene/Component.h"

class Booth;
class Template;

class BoothRow : public Component {
    COMPONENT(BoothRow, Component)
public:
    // One of each, from left to right. Those that stand there already only move.
    std::vector<Ref<Booth>> Show(const std::vector<Ref<Template>>& plans);
    float Width() const;     // metres
    Ref<Booth> Seat() const; // on whose roof the player's figure sits; none without booths
    // Where a booth stands: the first has the number 0. Between two of them, too.
    vec3 Place(float number) const;
    size_t Count() const { return row.size(); }
    void SetLamps(float light);

private:
    struct Standing {
        Ref<Template> plan;
        Ref<Booth> booth;
    };
    void onFrame() override;

    Ref<SceneObject> _left, _right; // what stands beside the row, however long it is
    float waiting = 0.6f;           // the first begins soon
    size_t turns = 0;               // that were played
    std::vector<Standing> row;
};
