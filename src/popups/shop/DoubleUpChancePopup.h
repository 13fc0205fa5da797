#pragma once

#include "popups/shop/SellingPopup.h"

namespace Define::Stage {
enum class EventType : int32_t;
}
namespace engine {
class Image;
}

// Offers to multiply the event points of a won stage by two or three for jewels.
class DoubleUpChancePopup : public SellingPopup {
public:
    // Returns true if the player has bought it. "give" grants the points in the same save. The product is the shop's
    // current offer for this event. It is sold only while isOfUse() returns true, which means that the player can still
    // use more points.
    static Task<bool> Show(Shared<Product> product, int32_t points, Define::Stage::EventType event,
                           std::function<void()> give, std::function<bool()> isOfUse = {});
    static int32_t TokenOf(Define::Stage::EventType event); // returns the item whose icon stands for the points

private:
    void InitPopup(const Shared<Product>& product, int32_t points, Define::Stage::EventType event);
    void OnClick_Buy() { StartTask(this, Buy()); }
    bool IsStillToBeHad() const override;
    Task<> Buy();
    Task<bool> AskServer() const; // for team battles: the server must multiply the points, too

    Ref<Image> BeforeToken, AfterToken;
    Ref<Label> Title, Before, After;
    Define::Stage::EventType m_Event{};
    int32_t m_Points = 0;
    std::function<void()> m_Give;
    std::function<bool()> m_IsOfUse;
    bool m_IsBuying = false, m_IsBought = false;
    DESCRIBED(DoubleUpChancePopup);
};
