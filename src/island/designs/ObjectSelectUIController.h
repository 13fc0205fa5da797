#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

class IslandEditModeData;
class SelectBuildingHorizontalScrollViewController;

// The controls for changing the design of something on the island. The player tries designs, buys those that they lack,
// and keeps those that they own. If they leave with a design that they don't own, the old one comes back.
class ObjectSelectUIController : public Component {
public:
    // Returns false if the player leaves to look for materials.
    Task<bool> Select(Ref<IslandEditModeData> site, bool canClose = true);
    void Close() { m_End = End::Closed; }

private:
    enum class End : uint8_t { None, Closed, Elsewhere };

    void OnClickSelectButton(int32_t choiceId);
    void OnClickPutAway() { OnClickSelectButton(-1); }
    void OnClickBuy();
    Task<> Buy();

    Ref<SelectBuildingHorizontalScrollViewController> Designs;
    Ref<SceneObject> ButtonBack, ButtonBuy, BtnPutAway;
    Ref<IslandEditModeData> m_Site;
    End m_End = End::None;
    bool m_IsBuying = false;
    DESCRIBED(ObjectSelectUIController);
};
