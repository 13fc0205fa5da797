#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

class IslandEditModeData;
class SelectBuildingHorizontalScrollViewController;

// The player changes the design of something that stands on the island: tries one after another, buys what he lacks,
// and keeps what he owns. Whoever leaves with a design that he doesn't own gets the old one back.
class ObjectSelectUIController : public Component {
public:
    // False when the player leaves to look for materials.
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
