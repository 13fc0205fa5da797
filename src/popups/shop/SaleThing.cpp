#include "popups/shop/SaleThing.h"

#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/SalePicture.h"
#include "ui/buttons/PreviewButton.h"

COMPONENT(SaleThing, FIELD(Icon), FIELD(Mark), FIELD(Number), FIELD(Amount), FIELD(Jewel));

namespace {

Text CountOf(const ShopItemDatas::Item& item, bool isTag, bool isJewel) {
    if (item.IsUniqueItem()) return "";
    const Text time = item.type == ShopItemDatas::Item::ItemType::Normal
                          ? ItemHelper::ConvertInfinityAbbreviationText(item.itemid)
                          : Text("");
    if (!time.IsEmpty()) return time;
    return (isTag && !isJewel ? "×" : "") + item.NumString();
}

} // namespace

void SaleThing::Show(const Shared<ShopItemDatas::Item>& item, const Text& picture) {
    GetSceneObject()->SetActive(static_cast<bool>(item));
    if (!item) return;
    if (picture.IsEmpty()) SalePicture::Show(Icon, *item);
    else SalePicture::Show(Icon, picture);
    if (Mark) SalePicture::ShowMark(Mark, item.Get());
    const bool isJewel = SalePicture::IsJewel(*item);
    const Text count = CountOf(*item, static_cast<bool>(Amount), isJewel);
    Number->SetText(count);
    if (Amount) Amount->SetActive(!count.IsEmpty());
    if (Jewel) Jewel->SetActive(isJewel);
    if (const Ref<PreviewButton> preview = GetComponent<PreviewButton>()) {
        const List<int32_t> shown = SalePicture::PreviewOf({item});
        preview->SetItems(shown);
        preview->SetEnabled(!shown.IsEmpty());
    }
}
