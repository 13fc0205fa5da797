#pragma once

#include "popups/shop/SellingPopup.h"

namespace Define::Stage {
enum class EventType : int32_t;
}
namespace engine {
class Image;
}

// The points that a won stage has just brought for an event, twice or three times for jewels.
class DoubleUpChancePopup : public SellingPopup {
public:
    // True when the player has paid. The points are given in the same step. The product is what the shop offers for it
    // now. It is sold as long as "isOfUse" answers that more points bring something.
    static Task<bool> Show(Shared<Product> product, int32_t points, Define::Stage::EventType event,
                           std::function<void()> give, std::function<bool()> isOfUse = {});
    static int32_t TokenOf(Define::Stage::EventType event); // the item by which its points show

private:
    void InitPopup(const Shared<Product>& product, int32_t points, Define::Stage::EventType event);
    void OnClick_Buy() { StartTask(this, Buy()); }
    bool IsStillToBeHad() const override;
    Task<> Buy();
    Task<bool> AskServer() const; // where others count the points, too

    Ref<Image> BeforeToken, AfterToken;
    Ref<Label> Title, Before, After;
    Define::Stage::EventType m_Event{};
    int32_t m_Points = 0;
    std::function<void()> m_Give;
    std::function<bool()> m_IsOfUse;
    bool m_IsBuying = false, m_IsBought = false;
    DESCRIBED(DoubleUpChancePopup);
};
