// Buttons that do something by themselves.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/core/components/CachedComponent.h"

class Button;
class Popup;
namespace UI {
class View;
}

// The base of all that happens on a click. Stands on the button's own object, or above it.
class UIButtonBase : public CachedComponent {
    COMPONENT(UIButtonBase, CachedComponent)
public:
    Ref<Button> button() const;

protected:
    void onCreate() override; // classes that override it call it first
    virtual void Button_OnClick() {}

private:
    mutable Ref<Button> _button;
};

class UIButtonLoadScene : public UIButtonBase {
    COMPONENT(UIButtonLoadScene, UIButtonBase)
    void Button_OnClick() override;
    int _sceneIndex = 0;
};

class UIButtonReloadScene : public UIButtonBase {
    COMPONENT(UIButtonReloadScene, UIButtonBase)
    void Button_OnClick() override;
};

class UIButtonOpenPopup : public UIButtonBase {
    COMPONENT(UIButtonOpenPopup, UIButtonBase)
public:
    Ref<Popup> SpawnPopup();
    Event<Ref<Popup>> eventSpawnPopup;

protected:
    void Button_OnClick() override;
    virtual void HandleSpawnPopup(Ref<Popup> popup) {}

private:
    Ref<Template> _popup;
};

class UIButtonOpenView : public UIButtonBase {
    COMPONENT(UIButtonOpenView, UIButtonBase)
public:
    Event<Ref<UI::View>> eventViewOpened; // with none when there was no view to be had

protected:
    void Button_OnClick() override { OpenView().forget(); }
    virtual void OnViewOpened(Ref<UI::View> view) {}

private:
    Task<> OpenView();
    AssetRef _view;
};

class UIButtonOpenURL : public UIButtonBase {
    COMPONENT(UIButtonOpenURL, UIButtonBase)
    void Button_OnClick() override;
    std::string _strURL; // http or https
};

class UIButtonSpawnObject : public UIButtonBase {
    COMPONENT(UIButtonSpawnObject, UIButtonBase)
    void Button_OnClick() override;
    Ref<Template> _template;
};
