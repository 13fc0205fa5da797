#pragma once

#include "engine/async/Task.h"
#include "shop/sales/SaleItem.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class HeaderCounter;

// The moment after jewels were bought: they leap out of the heap, one after the other, to where they are counted. It
// goes by itself, or with a tap.
class MarketThanks : public PopupBase {
public:
    static Task<> Show(Shared<SaleItem> sale);
    // The same, and then a list of all that the player has got.
    static Task<> HandOver(Shared<SaleItem> sale);

    // While it exists, the counters leave out the jewels that the player gets in the shop.
    class HeldBack;

    void ScaleFit() override {} // its frame does

private:
    void InitPopup(const SaleItem& sale);
    Task<> Celebrate();
    void Leap(int32_t index, int32_t worth);

    Ref<Image> Picture, Gem;
    Ref<Label> More;
    Ref<HeaderCounter> Jewels;
    int32_t m_Jewels = 0;
    DESCRIBED(MarketThanks);
};

class MarketThanks::HeldBack {
public:
    HeldBack();
    ~HeldBack();
    HeldBack(const HeldBack&) = delete;

private:
    inline static int32_t s_Alive = 0;
    Subscription m_Hears;
};
