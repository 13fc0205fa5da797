/*
 * Finds a place where a material can be earned and takes the player there. The click handler tries
 * a tour first and an event second, and stops at the first one that reports success; if both fail,
 * it falls back to the stages. Events are looked up in a constant table that pairs a screen with a
 * check for the material. IsGivenByEvent uses the same lookup, so it agrees with what the button
 * finds in its second step.
 */
#include "home/missions/HomeMaterialTour.h"

#include "analytics/MenuLogs.h"
#include "design/DesignTables.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "design/missions/SubQuestData.h"
#include "events/ScheduleManager.h"
#include "home/HomeStates.h"
#include "home/puzzle/HomeStages.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/missions/SubQuest.h"
#include "session/StageContext.h"

namespace {

using S = HomeGame::STATE;

constexpr int32_t EnteredTour = 8, EnteredEvent = 17; // for the analytics

bool GoToTour(HomeGame& home, int32_t material) {
    const Shared<SubQuestData> table = GetTables().SubQuestMasterData;
    const Shared<SubQuestData::Set> tour = table ? table->GetMaterialTourSet(material) : nullptr;
    if (!tour) return false;
    ActionLog::Send_island_enter({.enter = EnteredTour});
    const auto unit = Data::UserData::Instance()->mSubQuest->GetUnitPerMaterialTour(tour->setid);
    // An index equal to the number of stages leaves nothing to play: with 5 stages, index 4 is the
    // last valid one. Returning false lets the click go on to the events.
    if (!unit || unit->StageIndex >= tour->stageidlist.Count()) return false; // the player hasn't unlocked it
    // The play button's handler takes no arguments, so the choice is handed over in the stage
    // context and must be complete before the call.
    StageContext& stage = GetStageContext();
    stage.SubQuestType = static_cast<int32_t>(SubQuestData::Set::SubQuestType::MaterialTour);
    stage.SubQuestStageId = tour->stageidlist[unit->StageIndex];
    stage.SubQuestSectionId = tour->sectionid;
    home.Stages->IsSubQuestPlayState = true;
    home.Stages->OnClick_SubQuestStagePlayButton();
    return true;
}

// The overload is chosen at compile time by the type of the event's data. Season passes name no
// such item, so for them Gives depends on the material list alone.
bool GivesInBox(const EventSeasonPassNSData&, int32_t) { return false; }
bool GivesInBox(const EventCoopMonsterBattleESData& event, int32_t material) {
    return event.BaseData->RewardBoxItemId == material;
}
bool GivesInBox(const EventSearchEventData& event, int32_t material) {
    return event.BaseData->RewardItemId == material;
}

// Both members are template arguments, so that each instance is a plain function whose address
// fits into Giver. Save is a getter that is called, Design a field that is read.
template <auto Save, auto Design>
bool Gives(const ScheduleManager& schedules, int32_t material) {
    const auto save = (schedules.*Save)();
    const auto& design = schedules.*Design;
    // The null checks must come first. An event also needs time left, since being open isn't taken
    // as enough.
    return save && design && save->IsOpen() && save->GetInvalidRemainTime() > 0 &&
           (GivesInBox(*design, material) ||
            design->EventMaterialItemList.Find([=](const auto& item) { return item->ItemId == material; }));
}

using Events = ScheduleManager;
// The order of the rows decides if several running events give the same material, because
// FindGiver returns the first match.
constexpr struct Giver {
    S Screen;
    bool (*Gives)(const ScheduleManager& schedules, int32_t material);
} Givers[] = {
    {S::SeasonPassNS, Gives<&Events::mCurrentSave_SeasonPassNS, &Events::mCurrentSchedule_SeasonPassNSData>},
    {S::CoopMonsterBattleES,
     Gives<&Events::mCurrentSave_CoopMonsterBattleES, &Events::mCurrentSchedule_CoopMonsterBattleESData>},
    {S::CoopMonsterBattleNS,
     Gives<&Events::mCurrentSave_CoopMonsterBattleNS, &Events::mCurrentSchedule_CoopMonsterBattleNSData>},
    {S::SearchEvent, Gives<&Events::mCurrentSave_SearchEvent, &Events::mCurrentSchedule_SearchEventData>},
};

// Returns the event that gives the material now, or null.
const Giver* FindGiver(int32_t material) {
    if (!ScheduleManager::IsExist()) return nullptr;
    // An event whose screen the home doesn't have is passed over even if it gives the material,
    // since GoToEvent changes to that screen.
    for (const Giver& event : Givers)
        if (HomeStates::Find(event.Screen) && event.Gives(*ScheduleManager::Instance(), material)) return &event;
    return nullptr;
}

bool GoToEvent(HomeGame& home, int32_t material) {
    const Giver* event = FindGiver(material);
    if (!event) return false;
    ActionLog::Send_island_enter({.enter = EnteredEvent});
    home.ChangeState(event->Screen);
    return true;
}

} // namespace

bool HomeMaterialTour::IsGivenByEvent(int32_t material) { return FindGiver(material); }

void HomeMaterialTour::OnClick_GoToMaterialTourButton(HomeGame& home, int32_t material) {
    // While the home is busy, the click does nothing at all, not even the fallback below.
    if (home.IsBusy() || GoToTour(home, material) || GoToEvent(home, material)) return;
    home.Stages->CanPlayMasterQuest() ? home.Stages->OnClick_MasterStagePlayButton()
                                      : home.Stages->OpenNormalPlayPopup();
}
