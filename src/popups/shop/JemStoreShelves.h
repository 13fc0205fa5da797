#pragma once

#include "engine/values/Vector2.h"
#include "popups/shop/JemStoreItem.h"
#include "shop/sales/StoreGoods.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// One side of the jewel store, which scrolls horizontally: large cards, and small items in two rows. The widgets of a
// sale are created when it first becomes visible, so hundreds of sales cost no more than the visible ones.
class JemStoreShelves : public Component {
public:
    using Sale = StoreGoods::Sale;

    void Fill(const StoreGoods& goods, const Callback<const Sale&>& buy);
    void ShowEmpty();                  // explains why there is nothing to buy, once that is certain
    bool Shows(int32_t product) const; // returns true if the product is in view
    void OnLateUpdate() override;

private:
    struct Place {
        Sale What;
        Ref<JemStoreItem> Like; // the template
        Vector2 At, Size;       // At is the middle, measured from the upper left corner
        Ref<JemStoreItem> Item; // null until it is in view for the first time
    };
    void Add(const List<Sale>& sales, const Ref<JemStoreItem>& like, int rows);
    void SetUp(Place& place) const;

    Ref<JemStoreItem> Pass, Banner, Large, Small; // templates
    List<Ref<SceneObject>> Boards;                // the shelves below the small items
    Ref<SceneObject> Empty;
    Ref<Label> Away; // says that the payment store can't be reached

    std::vector<Place> m_Places;
    Callback<const Sale&> m_Buy;
    float m_Width = 0, m_Seen = -1; // width of all places; left edge of the last view

    DESCRIBED(JemStoreShelves);
};
