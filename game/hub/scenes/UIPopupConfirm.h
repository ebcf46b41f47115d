// Asks whether something is to be done.
//
//   Ref<UIPopupConfirm> dialog = UIPopupConfirm::Create();
//   dialog->Construct("Unlock New Map", "Unlock Desert ?", [dialog] { ... dialog->Popup()->Close(); }, {}, true);
#pragma once
#include <functional>

#include "game/hub/shared/PopupPart.h"

class Button;
class Image;
class Text;
struct Sprite;

class UIPopupConfirm : public PopupPart {
    COMPONENT(UIPopupConfirm, PopupPart)
public:
    static Ref<UIPopupConfirm> Create(); // opens one; none when the game has no such popup

    // Confirming leaves the dialog open, for whoever asked to close it; refusing closes it.
    void Construct(std::string_view title, std::string_view description, std::function<void()> onConfirm,
                   std::function<void()> onRefuse, bool useAdsIcon);
    void SetThumbnail(const Sprite& thumbnail); // what it is about, for those who can't read yet
    void Warn();                                // confirming takes something away, and is red
    void SetWithinReach(bool isWithinReach);    // else it is grey; a press still tells why

protected:
    void onCreate() override; // classes that override it call it first

private:
    void ButtonYes_Onclick();
    void ButtonNo_OnClick();

    Ref<Text> _txtTitle, _txtDescription;
    Ref<Image> _thumbnail;
    Ref<Button> _btnYes, _btnNo;
    Ref<SceneObject> _goNormal, _goAds; // the two looks of the confirming button
    Ref<SceneObject> _goTick, _goBin;   // its sign without a video
    std::function<void()> _onConfirm, _onRefuse;
};
