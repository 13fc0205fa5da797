#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class DLTextureLoader;

// The banner of a limited offer. It shows how often the player can still buy it, and the remaining time in whole days,
// hours or minutes.
class OfferBanner : public Component {
public:
    static constexpr int64_t Endless = 2'145'884'399; // Unix seconds; an offer with this end has no limit

    void Show(const Text& picture, int32_t count, int64_t end); // the picture's URL; a count of -1 for no limit
    void OnUpdate() override;

private:
    Ref<DLTextureLoader> Banner;
    Ref<Label> TextCount, TextTime;
    int64_t m_End = Endless, m_Written = 0;
    DESCRIBED(OfferBanner);
};
