#include "game/market/goods/OfferDialog.h"

DESCRIBE(OfferDialog) {
    NEEDED(_thumbnail, _txtName, _goPrice, _txtPrice)
    FIELDS(_imageFrame, _rarity)
}

void OfferDialog::Construct(const Showpiece& thing, std::string_view question, std::string_view price,
                            std::function<void()> onConfirm, std::string_view title) {
    UIPopupConfirm::Construct(title, question, std::move(onConfirm), {}, price.empty());
    _thumbnail->setSprite(thing.Thumbnail);
    _txtName->setText(thing.Name);
    _goPrice->setActive(!price.empty());
    _txtPrice->setText(price);
    if (_imageFrame) _imageFrame->setCandy(FactoryRarity::Get(thing.Rarity).Frame);
    if (_rarity) _rarity->Show(thing.Rarity);
}
