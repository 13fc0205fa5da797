#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class CanvasGroup;
class RawImage;
} // namespace engine

// The stall on the beach in which dialogs of the market stand: what only wide and what only tall windows have, the bay
// behind it, and its keeper.
class MarketStall : public Component {
public:
    void OnEnable() override { OnUpdate(); }
    void OnUpdate() override;

private:
    void CoverWithBay() const;
    void ShowKeeper() const;

    List<Ref<SceneObject>> WideOnly, TallOnly;
    List<Ref<RawImage>> Bays;
    List<Ref<CanvasGroup>> Keeper; // and what she says
    DESCRIBED(MarketStall);
};
