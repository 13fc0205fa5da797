#include "save/UserData.h"

#include "core/Hooks.h"
#include "core/files/ZUNEncryptDataReader.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/WriteCut.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"
#include "save/SectionFile.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"

namespace Data {
namespace {

using Id = UserData::IMPORTANTSAVES;

struct UserDataTest : GameTest {
    static Shared<UserData> Load() {
        UserData::DeleteInstance();
        const Shared<UserData> data = UserData::Instance();
        data->Load(false);
        return data;
    }
    static Text PathOf(Id section, std::string_view folder = SectionFile::Folder) {
        return Files::Join(Files::Join(Folders::Data(), folder), SectionFile::Find(section)->File);
    }
    static Text Stored(Id section) { return "SAVES_" + EnumName(section); }
};

TEST_F(UserDataTest, BeginsAnewOnAFreshDevice) {
    const Shared<UserData> data = Load();
    EXPECT_FALSE(data->mSaveDataExist);
    EXPECT_FALSE(data->IsCrush());
    for (const SectionFile& file : SectionFile::All()) EXPECT_TRUE(file.Get(*data)) << file.Name;
    EXPECT_TRUE(Preferences::Contains("SAVES_RIREPOWER"));
    EXPECT_FALSE(Preferences::Contains("SAVE_EXIST"));

    data->SaveAll();
    EXPECT_TRUE(Load()->mSaveDataExist);
}

TEST_F(UserDataTest, KeepsWhatItSaves) {
    Load()->SaveAll();
    UserData::Instance()->mMewkin->AddPossessionMewkinIdList(20002, true);
    EXPECT_TRUE(UserData::Instance()->SaveMewkinData());
    EXPECT_TRUE(Load()->mMewkin->IsPossesionMewkin(20002));
}

// All or nothing of each section, wherever the process ends.
TEST_F(UserDataTest, SurvivesTheEndOfTheProcessAtAnyMoment) {
    Load()->SaveAll();
    bool isWhole = false;
    for (int32_t changes = 0; !isWhole; ++changes) {
        const Shared<UserData> data = UserData::Instance();
        const int32_t mewkin = data->mMewkin->GetLastPossesionMewkinId();
        const int32_t creature = data->EnvironmentBiology->GetLastPossesionId();
        data->mMewkin->AddPossessionMewkinIdList(changes, false);
        data->EnvironmentBiology->AddPossessionIdList(changes);
        {
            const WriteCut cut(changes);
            data->SaveAll();
            data->MirrorSave();
            isWhole = !WriteCut::WasReached();
        }
        const Shared<UserData> loaded = Load();
        ASSERT_FALSE(loaded->IsCrush()) << "cut off after " << changes;
        const int32_t mewkinNow = loaded->mMewkin->GetLastPossesionMewkinId();
        const int32_t creatureNow = loaded->EnvironmentBiology->GetLastPossesionId();
        EXPECT_TRUE(mewkinNow == mewkin || mewkinNow == changes) << mewkinNow;
        EXPECT_TRUE(creatureNow == creature || creatureNow == changes) << creatureNow;
    }
    EXPECT_EQ(UserData::Instance()->EnvironmentBiology->GetLastPossesionId(),
              UserData::Instance()->mMewkin->GetLastPossesionMewkinId());
    ExpectError("Interrupted system call");
}

// Sections of two different saves would contradict each other.
TEST_F(UserDataTest, ReplacesASaveAsAWhole) {
    bool isWhole = false;
    for (int32_t changes = 0; !isWhole; ++changes) {
        UserData::Instance()->Load(true);
        UserData::Instance()->SaveAll(true);
        UserData::Instance()->mMewkin->AddPossessionMewkinIdList(20002, false);
        UserData::Instance()->EnvironmentBiology->AddPossessionIdList(5);
        {
            const WriteCut cut(changes);
            UserData::Instance()->SaveAll(true);
            isWhole = !WriteCut::WasReached();
        }
        const Shared<UserData> loaded = Load();
        ASSERT_FALSE(loaded->IsCrush()) << "cut off after " << changes;
        EXPECT_EQ(loaded->mMewkin->IsPossesionMewkin(20002), loaded->EnvironmentBiology->IsPossesion(5)) << changes;
    }
    EXPECT_TRUE(UserData::Instance()->mMewkin->IsPossesionMewkin(20002));
    ExpectError("Interrupted system call");
}

TEST_F(UserDataTest, StartsAllSectionsAnewWhenOneIsDamaged) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    const Bytes mewkin = Files::Read(PathOf(Id::MEWKIN));
    Files::Write(PathOf(Id::DRESSUP), "no save");

    List<int32_t> told;
    GetHooks().LogDataCorruption = [&](int32_t section) { told.Add(section); };
    ExpectError("d1180.dat");
    Shared<UserData> data = Load();
    EXPECT_EQ(data->GetCrushSaves(), List<Id>{Id::DRESSUP});
    EXPECT_EQ(told, List<int32_t>{18});
    EXPECT_FALSE(data->mMewkin->IsPossesionMewkin(20002));
    EXPECT_EQ(Preferences::GetInt("SAVES_DRESSUP"), 1);

