#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class DLTextureLoader;

// The banner of an offer that ends: how often the player can still buy it, and how much time is left, in whole days,
// hours or minutes.
class OfferBanner : public Component {
public:
    static constexpr int64_t Endless = 2'145'884'399; // Unix seconds

    void Show(const Text& picture, int32_t count, int64_t end); // of the web; count -1 for as often as one likes
    void OnUpdate() override;

private:
    Ref<DLTextureLoader> Banner;
    Ref<Label> TextCount, TextTime;
    int64_t m_End = Endless, m_Written = 0;
    DESCRIBED(OfferBanner);
};
