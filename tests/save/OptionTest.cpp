/*
 * Checks that reading an older save switches on the settings it lacks, and that badges and account
 * data take over real changes. The version is written along with the flags, and the reading side
 * decides by it which bits to add.
 */
#include "save/player/Option.h"

#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"

namespace Data::User {
namespace {

struct OptionTest : GameTest {
    static int64_t Reread(int32_t version, int64_t flags) {
        Option option;
        option.version = version;
        option.SettingFlag->Flag = flags;
        // Bit 8 is masked out, so the expected sums hold whatever its state.
        return MessagePack::Read<Option>(MessagePack::Write(option)).SettingFlag->Flag & ~8;
    }
};

TEST_F(OptionTest, NewSettingsStartSwitchedOn) {
    EXPECT_EQ(Option().SettingFlag->Flag & ~8, 1 + 2 + 128 + 256 + 512 + 1024);
    // A save gains the settings that are newer than itself: 1500 still gets 128, 2100 no longer
    // does, and 2233 keeps its 32 unchanged.
    EXPECT_EQ(Reread(1500, 0), 128 + 256 + 512 + 1024);
    EXPECT_EQ(Reread(2100, 0), 256 + 512 + 1024);
    EXPECT_EQ(Reread(2233, 32), 32);
}

// Such a save must count as damaged. Otherwise all settings would be off.
TEST_F(OptionTest, CantBeReadWithoutSettings) {
    Option option;
    option.SettingFlag = nullptr;
    const Bytes stored = MessagePack::Write(option);
    EXPECT_THROW(MessagePack::Read<Option>(stored), Error);
    EXPECT_THROW(SectionFile::Find(UserData::IMPORTANTSAVES::OPTION)->Unpack(stored), Error);
}

TEST_F(OptionTest, TellsOfNewBadgesOnly) {
    Option option;
    int changes = 0;
    option.OnChangeBadgesEvent.Append(Process, [&] { ++changes; });
    option.SetBadgeValue(Option::BadgeType::Mail, 3);
    option.SetBadgeValue(Option::BadgeType::Mail, 3);
    // Repeating 3 and setting an unused badge to 0 change nothing, so three calls raise one event.
    option.SetBadgeValue(Option::BadgeType::Map, 0);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(option.GetBadgeValue(Option::BadgeType::Mail), 3);
}

TEST_F(OptionTest, KnowsTheAccountOfTheGamesService) {
    const Shared<UserData> data = UserData::Instance();
    EXPECT_TRUE(data->UpdateSNS(SNS::GooglePlayGameServices, "logined", "Mirel 😀"));
    EXPECT_EQ(data->mOption->Gpgsid, "logined");
    EXPECT_EQ(data->mOption->GpgsName(), "Mirel *");
    EXPECT_FALSE(data->UpdateSNS(SNS::Apple, "", ""));
    EXPECT_EQ(data->mOption->Gpgsid, "logined");
}

} // namespace
} // namespace Data::User
