/*
 * Fills the icon, mark and quantity of one item and sets up its preview. Icon and Number are
 * required, while Mark, Amount, Jewel and the preview button may be missing and are tested before
 * use.
 */
#include "popups/shop/SaleThing.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/SalePicture.h"
#include "ui/buttons/PreviewButton.h"

COMPONENT(SaleThing, FIELD(Icon), FIELD(Mark), FIELD(Number), FIELD(Amount), FIELD(Jewel));

void SaleThing::Show(const Shared<ShopItemDatas::Item>& item, const Text& picture) {
    GetSceneObject()->SetActive(static_cast<bool>(item));
    if (!item) return;
    if (picture.IsEmpty()) SalePicture::Show(Icon, *item);
    else SalePicture::Show(Icon, picture);
    if (Mark) SalePicture::ShowMark(Mark, item.Get());
    const Text count = SalePicture::CountOf(*item, Amount ? "×" : "");
    Number->SetText(count);
    if (Amount) Amount->SetActive(!count.IsEmpty());
    if (Jewel) Jewel->SetActive(SalePicture::IsJewel(*item));
    if (const Ref<PreviewButton> preview = GetComponent<PreviewButton>()) {
        const List<int32_t> shown = SalePicture::PreviewOf({item});
        preview->SetItems(shown);
        // PreviewOf gives an empty list for items without a preview, which disables the button.
        preview->SetEnabled(!shown.IsEmpty());
    }
}
