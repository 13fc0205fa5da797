#include "core/define/Event.h"
#include "engine/crypto/Aes.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/testing/GameTest.h"
#include "save/ActRecord.h"
#include "save/ActiionLogSaves.h"
#include "save/DressUp.h"
#include "save/EnvironmentBiology.h"
#include "save/OstrelEngineSaves.h"
#include "save/SectionFile.h"
#include "save/StageSaves.h"
#include "save/StoryPlaySaves.h"

// The bytes that players' files consist of. They must never change.
namespace Data::User {
namespace {

using namespace std::string_literals;

struct StoredFormsTest : GameTest {};

template <class T>
void ExpectForm(const T& record, const std::string& bytes) {
    SCOPED_TRACE(DescriptionOf<T>().Name);
    EXPECT_EQ(ByteView(MessagePack::Write(record)).View(), bytes);
    EXPECT_TRUE(EqualFields(MessagePack::Read<T>(bytes), record));
}

TEST_F(StoredFormsTest, OfEachShape) {
    const DateTime june = DateTime(2025, 6, 1, DateKind::Utc);
    // Arrays, with whole numbers of each length and a date.
    ExpectForm(ActiionLogSaves::InfinitePlayLogSave{1, -2, 70000}, "\x93\x01\xFE\xCE\x00\x01\x11\x70"s);
    ExpectForm(ActiionLogSaves::InfinitePlayLogSave{200, -200, 300}, "\x93\xCC\xC8\xD1\xFF\x38\xCD\x01\x2C"s);
    ExpectForm(ActiionLogSaves::MewkinAppearData{0, june}, "\x92\x00\xD6\xFF\x68\x3B\x98\x00"s);
    StageSaves::StageSave stage;
    stage.mPuzzleStage->SetScore(1200);
    for (int i = 0; i < 3; ++i) stage.mPuzzleStage->AddPlayCount();
    stage.mPuzzleStage->SetFlags(0x25);
    ExpectForm(stage, "\x91\x93\xCD\x04\xB0\x03\x25"s);
    // Absent members, and one without fields of its own.
    ActiionLogSaves::ActiionLogSave log;
    ExpectForm(log, "\x94\x00\xC0\xC0\xC0"s);
    log = {ActiionLogSaves::KIND::login, New<ActiionLogSaves::StoredLog>(), "login", ""};
    ExpectForm(log, "\x94\x01\x90\xA5login\xA0"s);
    // Maps, with a fraction and a number of 64 bits.
    ExpectForm(ActRecord::PurchaseRec{5'000'000'000, 1, 1.5f, -1},
               "\x84\xA5mTime\xCF\x00\x00\x00\x01\x2A\x05\xF2\x00\xA7mShopId\x01\xA6mPrice\xCA\x3F\xC0\x00\x00"
               "\xADmPrice_JP_Yen\xCA\xBF\x80\x00\x00"s);
    ExpectForm(ActRecord::AdvertisementOfferRec{0, 6, true}, "\x83\xA5mTime\x00\xA6mAdsId\x06\xA9mIsViewed\xC3"s);
    // Enumerations as keys.
    Define::Event::BingoSheet sheet;
    sheet.BingoLineList.Add(static_cast<Define::Event::BingoID>(7), true);
    ExpectForm(sheet, "\x84\xA9SpaceList\x80\xABLotteryList\x90\xAD"s + "BingoLineList\x81\x07\xC3\xA9IsLottery\xC2"s);
    // The fields of a parent.
    ExpectForm(DressUp::DrsssUpSetData(),
               "\x8A\xAAHelmItemId\x00\xAA"s + "FaceItemId\xFF\xAAWearItemId\xFF\xAFRightHandItemId\x00"s +
                   "\xAELeftHandItemId\x00\xAA"s + "BackItemId\x00\xAC"s + "EffectItemId\x00\xAEMaterialItemId\xFF"s +
                   "\xACMotionItemId\xFF\xAFWallPaperItemId\x00"s);
}

TEST_F(StoredFormsTest, OfAPlainSection) {
    OstrelEngineSaves saves;
    saves.version = 2233;
    saves.mFileCheckFlag = -1;
    saves.mNo1ConsecutiveLoseCount = 3;
    saves.mNo1LastExecuteTime = saves.No1OnceExecuteTime = DateTime(2025, 6, 1, DateKind::Utc);
    ExpectForm(saves,
               "\x87\xA7version\xCD\x08\xB9\xAEmFileCheckFlag\xFF\xB7No1ConsecutiveLoseCount\x03"
               "\xBBNo1ConsecutiveLoseStageType\x00\xB9No1ConsecutiveLoseStageID\x00"
               "\xB2No1LastExecuteTime\xD6\xFF\x68\x3B\x98\x00\xB2No1OnceExecuteTime\xD6\xFF\x68\x3B\x98\x00"s);
}

TEST_F(StoredFormsTest, OfARowOfIds) {
    StoryPlaySaves stories;
    stories.version = 7;
    stories.mFileCheckFlag = 0;
    for (const int32_t id : {5, 3, 5}) stories.SetPlayed(id);
    stories.mSaveTimeStamp = DateTime::UnixEpoch;
    ExpectForm(stories, "\x94\x07\xD6\xFF\x00\x00\x00\x00\x92\x05\x03\x00"s);
    EXPECT_TRUE(MessagePack::Read<StoryPlaySaves>(MessagePack::Write(stories)).IsPlayed(3));
}

TEST_F(StoredFormsTest, OfAFile) {
    // 94 bytes of extension 99: the plain length of 87, and a block of literals alone.
    const std::string frame =
        "\xC9\x00\x00\x00\x5E\x63\xD2\x00\x00\x00\x57\xF0\x48"
        "\x85\xA7version\xCD\x08\xB9\xAEmSaveTimeStamp\xD6\xFF\x68\x3B\x98\x00"
        "\xAEmFileCheckFlag\x01\xB0PossessionIdList\x92\x01\xCD\x01\x2C\xAEGetEventIdList\x90"s;
    static const Setting s_Key("Keys.Save"), s_Vector("Keys.SaveVector");
    const Text folder = Files::Join(Folders::Data(), "Save");
    Files::MakeFolder(folder);
    Files::Write(Files::Join(folder, "d1220.dat"), Aes(s_Key.Get()).Encrypt(s_Vector.Get(), frame));

    const SectionFile* file = SectionFile::Find(UserData::IMPORTANTSAVES::ENVIRONMENTBIOLOGY);
    const auto section = file->Read().As<EnvironmentBiology>();
    EXPECT_EQ(section->version, 2233);
    EXPECT_EQ(section->mSaveTimeStamp, DateTime(2025, 6, 1));
    EXPECT_EQ(section->PossessionIdList, (List<int32_t>{1, 300}));
    EXPECT_TRUE(section->GetEventIdList.IsEmpty());
}

} // namespace
} // namespace Data::User
