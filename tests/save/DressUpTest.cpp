#include "save/DressUp.h"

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
    EXPECT_EQ(dressUp.MotionItemId, -1);
    EXPECT_EQ(dressUp.DressSetList.Count(), 5);
}

TEST_F(DressUpTest, TurnsOldClothesIntoTheFirstOutfit) {
    DressUp old;
    old.HelmItemId = 110007;
    old.DressUpSetIndex = 3;
    old.BookMarkDressItemIdList.Add(1);
    old.version = 2220;
    EXPECT_EQ(Reread(old).DressUpSetIndex, 3);

    old.version = 1000;
    old.WallPaperItemId = 0;
    const DressUp now = Reread(old);
    EXPECT_EQ(now.WallPaperItemId, 181000);
    EXPECT_EQ(now.DressUpSetIndex, 0);
    EXPECT_EQ(now.DressSetList[0]->HelmItemId, 110007);
    EXPECT_EQ(now.DressSetList[0]->WallPaperItemId, 181000);
    EXPECT_EQ(now.DressSetList[4]->HelmItemId, 110000);
    EXPECT_TRUE(now.BookMarkDressItemIdList.IsEmpty());
}

// Without the outfit that is worn the section could never be saved again.
TEST_F(DressUpTest, HasAnOutfitWhateverTheFileLacks) {
    for (const char* json : {R"({"Version": 2233, "DressUpSetIndex": 9})",
                             R"({"Version": 2233, "DressSetList": [null], "DressUpSetIndex": -1})"}) {
        DressUp dressUp = MessagePack::Read<DressUp>(MessagePack::FromJson(json));
        dressUp.CurrentToSet();
        EXPECT_EQ(dressUp.DressSetList.Count(), 5);
    }
}

} // namespace
} // namespace Data::User
