#include "game/market/goods/OfferDialog.h"

DESCRIBE(OfferDialog) { NEEDED(_thumbnail, _txtName, _goPrice, _txtPrice) }

void OfferDialog::Construct(const Showpiece& thing, std::string_view question, std::string_view price,
                            std::function<void()> onConfirm) {
    UIPopupConfirm::Construct("Unlock Confirm", question, std::move(onConfirm), {}, price.empty());
    _thumbnail->setSprite(thing.Thumbnail);
    _txtName->setText(thing.Name);
    _goPrice->setActive(!price.empty());
    _txtPrice->setText(price);
}
