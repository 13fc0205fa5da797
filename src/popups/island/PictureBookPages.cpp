/*
 * Builds the menu's pages of cats and creatures from the picture book's tables.
 * PictureBook::IsListed decides which entries appear, and the save decides how: an owned one shows
 * its name and a live model, another one the unknown name and a hint on how to find it. The two
 * HowToFind functions put that hint together from the entry's own texts and the episode that
 * releases it.
 */
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "engine/text/Format.h"
#include "island/IslandSectionManager.h"
#include "popups/island/IslandMenuPages.h"
#include "popups/island/PictureBook.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"

#include <algorithm>
#include <vector>

namespace IslandMenuPages {
namespace {

const Data::UserData& Save() { return *Data::UserData::Instance(); }

// Leaves CanSelect at true, so the player can also select an entry that isn't owned, to read its
// hint.
Shared<IslandMenuRow> Add(Rows& rows, int32_t id, ItemHelper::ItemType kind, bool isOwned) {
    rows.Add(New<IslandMenuRow>());
    rows.Last()->Id = id;
    rows.Last()->Icon = ItemHelper::GetIconSpriteKeyAndName(id, false, kind);
    rows.Last()->IsOpen = isOwned;
    return rows.Last();
}

Text JoinLines(std::initializer_list<Text> lines) {
    Text all = "";
    for (const Text& line : lines)
        if (!line.IsEmpty()) all = all.IsEmpty() ? line : all + "\n" + line;
    return all;
}

// Returns the section in which the player finds the cat. Cats of the island are found by helping them.
int32_t SectionOf(const MewkinData::MewkinInfo& cat) {
    // A section id in the table goes first, and 0 is a valid one. A negative id leads to a search
    // for the section whose cat this is; without an island to search, it is returned as it is, and
    // callers take it as "none".
    if (cat.pictreleasesectionid >= 0 || !IslandManager::HasInstance()) return cat.pictreleasesectionid;
    const auto* section = IslandManager::Instance()->Sections->SectionDataList.Find(
        [&](const auto& one) { return one->MewkinIcon == cat.mewkinid; });
    return section ? (*section)->SectionId : -1;
}

Text HowToFind(const MewkinData::MewkinInfo& cat) {
    constexpr int32_t LastOfIsland = 1; // category
    // Cats beyond this category describe themselves in their second and third unlock texts. If
    // both are empty, the section serves as the hint, as it does for the cats of the island.
    if (cat.mewkincategory > LastOfIsland) {
        const Text own = JoinLines({cat.LocalizeUnlockTextKey2(), cat.LocalizeUnlockTextKey3()});
        if (!own.IsEmpty()) return own;
    }
    const int32_t section = SectionOf(cat);
    if (section < 0) return "";
    // The section number is padded to four digits to match the wording keys: section 12 gives
    // "ISLAND_EPISODE_S0012".
    return Format(LocalizeManager::GetWording("ISLAND_UI_RELEASE_CONDITIONS_001"),
                  LocalizeManager::GetWording(Format("ISLAND_EPISODE_S{0:D4}", section)));
}

Text HowToFind(const EnvironmentBiologyData::EnvironmentBiologyInfo& creature) {
    const Text first = creature.LocalizeUnlockTextKey1();
    // The first text is an argument of the release sentence. If it is empty it must stay empty, or
    // JoinLines would keep a sentence with a hole in it.
    return JoinLines(
        {first.IsEmpty() ? first : Format(LocalizeManager::GetWording("ISLAND_UI_RELEASE_CONDITIONS_001"), first),
         creature.LocalizeUnlockTextKey2(), creature.LocalizeUnlockTextKey3()});
}

} // namespace

Rows Companions() {
    auto rows = Rows::Empty();
    const Shared<MewkinData> table = GetTables().MewkinMasterData;
    if (!table) return rows;
    std::vector<Shared<MewkinData::MewkinInfo>> cats;
    for (const auto& cat : table->MewkinPictBookList)
        if (PictureBook::IsListed(*cat)) cats.push_back(cat);
    // The id decides between cats with the same pictsortid, so that their order doesn't depend on
    // the sort.
    std::ranges::sort(cats, {}, [](const auto& cat) { return std::pair(cat->pictsortid, cat->mewkinid); });
    for (const auto& cat : cats) {
        const bool isOwned = Save().mMewkin->IsPossesionMewkin(cat->mewkinid);
        const auto row = Add(rows, cat->mewkinid, ItemHelper::ItemType::Mewkin, isOwned);
        row->Title = isOwned ? cat->LocalizeMewkinName() : LocalizeManager::GetWording("ISLAND_UI_UNKNOWN_NAME");
        // The model's id is set for owned cats alone, so a cat that is still unknown isn't given
        // away by its model.
        if (isOwned) row->Mewkin = cat->mewkinid;
        else row->Detail = HowToFind(*cat);
    }
    return rows;
}

Rows Creatures() {
    auto rows = Rows::Empty();
    const Shared<EnvironmentBiologyData> table = GetTables().EnvironmentBiologyMasterData;
    if (!table) return rows;
    // Creatures keep the order of the table's list; unlike the cats, they aren't sorted here.
    for (const auto& creature : table->EnvironmentBiologyPictBookList) {
        if (!PictureBook::IsListed(*creature)) continue;
        const bool isOwned = Save().EnvironmentBiology->IsPossesion(creature->id);
        const auto row = Add(rows, creature->id, ItemHelper::ItemType::Biology, isOwned);
        row->Title = isOwned ? creature->LocalizeName() : LocalizeManager::GetWording("ISLAND_UI_UNKNOWN_NAME");
        if (isOwned) row->EnvironmentBiology = creature->id;
        else row->Detail = HowToFind(*creature);
    }
    return rows;
}

} // namespace IslandMenuPages
