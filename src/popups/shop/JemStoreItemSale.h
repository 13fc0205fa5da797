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

// A sale on a board of its own: a large picture of it, all that it contains, and how long and how often it can be had.
class JemStoreItemSale : public Component {
public:
    using Sale = Shared<SaleItem>;

    void Show(const Sale& sale, const Callback<const Sale&>& buy);

private:
    void ShowContents();
    void ShowCompanion(const ShopItemDatas::Item* item); // nothing for none
    void OnClick_Buy() { m_Buy(m_Sale); }
    void OnClick_BuildingInfo();
    void OnClick_InfoItem();           // what boosters and their like do
    void OnClick_InfoResidentMewkin(); // what companions do

    Ref<Image> Picture;
    Ref<SaleThing> Single; // in place of the picture, where there is one thing
    List<Ref<SaleThing>> Things;
    Ref<SceneObject> Contents, BuildingInfo, InfoItem;
    Ref<SceneObject> Companion; // alive, in place of the picture too
    Ref<SaleTime> LimitTime;
    Ref<SaleLimit> LimitNum;
    Ref<Label> Words, MewkinName, Price;
    Ref<TavroButton> Buy;
    Sale m_Sale;
    Callback<const Sale&> m_Buy;
    DESCRIBED(JemStoreItemSale);
};
