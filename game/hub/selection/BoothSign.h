// The sign of a booth: it hangs where the eye sees the booth's foot, as large as the booth looks. Whoever presses it
// presses the booth.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"

class Booth;
class Template;

class BoothSign : public Component, public PointerDownHandler {
    COMPONENT(BoothSign, Component)
public:
    const Ref<Template>& Plan() const { return _booth; }
    const Ref<Booth>& HangsOn() const { return booth; }
    void Hang(const Ref<Booth>& booth, bool isSeat);
    bool IsOpen() const; // not still to come
    // The player begins here; a newcomer is shown how.
    void Invite(bool isNewcomer);

private:
    void onAfterFrame() override;
    void onPointerDown(const PointerEvent&) override;

    Ref<Template> _booth;
    Ref<SceneObject> _play, _hand;
    Ref<SceneObject> _corner; // of the roof: where somebody sits there, he is touched
    Ref<Booth> booth;
};
