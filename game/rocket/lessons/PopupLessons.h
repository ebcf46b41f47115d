// What newcomers are shown in popups: where the first egg hatches, and how to get to the next space.
#pragma once
#include "engine/ui/elements/Button.h"
#include "game/hub/shared/PopupPart.h"

class ZTL_EggLesson : public PopupPart {
    COMPONENT(ZTL_EggLesson, PopupPart)
    void onCreate() override;
    void onFirstFrame() override;

    Ref<Button> _btnHatch;
};

class ZTL_SpaceLesson : public PopupPart {
    COMPONENT(ZTL_SpaceLesson, PopupPart)
    void onCreate() override;
    void Show();
};
