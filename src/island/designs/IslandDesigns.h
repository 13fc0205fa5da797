#pragma once

#include "design/island/IslandSelectBuildingData.h"
#include "engine/async/Task.h"
#include "island/IslandManager.h"
#include "island/companions/HiddenCompanions.h"
#include "shop/ItemSale.h"

class IslandEditIcon3DController;
class IslandEditModeData;

// In which designs the player builds the island.
class IslandDesigns : public IslandConcern {
public:
    using IslandConcern::IslandConcern;
    using Design = IslandSelectBuildingData::IslandSelectBuildingInfo;

    // While the island is edited, something floats over each place that can be changed.
    List<Ref<IslandEditIcon3DController>> EditUI3DList = List<Ref<IslandEditIcon3DController>>::Empty();
    Callback<Ref<IslandEditModeData>> OnSelectSite; // the player has tapped one of them
    List<Ref<IslandEditModeData>> Sites() const;    // all that can be changed
    void UpdateEditUI();
    void DestroyEditUIAll();
    // Some place has a design that the player lacks and can pay.
    bool IsExistExchangableBuilding() const;

    // Where a step lets the player choose, or none.
    Ref<IslandEditModeData> SiteOf(int32_t progressId) const;
    // While the player tries designs: the place stands over what the lower half of the window shows, and nobody stands
    // before it.
    class Trying {
    public:
        Trying(IslandManager& island, const IslandEditModeData& site);

    private:
        HiddenCompanions m_Hidden;
    };
    // Lets the player see the designs in their place. -1 when he would rather not build.
    Task<int32_t> SelectDesign(int32_t progressId, Ref<IslandEditModeData> site);
    // Buys the design if the player lacks it, and keeps the choice. The caller writes the save with what belongs to it.
    // False when it can't be paid.
    static bool Take(int32_t progressId, const IslandEditModeData& site, int32_t choiceId);
    // Where the story of a step asks for the design, the first one stands until the player has answered.
    static void TakeFirst(int32_t progressId, int32_t section, int32_t place);

    // What the player has just bought elsewhere stands in its place at once, and is looked at when no dialog is open.
    static void Build(int32_t item);

    static constexpr int32_t ForFirstTicket = 80005; // the design that a lesson lets the player take with a ticket
    static ItemSale SaleOf(const Design& design);
    // Tells what is missing for the design. True when the player leaves to look for it.
    static Task<bool> TellShortage(const Design& design);
    static void GiveFreeDesigns(const IslandEditModeData& site);

private:
    mutable List<Ref<IslandEditModeData>> m_All = List<Ref<IslandEditModeData>>::Empty(); // found at the first question
    int32_t m_Round = 0; // an icon that loads while the next ones are made comes too late
};
