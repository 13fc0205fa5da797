#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventData.h"
#include "save/SectionFile.h"
#include "save/TimeMarks.h"
#include "save/events/EventSaves.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/SubQuest.h"

namespace Data {
namespace {

// Limits the waiting times of tap events to those in their design.
void BringBackFinds(const User::Island& island) {
    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    if (!table) return;
    for (const Shared<User::Island::TapEventData>& find : island.TapEventDataList)
        if (const auto info = find ? table->GetTapEventInfo(static_cast<int32_t>(find->Id)) : nullptr)
            find->NextTapTime = std::min(find->NextTapTime, DateTimeUtil::NowSeconds() + info->revivalsec);
}

} // namespace

void UserData::BringBackTimes() {
    // Tickets and tours are corrected by any clock, since they are also refilled offline.
    mItem->BringBackTicketTime();
    mSubQuest->BringBackRecoverTimes();
    if (!DateTimeUtil::IsServerTimeKnown()) return; // the device's clock may be wrong itself

    for (const SectionFile& file : SectionFile::All())
        if (const Shared<SaveSection> section = file.Get(*this))
            TimeMarks::BringBack(file.Record, dynamic_cast<void*>(section.Get()));
    BringBackFinds(*mIsland);
    if (mEventSaves) mEventSaves->BringBackMonsters();
}

} // namespace Data
