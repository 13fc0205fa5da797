#include "save/Item.h"

#include "core/DateTimeUtil.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"

namespace Data::User {
namespace {

struct ItemTest : GameTest {
    static const SectionFile& File() { return *SectionFile::Find(UserData::IMPORTANTSAVES::ITEM); }
    static Shared<Item> WriteAndRead(Item& item) { return File().Unpack(File().Pack(item)).As<Item>(); }

    const Shared<UserData> Save = UserData::Instance();
    Item& Mine = *Save->mItem;
    const int64_t Now = DateTimeUtil::NowSeconds();
};

TEST_F(ItemTest, BeginsWithLivesTicketsAndClothes) {
    for (const auto& [id, count] : {std::pair(1, 0), {2, 0}, {3, 5}, {5, 0}, {9, 5}, {100000, 1}, {181003, 1}, {22, 0}})
        EXPECT_EQ(Mine.GetItemInventry(id), count) << id;
    EXPECT_FALSE(Mine.mItemInventry.Contains(3));
}

TEST_F(ItemTest, IsStoredWithItsCurrencies) {
    Mine.mFreeJewel = 7;
    Mine.mTicket = 3;
    Mine.PutItemInventry(10001, 4);
    Mine.mPaidJewelList.Add({30, 1.2f});
    const Bytes bytes = MessagePack::Write(Mine);
    EXPECT_EQ(ByteView(bytes).View().substr(0, 25), std::string_view("\xDE\x00\x26\xB4mIsInfinityLifeState\xC2", 25));
    const Shared<Item> back = WriteAndRead(Mine);
    EXPECT_TRUE(EqualFields(*back, Mine));
    EXPECT_EQ(back->GetItemInventry(2), 7);
    EXPECT_EQ(back->GetItemInventry(9), 3);
    EXPECT_EQ(back->mItemInventry[2], 7);
    EXPECT_EQ(back->mInfilintyLifeStartDate, Item::NotRunning);
}

TEST_F(ItemTest, CompletesWhatAnOldFileLacks) {
    // Ten tickets of the subscription alone: all other fields are missing, and the version is 0.
    const auto old = File().Unpack(std::string_view("\x81\xADmItemInventry\x81\x0A\x0A", 18)).As<Item>();
    EXPECT_EQ(old->mTicket, 0);
    EXPECT_TRUE(old->mItemInventry.Contains(9));
    EXPECT_EQ(old->InfinityBoosterRainbowData->mInfinityBoosterStartDate, Item::NotRunning);
    ASSERT_EQ(old->mPaidVipTicketList.Count(), 1);
    EXPECT_EQ(old->mPaidVipTicketList[0].mNum, 10);
    EXPECT_FLOAT_EQ(old->mPaidVipTicketList[0].mUnitPrice, 4.99f / 2500);
    EXPECT_EQ(old->GetItemInventry(181002), 1);
}

} // namespace
} // namespace Data::User
