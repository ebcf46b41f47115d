// On the button by which he uses his tool: once he holds another one, the hand there soon shows him how to try it.
#pragma once
#include "game/market/goods/GoodsWatch.h"

class Good;
class HandHint;

class NewTool : public GoodsWatch {
    COMPONENT(NewTool, GoodsWatch)
    void Look() override;

    Ref<HandHint> _hand;
    Ref<Good> _held;
};
