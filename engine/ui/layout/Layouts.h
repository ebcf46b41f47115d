// Puts the children in a row, a column or a grid. Switched off, it leaves them where they are.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Rect.h"

class Layout : public Influence {
    COMPONENT(Layout, Influence)
public:
    void layOutNow(); // each frame does so anyway; for code that goes on to read places

protected:
    // Places the children in the given room, which begins at the top left, and returns how much of it they take.
    virtual vec2 lay(const std::vector<Ref<Rect>>& children, const Box& room) = 0;
    void put(const Ref<Rect>& child, vec2 topLeft) const;

    vec2 _spacing{0};
    vec4 _padding{0};                           // left, top, right, bottom
    Anchor _align{{0, 1}, {0, 1}};              // where the children stand when there is room left
    bool _fitWidth = false, _fitHeight = false; // takes the size of its content

private:
    void arrange() override { layOutNow(); }
};

class RowLayout : public Layout {
    COMPONENT(RowLayout, Layout)
    vec2 lay(const std::vector<Ref<Rect>>& children, const Box& room) override;
};

class ColumnLayout : public Layout {
    COMPONENT(ColumnLayout, Layout)
    vec2 lay(const std::vector<Ref<Rect>>& children, const Box& room) override;
};

class GridLayout : public Layout {
    COMPONENT(GridLayout, Layout)
    vec2 lay(const std::vector<Ref<Rect>>& children, const Box& room) override;
    vec2 _cell{100};
    int _columns = 0; // as many as fit when 0
};
