/*
 * Compares records with byte strings that spell out their MessagePack form. The tests go from
 * single shapes of numbers, dates, arrays and maps to whole sections, and end with an encrypted
 * and compressed file that passes through SectionFile::Read. Most cases run through ExpectForm,
 * which checks writing and reading against the same bytes, so a change to both sides at once is
 * noticed as well. Time stamps and versions are given fixed values, since they are part of the
 * bytes.
 */
#include "core/define/ActionLogKind.h"
#include "core/define/Event.h"
#include "core/define/Puzzle.h"
#include "core/define/Schedule.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/crypto/Aes.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/analytics/ActRecord.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/DressUp.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/events/EventEatingContestSave.h"
#include "save/events/EventPowerUpSave.h"
#include "save/events/EventSaves.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/island/EnvironmentBiology.h"
#include "save/items/Present.h"
#include "save/missions/MissionSaves.h"
#include "save/player/OstrelEngineSaves.h"
#include "save/player/Questionnaire.h"
#include "save/puzzle/RirePower.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/ShopVip.h"
#include "save/stories/StoryPlaySaves.h"

// The stored form of players' saves. These bytes must never change, since existing files consist of them.
namespace Data::User {
namespace {

using namespace std::string_literals;

struct StoredFormsTest : GameTest {};

// The expected bytes are std::string literals with the suffix s, because many contain zero bytes,
// at which a plain character pointer would end. Comparing the bytes alone would not show whether
// old files can still be read, so the record read from them must equal the original too.
template <class T>
void ExpectForm(const T& record, const std::string& bytes) {
    // Names the record in a failure message, as the line number would be the same for all callers.
    SCOPED_TRACE(DescriptionOf<T>().Name);
    EXPECT_EQ(ByteView(MessagePack::Write(record)).View(), bytes);
    EXPECT_TRUE(EqualFields(MessagePack::Read<T>(bytes), record));
}

TEST_F(StoredFormsTest, OfEachShape) {
    const DateTime june = DateTime(2025, 6, 1, DateKind::Utc);
    // Arrays with integers of each length, and a date.
    ExpectForm(ActiionLogSaves::InfinitePlayLogSave{1, -2, 70000}, "\x93\x01\xFE\xCE\x00\x01\x11\x70"s);
    // Each integer takes the shortest form that holds it: 200 no longer fits into the 7 bits of a
    // single byte, -200 needs two bytes after its header, and so does 300 (0x012C).
    ExpectForm(ActiionLogSaves::InfinitePlayLogSave{200, -200, 300}, "\x93\xCC\xC8\xD1\xFF\x38\xCD\x01\x2C"s);
    // Whole seconds that fit into 32 bits use the short time stamp with 4 bytes.
    ExpectForm(ActiionLogSaves::MewkinAppearData{0, june}, "\x92\x00\xD6\xFF\x68\x3B\x98\x00"s);
    // A fraction needs 8 bytes: the nanoseconds sit above the 34 bits of the seconds. 500,000,000
    // * 4 is 0x77359400, followed by the second 1.
    ExpectForm(ActiionLogSaves::MewkinAppearData{0, DateTime::FromUnixSecondsExact(1.5)},
               "\x92\x00\xD7\xFF\x77\x35\x94\x00\x00\x00\x00\x01"s);
    // An unset date is the start of the year 1. Its seconds are negative, which takes the longest
    // form, with 12 bytes.
    ExpectForm(ActiionLogSaves::MewkinAppearData(),
               "\x92\x00\xC7\x0C\xFF\x00\x00\x00\x00\xFF\xFF\xFF\xF1\x88\x6E\x09\x00"s);
    StageSaves::StageSave stage;
    stage.mPuzzleStage->SetScore(1200);
    for (int i = 0; i < 3; ++i) stage.mPuzzleStage->AddPlayCount();
    stage.mPuzzleStage->SetFlags(0x25);
    // An array within an array: score 1200 (0x04B0), 3 plays and the flags, found by position and
    // not by name.
    ExpectForm(stage, "\x91\x93\xCD\x04\xB0\x03\x25"s);
    // Null members, and one without fields.
    ActiionLogSaves::ActiionLogSave log;
    ExpectForm(log, "\x94\x00\xC0\xC0\xC0"s);
    log = {ActiionLogSaves::KIND::login, New<ActiionLogSaves::StoredLog>(), "login", ""};
    // A record without fields is an empty array, and an empty text is 0xA0. Neither may turn into
    // the null (0xC0) of the unset log above.
    ExpectForm(log, "\x94\x01\x90\xA5login\xA0"s);
    // Maps with a floating-point number and 64-bit integers.
    ExpectForm(ActRecord::PurchaseRec{5'000'000'000, 1, 1.5f, -1},
               "\x84\xA5mTime\xCF\x00\x00\x00\x01\x2A\x05\xF2\x00\xA7mShopId\x01\xA6mPrice\xCA\x3F\xC0\x00\x00"
               "\xADmPrice_JP_Yen\xCA\xBF\x80\x00\x00"s);
    // -5,000,000,000 does not fit into 32 bits, so it has the header 0xD3 and 8 bytes.
    ExpectForm(ActRecord::AdvertisementOfferRec{-5'000'000'000, 6, true},
               "\x83\xA5mTime\xD3\xFF\xFF\xFF\xFE\xD5\xFA\x0E\x00\xA6mAdsId\x06\xA9mIsViewed\xC3"s);
    // Positive numbers have unsigned headers even in signed fields, as INT32_MAX with 0xCE shows.
    // The literals are split where a name starts with a character that is also a hex digit, since
    // "\xA8C" would be read as one longer escape.
    ExpectForm(RirePower::RirePowerPoint{Define::RirePower::CalcType::FriendNum, -100, -70000, INT32_MAX, INT32_MIN},
               "\x85\xA8"s + "CalcType\x06\xAB"s + "BeforePoint\xD0\x9C\xAC"s + "CurrentPoint\xD2\xFF\xFE\xEE\x90"s +
                   "\xA6GetNum\xCE\x7F\xFF\xFF\xFF\xA8GetPoint\xD2\x80\x00\x00\x00"s);
    // Enumerators as keys.
    Define::Event::BingoSheet sheet;
    sheet.BingoLineList.Add(static_cast<Define::Event::BingoID>(7), true);
    // The key is the bare number 7 and its value is true (0xC3). The empty map and the empty list
    // are written as such and not left out.
    ExpectForm(sheet, "\x84\xA9SpaceList\x80\xABLotteryList\x90\xAD"s + "BingoLineList\x81\x07\xC3\xA9IsLottery\xC2"s);
    // Fields of a base class.
    ExpectForm(DressUp::DrsssUpSetData(),
               "\x8A\xAAHelmItemId\x00\xAA"s + "FaceItemId\xFF\xAAWearItemId\xFF\xAFRightHandItemId\x00"s +
                   "\xAELeftHandItemId\x00\xAA"s + "BackItemId\x00\xAC"s + "EffectItemId\x00\xAEMaterialItemId\xFF"s +
                   "\xACMotionItemId\xFF\xAFWallPaperItemId\x00"s);
}

// A record with more than 15 fields has a longer header.
TEST_F(StoredFormsTest, OfAPresent) {
    Present::PresentData present;
    present.PresentID = "7";
    // An empty message must stay distinct from those that are null: it is stored as 0xA0, the
    // others as 0xC0.
    present.MessageENEN = "";
    // The expiry is a double with 8 bytes, unlike the 4-byte prices above.
    present.ExpirationAt = 1.5;
    present.Type = Present::ENUM_TYPE::COMPENSATION;
    present.ItemList = {{2, 300}};
    present.Version = 2233;
    // The header 0xDE is followed by the number of fields in two bytes, here 18. The fields that
    // are null count too and keep their names.
    ExpectForm(present,
               "\xDE\x00\x12\xA9PresentID\xA1"s +
                   "7\xAESenderFriendID\xC0\xABMessageJPJP\xC0\xABMessageENEN\xA0"
                   "\xA9MessageFR\xC0\xA9MessageIT\xC0\xA9MessageDE\xC0\xA9MessageES\xC0\xABMessageZHTW\xC0"
                   "\xABMessageZHCN\xC0\xA9MessageKO\xC0\xABMessageBRPT\xC0\xABMessageJPEN\xC0\xABMessageENJP\xC0"
                   "\xAC"s +
                   "ExpirationAt\xCB\x3F\xF8\x00\x00\x00\x00\x00\x00\xA4Type\x63"
                   "\xA8ItemList\x91\x82\xA6ItemID\x02\xA3Num\xCD\x01\x2C\xA7Version\xCD\x08\xB9"s);
}

TEST_F(StoredFormsTest, OfMissions) {
    MissionSaves missions;
    missions.version = 7;
    missions.mSaveTimeStamp = DateTime::UnixEpoch;
    missions.mFileCheckFlag = 0;
    // The mission is stored in group 2 under its full id 2005 (0x07D5). Getting it creates both
    // entries.
    const auto mission = missions.GetMissionSave(2005);
    mission->SetValue(3);
    mission->SetStatus(MissionSaves::MissionSave::MISSIONSTATUS::CLEAR);
    // Shares one stored number with the status: both together give 0x23 in _mFlags.
    mission->SetCheckedProgressLevel2(true);
    missions.SetInAppAchievementProgress(4, 200);
    // The repeated 9 is stored once, and the ids keep the order of their arrival: 9, 8. The name
    // of this dictionary has 34 characters, more than the 31 that a short header can tell, so it
    // starts with 0xD9 and the length 0x22.
    for (const int32_t id : {9, 8, 9}) missions.SetInAppAchievementRecievedPresent(4, id);
    ExpectForm(missions,
               "\x87\xA7version\x07\xAEmSaveTimeStamp\xD6\xFF\x00\x00\x00\x00\xAEmFileCheckFlag\x00"
               "\xB5mMissionGroupSaveDict\x81\x02\x86\xB5mCurrentMissionIdList\x90\xB0mMissionSaveDict\x81\xCD\x07\xD5"
               "\x82\xA8_mValue0\x03\xA7_mFlags\x23\xABmExpireTime\x00\xB0mLoginExpireTime\x00\xABmNeedKeyNum\x00"
               "\xB2mTreasureBoxKeyNum\x00\xBBInAppAchivementProgressDict\x81\x04\xCC\xC8"
               "\xD9\x22InAppAchivementRecievedPresentDict\x81\x04\x92\x09\x08\xBCInAppAchivementLastLoginTime\x00"s);
}

// Records with keys that differ from the names of their fields.
TEST_F(StoredFormsTest, UnderOldNames) {
    // The speed is stored by the number of its enumerator, TS_2 as 1, so the enumerators must keep
    // their values.
    ExpectForm(Shop::VipRewardInfo{Define::Puzzle::TIMESCALE::TS_2, 3}, "\x82\xA9gamespeed\x01\xA6ticket\x03"s);
    Questionnaire answers;
    answers.version = 7;
    answers.mSaveTimeStamp = DateTime::UnixEpoch;
    answers.mFileCheckFlag = -1;
    answers.mAnsweredIds = {5};
    ExpectForm(answers, "\x84\xA7version\x07\xAEmSaveTimeStamp\xD6\xFF\x00\x00\x00\x00\xAEmFileCheckFlag\xFF\xAB"s +
                            "answeredids\x91\x05"s);
}

TEST_F(StoredFormsTest, OfAPlainSection) {
    OstrelEngineSaves saves;
    saves.version = 2233;
    saves.mFileCheckFlag = -1;
    saves.mNo1ConsecutiveLoseCount = 3;
    saves.mNo1LastExecuteTime = saves.No1OnceExecuteTime = DateTime(2025, 6, 1, DateKind::Utc);
    // This section has no time stamp among its seven keys, and its own keys lack the m of the
    // field names.
    ExpectForm(saves,
               "\x87\xA7version\xCD\x08\xB9\xAEmFileCheckFlag\xFF\xB7No1ConsecutiveLoseCount\x03"
               "\xBBNo1ConsecutiveLoseStageType\x00\xB9No1ConsecutiveLoseStageID\x00"
               "\xB2No1LastExecuteTime\xD6\xFF\x68\x3B\x98\x00\xB2No1OnceExecuteTime\xD6\xFF\x68\x3B\x98\x00"s);
}

TEST_F(StoredFormsTest, OfARowOfIds) {
    StoryPlaySaves stories;
    stories.version = 7;
    stories.mFileCheckFlag = 0;
    // A story played twice is stored once, and the ids stay in the order of play, 5 before 3.
    for (const int32_t id : {5, 3, 5}) stories.SetPlayed(id);
    stories.mSaveTimeStamp = DateTime::UnixEpoch;
    // The section is an array, so the meaning lies in the position: version, time stamp, ids,
    // check flag.
    ExpectForm(stories, "\x94\x07\xD6\xFF\x00\x00\x00\x00\x92\x05\x03\x00"s);
    EXPECT_TRUE(MessagePack::Read<StoryPlaySaves>(MessagePack::Write(stories)).IsPlayed(3));
}

TEST_F(StoredFormsTest, OfEvents) {
    EventPowerUpSave power;
    power.SaveTimeStamp = DateTime::UnixEpoch;
    power.ID = "31";
    power.mLevel = 2;
    // 0x81 is more than 127 and needs the header 0xCC. Written as a single byte, it would be the
    // header of a map.
    power._Flags = 0x81;
    power.BufferedAt = 1'750'000'000;
    ExpectForm(power, "\x98\x00\xD6\xFF\x00\x00\x00\x00\xA2\x33\x31\x00\x02\x00\xCC\x81\xCE\x68\x4E\xE1\x80"s);

    EventCollaboCodeSave code;
    code.SaveTimeStamp = DateTime::UnixEpoch;
    code.ID = "";
    code.Type = Define::Schedule::EVENTTYPE::COLLABOCODE;
    // Stored as Flags, without the underscore. InValidAt likewise becomes InvalidAt.
    code._Flags = 15;
    code.InValidAt = 3;
    ExpectForm(code, "\x8B\xA7version\x00\xADSaveTimeStamp\xD6\xFF\x00\x00\x00\x00\xA2ID\xA0\xA4Type\x09\xA5"s +
                         "Flags\x0F\xA7ValidAt\x00\xA9InvalidAt\x03\xAA"s + "BufferedAt\x00\xB0SelectedPlatform\x00"s +
                         "\xAESelectedRegion\x00\xAFSelectedCountry\x00"s);

    ExpectForm(EventRankingSave::CompetitionItemSet{1001, 5}, "\x82\xA6ItemID\xCD\x03\xE9\xA7ItemNum\x05"s);
    // For records with many fields, just the beginning is compared. It fixes the kind and the
    // number of fields, 23 in the array and 27 in the last map, and in two cases the first names.
    const auto expectStart = [](const auto& record, const std::string& bytes) {
        EXPECT_EQ(std::string(ByteView(MessagePack::Write(record)).View()).substr(0, bytes.size()), bytes);
    };
    expectStart(EventEatingContestSave(), "\xDC\x00\x17"s);
    expectStart(EventEatingContestSave::EatingContestUser(), "\x8C\xA7GroupID\x00\xA8"s + "FriendID");
    expectStart(EventSeasonPassNSSave(), "\xDE\x00\x1B\xAAScheduleId\x00\xA7version\x00"s);
    // The existing fields keep their positions. A new kind of event adds a field at the end.
    const std::string saves(ByteView(MessagePack::Write(EventSaves())).View());
    constexpr int KnownFields = 25;
    // The header takes three bytes, the last of which is the low byte of the number of fields.
    // More fields are allowed, fewer are not. The version 2233 has to follow directly as the first
    // field.
    EXPECT_GE(saves[2], KnownFields);
    EXPECT_EQ(saves.substr(3, 3), "\xCD\x08\xB9"s);
}

// The numbers in the frame depend on each other. The 94 bytes are 5 for the uncompressed length, 2
// for the start of the block and 87 of content. In the block, 0xF0 stands for 15 literals and 0x48
// adds 72, which again makes 87. A change to the content has to adjust both lengths.
TEST_F(StoredFormsTest, OfAFile) {
    // An extension of type 99 with 94 bytes: the uncompressed length of 87, and a block of literals only.
    const std::string frame =
        "\xC9\x00\x00\x00\x5E\x63\xD2\x00\x00\x00\x57\xF0\x48"
        "\x85\xA7version\xCD\x08\xB9\xAEmSaveTimeStamp\xD6\xFF\x68\x3B\x98\x00"
        "\xAEmFileCheckFlag\x01\xB0PossessionIdList\x92\x01\xCD\x01\x2C\xAEGetEventIdList\x90"s;
    // The file is encrypted with the values of these settings, so that Read can decrypt it.
    static const Setting s_Key("Keys.Save"), s_Vector("Keys.SaveVector");
    const Text folder = Files::Join(Folders::Data(), "Save");
    // Nothing has been saved in this test, so the folder is made before the file is written.
    Files::MakeFolder(folder);
    Files::Write(Files::Join(folder, "d1220.dat"), Aes(s_Key.Get()).Encrypt(s_Vector.Get(), frame));

    const SectionFile* file = SectionFile::Find(UserData::IMPORTANTSAVES::ENVIRONMENTBIOLOGY);
    // Read undoes the encryption and the compression and gives a general section, which As turns
    // into the type that belongs to this file.
    const auto section = file->Read().As<EnvironmentBiology>();
    EXPECT_EQ(section->version, 2233);
    EXPECT_EQ(section->mSaveTimeStamp, DateTime(2025, 6, 1));
    EXPECT_EQ(section->PossessionIdList, (List<int32_t>{1, 300}));
    EXPECT_TRUE(section->GetEventIdList.IsEmpty());
}

} // namespace
} // namespace Data::User
