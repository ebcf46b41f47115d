#include "game/market/goods/OfferDialog.h"

#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"

DESCRIBE(OfferDialog) {
    NEEDED(_txtName, _goPrice, _txtPrice)
    FIELDS(_imageFrame, _rarity)
}

void OfferDialog::Construct(const Showpiece& thing, std::string_view question, std::string_view price,
                            std::function<void()> onConfirm, std::string_view title, std::function<void()> onRefuse) {
    UIPopupConfirm::Construct(title, question, std::move(onConfirm), std::move(onRefuse), price.empty());
    Show(thing, price);
}
void OfferDialog::Ask(std::string_view title, std::string_view question, const Showpiece& thing,
                      std::function<void()> onConfirm, std::function<void()> onRefuse) {
    auto confirm = [this, onConfirm = std::move(onConfirm)] { CloseThen(onConfirm); };
    UIPopupConfirm::Construct(title, question, confirm, std::move(onRefuse), false);
    Show(thing, "");
}
void OfferDialog::CloseThen(std::function<void()> next) {
    Popup()->onCloseEnd.addOnce(Popup().get(), std::move(next));
    CloseForGood();
}
void OfferDialog::Show(const Showpiece& thing, std::string_view price) {
    SetThumbnail(thing.Thumbnail);
    _txtName->setText(thing.Name);
    _goPrice->setActive(!price.empty());
    _txtPrice->setText(price);
    if (_imageFrame) _imageFrame->setCandy(FactoryRarity::Get(thing.Rarity).Frame);
    if (_rarity) _rarity->Show(thing.Rarity);
}
