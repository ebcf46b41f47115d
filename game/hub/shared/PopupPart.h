// The base of what a popup does; stands on the popup's own object.
#pragma once
#include "engine/scene/Component.h"

class Popup;

class PopupPart : public Component {
    COMPONENT(PopupPart, Component)
public:
    Ref<::Popup> Popup() const;
    // Now, or as soon as it has opened; also when only code may close it.
    void CloseForGood();
    bool IsClosing() const;

protected:
    // Whether Close() would close it now: popups don't while they are still opening. A press that is going to close it
    // does nothing before.
    bool CanClose() const;

private:
    mutable Ref<::Popup> _popup;
};
