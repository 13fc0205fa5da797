#pragma once

#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/Task.h"
#include "island/IslandManager.h"
#include "island/companions/HiddenCompanions.h"
#include "shop/ItemSale.h"

class IslandEditIcon3DController;
class IslandEditModeData;

// The designs in which the player builds the island.
class IslandDesigns : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Design = IslandSelectBuildingData::IslandSelectBuildingInfo;

    // The icons over all places that can be changed, while the island is edited.
    List<Ref<IslandEditIcon3DController>> EditUI3DList = List<Ref<IslandEditIcon3DController>>::Empty();
    Callback<Ref<IslandEditModeData>> OnSelectSite; // called when the player taps an icon
    List<Ref<IslandEditModeData>> Sites() const;    // all places that can be changed
    void UpdateEditUI();
    void DestroyEditUIAll();
    // True if the player could buy a design that they lack, for any place.
    bool IsExistExchangableBuilding() const;

    // Returns the place for which the player chooses a design when this step is made, or null.
    Ref<IslandEditModeData> SiteOf(int32_t progressId) const;
    // Exists while the player tries designs. The view shows the place above the lower half of the window, and all
    // characters are hidden.
    class Trying {
    public:
        Trying(IslandManager& island, const IslandEditModeData& site);

    private:
        HiddenCompanions m_Hidden;
    };
    // Lets the player try the designs in their place. Returns -1 if they would rather not build.
    Task<int32_t> SelectDesign(int32_t progressId, Ref<IslandEditModeData> site);
    // Buys the design if the player lacks it, and stores the choice. The caller saves it together with the rest of the
    // step. Returns false if the player can't pay.
    static bool Take(int32_t progressId, const IslandEditModeData& site, int32_t choiceId);
    // Chooses the first design for a place whose design the story of a step asks for, until the player has answered.
    static void TakeFirst(int32_t progressId, int32_t section, int32_t place);

    // Builds a design that the player has just bought elsewhere, and looks at it when no dialog is open.
    static void Build(int32_t item);

    static constexpr int32_t ForFirstTicket = 80005; // the design that a lesson lets the player take with a ticket
    static ItemSale SaleOf(const Design& design);
    // Tells what the player lacks for the design. Returns true if they leave to look for it.
    static Task<bool> TellShortage(const Design& design);
    static void GiveFreeDesigns(const IslandEditModeData& site);

private:
    // Filled by the first call of Sites().
    mutable List<Ref<IslandEditModeData>> m_All = List<Ref<IslandEditModeData>>::Empty();
    int32_t m_Round = 0; // counts the rounds of icons, so that those that load too late are dropped
};
