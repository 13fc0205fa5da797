/*
 * Tests the player's outfits and the notices for new clothes. Much of the work happens while a
 * save is read: old clothes move into the first outfit, gaps are filled and notices for vanished
 * clothes are dropped. Tests therefore write an object and read it back, or read hand-made JSON.
 * Notices and effects also depend on design tables, which must be filled and initialized before
 * use.
 */
#include "save/companions/DressUp.h"

#include "design/DesignTables.h"
#include "design/companions/MyMewkinClothesData.h"
#include "design/companions/MyMewkinClothesExtentionData.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"

namespace Data::User {
namespace {

struct DressUpTest : GameTest {
    static DressUp Reread(const DressUp& dressUp) { return MessagePack::Read<DressUp>(MessagePack::Write(dressUp)); }
};

TEST_F(DressUpTest, BeginsInTheDefaultOutfit) {
    const DressUp dressUp;
    EXPECT_EQ(dressUp.WearItemId, 130003);
    EXPECT_EQ(dressUp.RightHandItemId, 140022);
    // -1 means that no motion is chosen.
    EXPECT_EQ(dressUp.MotionItemId, -1);
    EXPECT_EQ(dressUp.DressSetList.Count(), 5);
}

TEST_F(DressUpTest, TurnsOldClothesIntoTheFirstOutfit) {
    DressUp old;
    old.HelmItemId = 110007;
    old.DressUpSetIndex = 3;
    old.BookMarkDressItemIdList.Add(1);
    old.version = 2220;
    // This version already knows outfits, so the selected one is kept.
    EXPECT_EQ(Reread(old).DressUpSetIndex, 3);

    old.version = 1000;
    old.WallPaperItemId = 0;
    const DressUp now = Reread(old);
    EXPECT_EQ(now.WallPaperItemId, 181000);
    EXPECT_EQ(now.DressUpSetIndex, 0);
    EXPECT_EQ(now.DressSetList[0]->HelmItemId, 110007);
    // The missing wallpaper gets its default in the current clothes and in the first outfit alike.
    // The other outfits get default clothes, as the last one shows.
    EXPECT_EQ(now.DressSetList[0]->WallPaperItemId, 181000);
    EXPECT_EQ(now.DressSetList[4]->HelmItemId, 110000);
    EXPECT_TRUE(now.BookMarkDressItemIdList.IsEmpty());
}

// Without the selected outfit, the section could never be saved again.
TEST_F(DressUpTest, HasAnOutfitWhateverTheFileLacks) {
    // One file has no outfits at all and an index beyond the five, the other a null outfit and a
    // negative index. CurrentToSet needs a real outfit at the index, so reading must mend both.
    for (const char* json : {R"({"Version": 2233, "DressUpSetIndex": 9})",
                             R"({"Version": 2233, "DressSetList": [null], "DressUpSetIndex": -1})"}) {
        DressUp dressUp = MessagePack::Read<DressUp>(MessagePack::FromJson(json));
        dressUp.CurrentToSet();
        EXPECT_EQ(dressUp.DressSetList.Count(), 5);
    }
}

TEST_F(DressUpTest, TellsWhatAMaterialCanBuy) {
    const auto table = New<MyMewkinClothesData>();
    const auto list = New<MyMewkinClothesData::MyMewkinClothesList>();
    list->clothestype = 3;
    const auto add = [&](int32_t item, int32_t shop, int32_t currency, int32_t stage) {
        const auto info = New<MyMewkinClothesData::MyMewkinClothesInfo>();
        info->itemid = item;
        info->getshoptype = shop;
        info->currencytype = currency;
        info->releaselv = stage;
        list->mymewkinclothesinfolist.Add(info);
    };
    // Shop types 0 and 2 count as for sale. The three rows after these two each fail in one
    // condition only, so each condition is tested by itself.
    add(130001, 0, 501, 0);
    add(130002, 2, 501, 0);
    add(130004, 1, 501, 0);  // not for sale
    add(130005, 0, 502, 0);  // costs another material
    add(130006, 0, 501, 12); // not available yet
    table->mymewkinclotheslist.Add(list);
    table->Initialize();
    GetTables().MyMewkinClothesMasterData = table;

    DressUp dressUp;
    EXPECT_TRUE(dressUp.AddNoticeDressUpItemList(501, true));
    // Nothing new has come up since the first call, so there is nothing to report.
    EXPECT_FALSE(dressUp.AddNoticeDressUpItemList(501, true));
    EXPECT_EQ(dressUp.NoticeDressUpItemDict.Keys(), (List<int32_t>{130001, 130002}));
    EXPECT_TRUE(dressUp.CheckNoticeAllFromClothesType(3));
    EXPECT_FALSE(dressUp.CheckNoticeAllFromClothesType(4));
    EXPECT_TRUE(dressUp.ChangeNotice(130001));
    // 130001 has been seen, so the search goes on to the next piece.
    EXPECT_EQ(dressUp.SearchNoticeItemData()->ItemId, 130002);
    // Takes away the notices but not the entries, which the lines below still use.
    dressUp.ChangeNoticeAll();
    EXPECT_FALSE(dressUp.CheckNoticeAll());

    // Clothes that the shop no longer sells don't cause a notice.
    dressUp.NoticeDressUpItemList[1]->ItemId = 130099;
    EXPECT_EQ(Reread(dressUp).NoticeDressUpItemDict.Count(), 1);
}

TEST_F(DressUpTest, TakesTheEffectOfTheFirstPiece) {
    const auto table = New<MyMewkinClothesExtentionData>();
    // The "late" row comes first in the table, yet "first" must win, so the order of the rows
    // doesn't decide.
    for (const auto& [item, name] : {std::pair(160000, "late"), {120000, "first"}}) {
        const auto model = New<MyMewkinClothesExtentionData::MyMewkinClothesExtentionModel>();
        model->Id = item;
        model->Type = 1;
        model->TemplateName = name;
        table->MyMewkinClothesExtentionList.Add(model);
    }
    table->Initialize();
    const DressUp dressUp;
    // Without the table there is no effect, and the call must cope with that.
    EXPECT_TRUE(dressUp.GetEffectTemplateName(DressUp::ExtentionProcType::ChangeEffectTemplate).IsAbsent());
    GetTables().MyMewkinClothesExtentionData = table;
    EXPECT_EQ(dressUp.GetEffectTemplateName(DressUp::ExtentionProcType::ChangeEffectTemplate), "first");
}

} // namespace
} // namespace Data::User
