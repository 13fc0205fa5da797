#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class Label;
}

// Counts down the remaining time of a sale. Hidden if the sale has no end, or one many years ahead.
class SaleTime : public Component {
public:
    void Show(const Shared<SaleItem>& sale, const Callback<>& over);
    void OnUpdate() override;

private:
    Ref<Label> LimitTimeText;
    int64_t m_End = 0, m_Written = 0; // Unix seconds
    Callback<> m_Over;
    DESCRIBED(SaleTime);
};
