#pragma once

#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class SaleItem;

// How often a sale can still be bought. It hides where that doesn't matter.
class SaleLimit : public Component {
public:
    void Show(const SaleItem& sale);

private:
    Ref<Label> LimitNumText;
    DESCRIBED(SaleLimit);
};
