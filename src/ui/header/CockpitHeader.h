#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class HeaderCounter;
class HeartFrame;

// The counters along the upper edge: hearts, jewels and acorns, and the materials that a dialog asks for. One that can
// be refilled has a button, as soon as somebody listens to it:
//     header->SetCallBack({this, &Shop::OpenHearts}, {this, &Shop::OpenJewels}, {});
class CockpitHeader : public Component {
public:
    void SetCallBack(const Callback<>& heartcb, const Callback<>& jewelcb, const Callback<>& acorncb);

    // Where that flies to which the player gets.
    Ref<Transform> GetTransformHeart() const;
    Ref<Transform> GetTransformJewel() const;
    Ref<Transform> GetTransformAcorn() const;

    // With its taps, at once.
    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }
    // Before the island's first step there is nothing to be done with the others.
    void SetShowAcornOnly(bool isOnly);
    bool IsShowAcornOnly() const { return m_IsAcornOnly; }
    // Buttons that refill them.
    void HideContentsButton_Heart() { m_Heart.IsWanted = false; }
    void ShowContentsButton_Heart() { m_Heart.IsWanted = true; }
    void HideContentsButton_Jewel() { m_Jewel.IsWanted = false; }
    void ShowContentsButton_Jewel() { m_Jewel.IsWanted = true; }
    void HideContentsButton_Acorn() { m_Acorn.IsWanted = false; }
    void ShowContentsButton_Acorn() { m_Acorn.IsWanted = true; }

    void ShowJewels(bool areShown);

    // Tickets of the month take the place of the jewels.
    void ChangeContentsButton_JemToVipTicket() { ShowTickets(true); }
    void ChangeContentsButton_VipTicketToJem() { ShowTickets(false); }
    void SetNumContentsButton_VipTicket(int32_t num);

    // Materials of the island, in the order in which they are added.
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
    Ref<HeaderCounter> Jewels, Acorns, VipTickets, Material; // the last one is copied
    Ref<SceneObject> HeartBuyButton, JewelBuyButton, AcornBuyButton;
    Refill m_Heart, m_Jewel, m_Acorn;
    List<Ref<HeaderCounter>> m_Materials;
    bool m_IsAcornOnly = false;
    DESCRIBED(CockpitHeader);
};
