#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class SaleLimit;
class SaleThing;
class SaleTime;
class TavroButton;

// A sale on a board of its own: a large picture, the contents, and how long and how often it can be bought.
class JemStoreItemSale : public Component {
public:
    using Sale = Shared<SaleItem>;

    void Show(const Sale& sale, const Callback<const Sale&>& buy);

private:
    void ShowContents();
    void ShowCompanion(const ShopItemDatas::Item* item); // null hides the companion
    void OnClick_Buy() { m_Buy(m_Sale); }
    void OnClick_BuildingInfo();
    void OnClick_InfoItem();           // explains boosters and similar items
    void OnClick_InfoResidentMewkin(); // explains companions

    Ref<Image> Picture;
    Ref<SaleThing> Single; // replaces the picture if there is a single item
    List<Ref<SaleThing>> Things;
    Ref<SceneObject> Contents, BuildingInfo, InfoItem;
    Ref<SceneObject> Companion; // a live model, which also replaces the picture
    Ref<SaleTime> LimitTime;
    Ref<SaleLimit> LimitNum;
    Ref<Label> Words, MewkinName, Price;
    Ref<TavroButton> Buy;
    Sale m_Sale;
    Callback<const Sale&> m_Buy;
    DESCRIBED(JemStoreItemSale);
};
