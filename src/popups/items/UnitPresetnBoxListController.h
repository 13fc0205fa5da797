#pragma once

#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "save/items/Present.h"

namespace engine {
class Label;
}
class RewardUnit;
class TavroButton;

// A present in the box, with the first of its items.
class UnitPresetnBoxListController : public Component {
public:
    using PresentData = Data::User::Present::PresentData;

    void Setup(const Shared<PresentData>& present, const Callback<Shared<PresentData>>& receive);
    void OnUpdate() override;

private:
    void OnClickedReceive() { m_Receive(m_Present); }

    List<Ref<RewardUnit>> UnitControllerList;
    Ref<SceneObject> IconEtc; // there are more
    Ref<Label> DescriptionText, ExpirationText;
    Ref<TavroButton> ReceiveButton;

    Shared<PresentData> m_Present;
    Callback<Shared<PresentData>> m_Receive;
    DESCRIBED(UnitPresetnBoxListController);
};
