/*
 * Makes texts about the player's island from the save, the design tables and the wording for the
 * language. NextStep and Rank return null if there is nothing to tell, and the text functions turn
 * that into a closing message or an empty text.
 */
#include "island/IslandTexts.h"

#include "assets/LocalizeManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandGrowthData.h"
#include "engine/text/Format.h"
#include "island/IslandTime.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace IslandTexts {
namespace {

// Progress is an index into progressList: after step 4, entry 5 is next. A missing table gives
// null just like a finished island.
Shared<IslandData::ProgressData> NextStep() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const int32_t next = Data::UserData::Instance()->mIsland->GetProgressNow() + 1;
    return table && next < table->progressList.Count() ? table->progressList[next] : nullptr;
}

// Null also while the number of saved cats is not known.
Shared<IslandGrowthData::RankUpData> Rank() {
    const Shared<IslandGrowthData> table = GetTables().IslandGrowthMasterData;
    const Nullable<int32_t> saved = IslandHooks::SavedMewkinCount();
    return table && saved.HasValue() ? table->GetRankupDataLastFromReleaseMewkinNum(saved.Value()) : nullptr;
}

} // namespace

bool IsCompleteProgressOfSelectedIsland() { return !NextStep(); }

Text GetStringProgressText() {
    const auto next = NextStep();
    return next ? next->LocalizeText() : LocalizeManager::GetWording("ISLAND_EPISODE_COMPLETE");
}

Text GetStringProgressPrice() {
    const auto next = NextStep();
    return next ? Format("{0}", next->price) : Text("");
}

Text GetStringIslandName() {
    // The id is padded to three digits, so island 7 looks up ISLAND_NAME_007.
    return LocalizeManager::GetWording(Format("ISLAND_NAME_{0:D3}", Data::UserData::Instance()->mIsland->SelectId));
}

Text GetStringClock() {
    const float hour = IslandTime::Hour();
    const int32_t whole = static_cast<int32_t>(hour);
    // Both casts cut off the remainder: 13.75 reads 13:45, and 13.99 reads 13:59.
    return Format("{0:D2}:{1:D2}", whole, static_cast<int32_t>((hour - static_cast<float>(whole)) * 60));
}

Text GetSectionName(int32_t id) { return LocalizeManager::GetWording(Format("ISLAND_SECTION_NAME_{0:D6}", id)); }
Text GetAreaName(int32_t id) { return LocalizeManager::GetWording(Format("ISLAND_AREA_NAME_{0:D6}", id)); }

Text GetIslandRankName() {
    const auto rank = Rank();
    return rank ? rank->LocalizeRankName() : Text("");
}

Text GetIslandRankDiscription() {
    const auto rank = Rank();
    if (!rank) return "";
    const Text text = rank->LocalizeRankDiscription();
    // Only some descriptions have a place for the number. Rank has already checked that the count
    // has a value.
    return text.Contains("{0}") ? Format(text.View(), IslandHooks::SavedMewkinCount().Value()) : text;
}

} // namespace IslandTexts
