#pragma once

#include "engine/values/Vector2.h"
#include "popups/shop/JemStoreItem.h"
#include "shop/sales/StoreGoods.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine

// One side of the jewel store, which scrolls sideways: cards, and single things two above each other. A sale gets its
// place on the shelves when it is about to be seen, so hundreds cost no more than those in view.
class JemStoreShelves : public Component {
public:
    using Sale = StoreGoods::Sale;

    void Fill(const StoreGoods& goods, const Callback<const Sale&>& buy);
    void ShowEmpty();                  // where there is nothing to buy, and why, once that is certain
    bool Shows(int32_t product) const; // it is in view
    void OnLateUpdate() override;

private:
    struct Place {
        Sale What;
        Ref<JemStoreItem> Like; // the template
        Vector2 At, Size;       // from the upper left corner to its middle
        Ref<JemStoreItem> Item; // once it has been seen
    };
    void Add(const List<Sale>& sales, const Ref<JemStoreItem>& like, int rows);
    void SetUp(Place& place) const;

    Ref<JemStoreItem> Pass, Banner, Large, Small; // templates
    List<Ref<SceneObject>> Boards;                // below the single things
    Ref<SceneObject> Empty;
    Ref<Label> Away; // the store can't be reached

    std::vector<Place> m_Places;
    Callback<const Sale&> m_Buy;
    float m_Width = 0, m_Seen = -1; // of all, and where the view began

    DESCRIBED(JemStoreShelves);
};
