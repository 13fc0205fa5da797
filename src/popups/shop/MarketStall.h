#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class RawImage;
} // namespace engine

// The market stall behind the shop's dialogs. It switches the parts for wide and tall windows, fits the bay in the
// background, and hides the shopkeeper while she appears in another dialog.
class MarketStall : public Component {
public:
    void OnEnable() override { OnUpdate(); }
    void OnUpdate() override;

private:
    void CoverWithBay() const;
    void ShowKeeper() const;

    List<Ref<SceneObject>> WideOnly, TallOnly;
    List<Ref<RawImage>> Bays;
    List<Ref<CanvasGroup>> Keeper; // the shopkeeper and her speech bubble
    DESCRIBED(MarketStall);
};