    // Until the save has been recovered its files stay as they are.
    data->MirrorSave();
    EXPECT_FALSE(data->SaveMewkinData());
    data->SaveAll();
    data = Load();
    EXPECT_TRUE(data->IsCrush());
    EXPECT_FALSE(data->mMewkin->IsPossesionMewkin(20002));
    EXPECT_EQ(Files::Read(PathOf(Id::MEWKIN)), mewkin);

    data->SaveAll(true);
    EXPECT_FALSE(data->IsCrush());
    EXPECT_FALSE(Load()->IsCrush());
}

TEST_F(UserDataTest, RecoversFromAFlagWithoutASection) {
    Load()->SaveAll();
    Preferences::SetInt(Stored(Id::CITY), 1);
    EXPECT_TRUE(Load()->IsCrush());
    UserData::Instance()->SaveAll(true);
    EXPECT_FALSE(Load()->IsCrush());
}

TEST_F(UserDataTest, AVisitToAFriendReachesNoFile) {
    Load();
    GetHooks().IsFriendMode = [] { return true; };
    EXPECT_FALSE(UserData::Instance()->SaveMewkinData(true));
    UserData::Instance()->SaveAll();
    EXPECT_FALSE(Files::Exists(PathOf(Id::MEWKIN)));
    EXPECT_EQ(Preferences::GetInt("SAVE_EXIST"), 1);
}

TEST_F(UserDataTest, DoesNotCountOnASaveThatCouldNotBeWritten) {
    Load();
    ExpectError("d1180.dat");
    Files::MakeFolder(PathOf(Id::DRESSUP)); // in the way
    UserData::Instance()->SaveAll();
    EXPECT_FALSE(Load()->mSaveDataExist);
    EXPECT_FALSE(UserData::Instance()->IsCrush());
}

TEST_F(UserDataTest, TheMirrorFollowsTheSaveFolder) {
    Load()->SaveAll();
    Files::Write(Files::Join(Folders::Data(), "Save/purchase.dat"), "journal");
    UserData::Instance()->MirrorSave();
    EXPECT_EQ(Files::Read(PathOf(Id::MEWKIN, SectionFile::MirrorFolder)), Files::Read(PathOf(Id::MEWKIN)));
    EXPECT_TRUE(Files::Exists(Files::Join(Folders::Data(), "MSave/purchase.dat")));
    EXPECT_TRUE(UserData::Instance()->LoadMirror(Id::MEWKIN).As<User::Mewkin>());
    Files::Delete(PathOf(Id::MEWKIN, SectionFile::MirrorFolder));
    EXPECT_FALSE(UserData::Instance()->LoadMirror(Id::MEWKIN));
    Files::Delete(Files::Join(Folders::Data(), "Save/purchase.dat"));
    UserData::Instance()->MirrorSave();
    EXPECT_FALSE(Files::Exists(Files::Join(Folders::Data(), "MSave/purchase.dat")));
}

TEST_F(UserDataTest, AResetLeavesNothing) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    UserData::Instance()->ClearAllSave();
    UserData::Instance()->Load(true);
    EXPECT_FALSE(UserData::Instance()->mMewkin->IsPossesionMewkin(20002));
    EXPECT_FALSE(UserData::Instance()->IsCrush());
    EXPECT_FALSE(Load()->mSaveDataExist);
}

// Whatever a file holds, the game starts.
TEST_F(UserDataTest, StartsWithAnyDamage) {
    Load()->SaveAll();
    RandomSource random(1);
    for (const SectionFile& file : SectionFile::All()) {
        const Text path = PathOf(file.Section), name = Files::Join(SectionFile::Folder, file.File);
        const Bytes whole = Files::Read(path), plain = ZUNEncryptDataReader(name).ReadAll();
        for (int i = 0; i < 60; ++i) {
            // Half of them below the cipher, which would hide most of the damage.
            Bytes damaged = i % 2 ? whole : plain;
            for (int hits = random.Range(1, 4); hits > 0; --hits)
                damaged[random.Range(0, damaged.Count())] = static_cast<uint8_t>(random.Next());
            if (random.Range(0, 4) == 0) damaged.Resize(random.Range(0, damaged.Count()));
            if (i % 2) {
                Files::Write(path, damaged);
            } else {
                ZUNEncryptDataWriter writer(name);
                writer.WriteAll(damaged);
                writer.Close();
            }
            const Log::Capture errors;
            const Shared<UserData> data = Load();
            EXPECT_EQ(data->IsCrush(), errors.Count(Log::Level::Error, file.File) > 0) << file.File;
            data->SaveAll(true);
            ASSERT_FALSE(data->IsCrush()) << file.File;
        }
    }
}

} // namespace
} // namespace Data
