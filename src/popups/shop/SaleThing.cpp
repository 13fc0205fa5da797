#include "popups/shop/SaleThing.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/SalePicture.h"
#include "ui/buttons/PreviewButton.h"

COMPONENT(SaleThing, FIELD(Icon), FIELD(Mark), FIELD(Number));

void SaleThing::Show(const Shared<ShopItemDatas::Item>& item) {
    GetSceneObject()->SetActive(static_cast<bool>(item));
    if (!item) return;
    SalePicture::Show(Icon, *item);
    if (Mark) SalePicture::ShowMark(Mark, item.Get());
    Number->SetText(item->IsUniqueItem() ? Text("") : item->NumString());
    if (const Ref<PreviewButton> preview = GetComponent<PreviewButton>()) {
        const List<int32_t> shown = SalePicture::PreviewOf({item});
        preview->SetItems(shown);
        preview->SetEnabled(!shown.IsEmpty());
    }
}
