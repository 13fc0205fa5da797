/*
 * Builds the menu's rows for reports, materials, medals and crystals from the design tables and
 * the player's save. A builder starts with an empty list, skips what doesn't apply to this player,
 * and fills in icon and texts; those that read a design table return the empty list if it isn't
 * loaded. Reports and crystals also use lists of unconfirmed ids in the save to mark new entries.
 * The counts are copied into the rows, so a page must be built again to show later changes.
 */
#include "popups/island/IslandMenuPages.h"

#include "assets/LocalizeManager.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MirelReportData.h"
#include "design/island/IslandData.h"
#include "design/island/IslandMaterialData.h"
#include "design/stories/MasterQuestMemoryStoryData.h"
#include "engine/text/Format.h"
#include "popups/island/PictureBook.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

#include <algorithm>
#include <vector>

// The pages of cats and creatures are in PictureBookPages.cpp.
namespace IslandMenuPages {
namespace {

using MenuSave = Data::User::Player::IslandMenuSaveData;

const Data::UserData& Save() { return *Data::UserData::Instance(); }

// Sets Num, so these rows show a count, unlike reports and crystals, which keep the default of -1.
// The caller adds the texts to the returned row, which is already in the list.
Shared<IslandMenuRow> AddItem(Rows& rows, int32_t item) {
    rows.Add(New<IslandMenuRow>());
    rows.Last()->Id = item;
    rows.Last()->Icon = ItemHelper::GetIconSpriteKeyAndName(item);
    rows.Last()->Num = Save().mItem->GetItemNum(item);
    return rows.Last();
}

// Marks the row as new until the player has selected it.
void Announce(IslandMenuRow& row, const Shared<MenuSave>& menu) {
    row.IsNew = menu->UnConfirmedIdList.Contains(row.Id);
    // The callback holds the save list and gets the id as its argument, so it doesn't need the
    // row. Remove succeeds just while the id is still listed, so selecting the same row again
    // doesn't save the player data again.
    row.OnSeen = {Process, [menu](int32_t id) {
                      if (menu->UnConfirmedIdList.Remove(id)) Data::UserData::Instance()->SavePlayerData();
                  }};
}

} // namespace

Rows Reports() {
    auto rows = Rows::Empty();
    const Shared<MirelReportData> table = GetTables().MirelReportMasterData;
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    if (!table || !steps) return rows;
    std::vector<Shared<MirelReportData::Info>> reports;
    for (const auto& report : table->infolist) {
        const auto cat = MewkinData::Find(report->mewkinid);
        // Keeps a report if its cat is known and listed in the picture book, and if its release
        // condition is a step of this island. The code below relies on this: it uses the results
        // of MewkinData::Find and GetProgressDataFromObjectName without testing them for null.
        if (cat && PictureBook::IsListed(*cat) && steps->GetProgressIdFromObjectName(report->releasecondition) >= 0)
            reports.push_back(report);
    }
    // The masterid decides between equal sortids, because std::ranges::sort doesn't keep the order
    // of equal elements.
    std::ranges::sort(reports, {}, [](const auto& report) { return std::pair(report->sortid, report->masterid); });
    for (const auto& report : reports) {
        const bool isWritten = Save().mIsland->IsPassedProgressKey(report->releasecondition);
        const auto row = New<IslandMenuRow>();
        row->Id = report->masterid;
        row->Icon = ItemHelper::GetIconSpriteKeyAndName(isWritten ? report->mewkinid : report->dirtymewkinid, false,
                                                        ItemHelper::ItemType::Mewkin);
        row->IsOpen = row->CanSelect = isWritten;
        rows.Add(row);
        // A report that isn't written yet names the episode that releases it. It gets no cat name,
        // no picture and no mark as new, so nothing about its content shows early.
        if (!isWritten) {
            const Text section = steps->GetProgressDataFromObjectName(report->releasecondition)->missionkeyword;
            row->Title = LocalizeManager::GetWording("ISLAND_UI_UNKNOWN_NAME");
            row->Detail = Format(LocalizeManager::GetWording("ISLAND_UI_RELEASE_CONDITIONS_001"),
                                 LocalizeManager::GetWording("ISLAND_EPISODE_" + section));
            continue;
        }
        row->Title = report->LocalizeTitle();
        row->Detail = report->LocalizeDetail();
        row->Name = MewkinData::Find(report->mewkinid)->LocalizeMewkinName();
        // The id is padded to four digits: 37 gives "photo_0037".
        row->Picture = Format("photo_{0:D4}", report->mewkinid);
        Announce(*row, Save().mPlayer->IslandMenuData);
    }
    return rows;
}

Rows Materials() {
    auto rows = Rows::Empty();
    const Shared<IslandMaterialData> table = GetTables().IslandMaterialMasterData;
    if (!table) return rows;
    for (const auto& material : table->infolist) {
        // The test is HasIslandMaterialItem and not the count, unlike in Honors, where a count of
        // 0 hides the row.
        if (!Save().mItem->HasIslandMaterialItem(material->id)) continue;
        const auto row = AddItem(rows, material->id);
        row->Title = material->LocalizedName();
        row->Detail = material->LocalizedDetail();
    }
    return rows;
}

Rows Honors() {
    constexpr int32_t First = 200, Last = 299;
    auto rows = Rows::Empty();
    // Medals have no table here: each id of the range, both ends included, is looked up in the
    // save, and the rows come out in the order of the ids.
    for (int32_t id = First; id <= Last; ++id) {
        if (Save().mItem->GetItemNum(id) <= 0) continue;
        const auto row = AddItem(rows, id);
        row->Title = ItemHelper::GetName(id);
        row->Detail = LocalizeManager::GetWording(Format("MEDAL_DESCRIPTION_{0:D3}", id));
    }
    return rows;
}

// Shards fill one crystal after the other, and each complete crystal tells a story.
Rows Crystals() {
    auto rows = Rows::Empty();
    const Shared<MasterQuestMemoryStoryData> table = GetTables().MasterQuestMemoryStoryMasterData;
    if (!table || !Save().mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::PlayMemoryStoryFirstSinario)) return rows;
    const int32_t shards = Save().mItem->GetItemNum(Define::Item::Id::CrystalShard);
    const auto current = table->GetCurrentCrystalData(shards);
    // The number of shards that the crystals before this one take up. With crystals of 5 and 10
    // shards and 8 in hand, the first is complete, as 8 >= 0 + 5. The second isn't, as 8 < 5 + 10;
    // if it is the current one, its gauge shows 8 - 5 = 3 of 10.
    int32_t before = 0;
    for (const auto& crystal : table->CrystalDataList) {
        const bool isComplete = shards >= before + crystal->CompleteNum;
        const auto row = New<IslandMenuRow>();
        row->Id = crystal->Id;
        row->Icon = {"HudAtlas", isComplete ? crystal->CrystalSprite : table->BaseData->GrayCrystalSprite};
        row->Title = LocalizeManager::GetWording(isComplete ? crystal->StoryNameKey : crystal->NameKey);
        row->Detail = LocalizeManager::GetWording(isComplete ? crystal->StoryDetailKey : crystal->DetailKey);
        // An incomplete crystal has a gray icon, but its larger picture already shows it in color.
        row->Picture = isComplete ? crystal->StorySprite : "HudAtlas/" + crystal->CrystalSprite;
        // The other rows keep Need at 0, which hides their gauge.
        if (crystal == current) {
            row->Have = std::max(shards - before, 0);
            row->Need = crystal->CompleteNum;
        }
        Announce(*row, Save().mPlayer->IslandMenuMemoryStoryData);
        rows.Add(row);
        before += crystal->CompleteNum;
    }
    return rows;
}

} // namespace IslandMenuPages
