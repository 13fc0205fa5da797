#include "popups/island/IslandMenuPages.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/companions/MirelReportData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/island/IslandData.h"
#include "design/island/IslandMaterialData.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "island/IslandSectionManager.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

#include <algorithm>
#include <vector>

namespace IslandMenuPages {
namespace {

using Define::Item::Id;

const Data::UserData& Save() { return *Data::UserData::Instance(); }

Shared<IslandMenuRow> Add(Rows& rows, int32_t id, int32_t icon) {
    rows.Add(New<IslandMenuRow>());
    rows.Last()->Id = id;
    rows.Last()->Icon = icon;
    return rows.Last();
}

// Somebody lives there, or waits for help.
bool IsReached(int32_t section) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto place = IslandManager::HasInstance()
                           ? IslandManager::Instance()->Sections->GetSectionDataFromSectionId(section)
                           : nullptr;
    const auto first = place && table ? table->GetProgressDataFromId(place->StartProgressNo) : nullptr;
    return first && !first->unlockconditions.Find(
                        [](const Text& key) { return !key.IsEmpty() && !Save().mIsland->IsPassedProgressKey(key); });
}

bool IsHelped(int32_t section) {
    return section >= 0 && IslandManager::HasInstance() && IslandManager::Instance()->Sections->IsSectionClear(section);
}

Text HowToHelp(int32_t section) {
    return Format(LocalizeManager::GetWording("ISLAND_UI_RELEASE_CONDITIONS_001"),
                  LocalizeManager::GetWording(Format("ISLAND_EPISODE_S{0:D4}", section)));
}

} // namespace

Rows Companions() {
    auto rows = Rows::Empty();
    const Text unknown = LocalizeManager::GetWording("ISLAND_UI_UNKNOWN_NAME");
    std::vector<Shared<MewkinData::MewkinInfo>> cats;
    if (const Shared<MewkinData> table = GetTables().MewkinMasterData)
        for (const auto& cat : table->MewkinPictBookList) cats.push_back(cat);
    std::ranges::sort(cats, {}, [](const auto& cat) { return std::pair(cat->pictsortid, cat->mewkinid); });
    for (const auto& cat : cats) {
        const int32_t section = cat->pictreleasesectionid;
        const bool isKnown = Save().mMewkin->IsPossesionMewkin(cat->mewkinid) || IsHelped(section);
        if (!isKnown && !(section >= 0 && IsReached(section))) continue;
        const auto row = Add(rows, cat->mewkinid, static_cast<int32_t>(Id::ShopMewkin) + cat->mewkinid);
        row->IsOpen = isKnown;
        row->Title = isKnown ? cat->LocalizeMewkinName() : unknown;
        row->Detail = isKnown ? Text("") : HowToHelp(section);
    }
    if (const Shared<EnvironmentBiologyData> table = GetTables().EnvironmentBiologyMasterData)
        for (const auto& creature : table->EnvironmentBiologyPictBookList)
            if (Save().EnvironmentBiology->IsPossesion(creature->id))
                Add(rows, -creature->id, static_cast<int32_t>(Id::ShopEnvironmentBiology) + creature->id)->Title =
                    creature->LocalizeName();
    return rows;
}

Rows Reports() {
    auto rows = Rows::Empty();
    std::vector<Shared<MirelReportData::Info>> reports;
    if (const Shared<MirelReportData> table = GetTables().MirelReportMasterData)
        for (const auto& report : table->infolist) reports.push_back(report);
    std::ranges::sort(reports, {}, [](const auto& report) { return std::pair(report->sortid, report->masterid); });
    for (const auto& report : reports) {
        const bool isWritten = Save().mIsland->IsPassedProgressKey(report->releasecondition);
        const auto row = Add(rows, report->masterid, static_cast<int32_t>(Id::ShopMewkin) + report->mewkinid);
        row->IsOpen = isWritten;
        row->Title = isWritten ? report->LocalizeTitle() : LocalizeManager::GetWording("ISLAND_UI_UNKNOWN_NAME");
        row->Detail = isWritten ? report->LocalizeDetail() : Text("");
        row->IsNew = Save().mPlayer->IslandMenuData->UnConfirmedIdList.Contains(report->masterid);
    }
    return rows;
}

Rows Materials() {
    auto rows = Rows::Empty();
    const Shared<IslandMaterialData> table = GetTables().IslandMaterialMasterData;
    if (!table) return rows;
    for (const auto& material : table->infolist) {
        if (!Save().mItem->HasIslandMaterialItem(material->id)) continue;
        const auto row = Add(rows, material->id, material->id);
        row->Num = Save().mItem->GetItemNum(material->id);
        row->Title = material->LocalizedName();
        row->Detail = material->LocalizedDetail();
    }
    return rows;
}

Rows Honors() {
    constexpr int32_t First = 200, Last = 299;
    auto rows = Rows::Empty();
    for (int32_t id = First; id <= Last; ++id) {
        const int32_t num = Save().mItem->GetItemNum(id);
        if (num <= 0) continue;
        const auto row = Add(rows, id, id);
        row->Num = num;
        row->Title = ItemHelper::GetName(id);
        row->Detail = LocalizeManager::GetWording(Format("MEDAL_DESCRIPTION_{0:D3}", id));
    }
    return rows;
}

} // namespace IslandMenuPages
