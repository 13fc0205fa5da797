#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class PreviewButton;
class SaleLimit;
class SaleThing;
class SaleTime;
class TavroButton;

// A sale on the shelves of the jewel store. There is a template "JemStoreItem…" for each kind: a banner, a card for a
// set, and a small one for a single item.
class JemStoreItem : public Component {
public:
    using Sale = Shared<SaleItem>;

    void Show(const Sale& sale, const Callback<const Sale&>& buy);
    const Sale& Shown() const { return m_Sale; }

private:
    void ShowPicture();
    void ShowFirstItem();
    void ShowPrice();
    void OnClick_Buy() { m_Buy(m_Sale); }
    void OnClick_Goods();

    Ref<Image> Picture, Mark;
    Ref<Label> Title, Words, Price, Number;
    Ref<SceneObject> Amount, Jewel, Free, Popular, Film, Notice;
    List<Ref<SaleThing>> Things;
    Ref<SaleTime> LimitTime;
    Ref<SaleLimit> LimitNum;
    Ref<TavroButton> Buy;
    Ref<PreviewButton> Goods;

    Sale m_Sale;
    Callback<const Sale&> m_Buy;
    DESCRIBED(JemStoreItem);
};
