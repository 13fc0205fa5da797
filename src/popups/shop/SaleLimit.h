#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class SaleItem;

// Shows how often a sale can still be bought. Hidden if there is no limit.
class SaleLimit : public Component {
public:
    void Show(const SaleItem& sale);

private:
    Ref<Label> LimitNumText;
    DESCRIBED(SaleLimit);
};
