#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class HeaderCounter;
class HeartFrame;

// The counters at the top of the screen: hearts, jewels, acorns, and the materials that a dialog needs. A counter has a
// button to get more if it has a callback:
//     header->SetCallBack({this, &Shop::OpenHearts}, {this, &Shop::OpenJewels}, {});
class CockpitHeader : public Component {
public:
    void SetCallBack(const Callback<>& heartcb, const Callback<>& jewelcb, const Callback<>& acorncb);

    // These are the targets for rewards that fly to the counters.
    Ref<Transform> GetTransformHeart() const;
    Ref<Transform> GetTransformJewel() const;
    Ref<Transform> GetTransformAcorn() const;

    // Shows the header at once, and lets it take taps.
    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }
    // Hides all counters except the acorns, for the time before the island's first step, when the others are of no use.
    void SetShowAcornOnly(bool isOnly);
    bool IsShowAcornOnly() const { return m_IsAcornOnly; }
    // These hide and show the buttons to get more.
    void HideContentsButton_Heart() { m_Heart.IsWanted = false; }
    void ShowContentsButton_Heart() { m_Heart.IsWanted = true; }
    void HideContentsButton_Jewel() { m_Jewel.IsWanted = false; }
    void ShowContentsButton_Jewel() { m_Jewel.IsWanted = true; }
    void HideContentsButton_Acorn() { m_Acorn.IsWanted = false; }
    void ShowContentsButton_Acorn() { m_Acorn.IsWanted = true; }

    void ShowJewels(bool areShown);

    // Shows the subscription's tickets in place of the jewels.
    void ChangeContentsButton_JemToVipTicket() { ShowTickets(true); }
    void ChangeContentsButton_VipTicketToJem() { ShowTickets(false); }
    void SetNumContentsButton_VipTicket(int32_t num);

    // Adds a counter for a material of the island, after those that were added before.
    void AddShowMaterialNumArea(int32_t itemId, bool showName);
    void AllHideMaterialNumArea();

    void OnUpdate() override;

private:
    struct Refill {
        Callback<> Tapped;
        bool IsWanted = true;
    };
    void SetVisible(bool isVisible);
    void ShowTickets(bool areShown);
    void OnClickHeart() { m_Heart.Tapped(); }
    void OnClickJewel() { m_Jewel.Tapped(); }
    void OnClickAcorn() { m_Acorn.Tapped(); }

    Ref<HeartFrame> Hearts;
    Ref<HeaderCounter> Jewels, Acorns, VipTickets, Material; // Material is the template of the counters for materials
    Ref<SceneObject> HeartBuyButton, JewelBuyButton, AcornBuyButton;
    Refill m_Heart, m_Jewel, m_Acorn;
    List<Ref<HeaderCounter>> m_Materials;
    bool m_IsAcornOnly = false;
    DESCRIBED(CockpitHeader);
};
