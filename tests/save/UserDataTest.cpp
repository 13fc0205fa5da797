/*
 * Saves and loads the player's data on a real folder and checks what survives when something goes
 * wrong. A save goes into a journal first, and workers then bring it into the file of its section
 * and copy the folder to the mirror, so a test that looks at files calls FinishWorkers before.
 * Load in the fixture stands for a restart of the game, as it drops the instance and reads
 * everything again. Damage to one section blocks ordinary saves until SaveAll(true) gives up the
 * old data.
 */
#include "save/UserData.h"

#include "analytics/WaitingLogs.h"
#include "core/files/ZUNEncryptDataReader.h"
#include "core/files/ZUNEncryptDataWriter.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/SlowDisk.h"
#include "engine/files/WriteCut.h"
#include "engine/platform/Device.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"
#include "save/SectionFile.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "save/player/Player.h"
#include "social/FriendManager.h"

namespace Data {
namespace {

using Id = UserData::IMPORTANTSAVES;

struct UserDataTest : GameTest {
    // The shared instance is replaced here, so a pointer from an earlier call still refers to the
    // old data.
    static Shared<UserData> Load() {
        UserData::DeleteInstance();
        const Shared<UserData> data = UserData::Instance();
        data->Load(false);
        return data;
    }
    static Text PathOf(Id section, std::string_view folder = SaveFiles::Folder) {
        return Files::Join(Files::Join(Folders::Data(), folder), SectionFile::Find(section)->File);
    }
};

TEST_F(UserDataTest, BeginsAnewOnAFreshDevice) {
    const Shared<UserData> data = Load();
    EXPECT_FALSE(data->mSaveDataExist);
    EXPECT_FALSE(data->IsCrush());
    for (const SectionFile& file : SectionFile::All()) EXPECT_TRUE(file.Get(*data)) << file.Name;
    EXPECT_TRUE(Preferences::Contains("SAVES_RIREPOWER"));
    EXPECT_FALSE(Preferences::Contains("SAVE_EXIST"));

    data->SaveAll();
    // The mark that a save exists comes with the first SaveAll, not with the load, which has
    // already created the sections in memory.
    EXPECT_TRUE(Load()->mSaveDataExist);
}

TEST_F(UserDataTest, KeepsWhatItSaves) {
    Load()->SaveAll();
    UserData::Instance()->mMewkin->AddPossessionMewkinIdList(20002, true);
    EXPECT_TRUE(UserData::Instance()->SaveMewkinData());
    // The reload follows without FinishWorkers, so a save that was reported as done must be found
    // even if its file isn't written yet.
    EXPECT_TRUE(Load()->mMewkin->IsPossesionMewkin(20002));
}

// Interrupts the game at each change of a file, in the frame or in a worker. Everything that was reported as saved must
// exist, and all sections must be from the same moment, since they would contradict each other otherwise.
TEST_F(UserDataTest, SurvivesTheEndOfTheProcessAtAnyMoment) {
    Load()->SaveAll();
    FinishWorkers();
    bool isWhole = false;
    // The cut moves on by one change per round until a round ends without reaching it, so the loop
    // needs no fixed number of file changes. Even rounds pass true to SaveAll and odd ones false,
    // which covers both ways of saving.
    for (int32_t changes = 0; !isWhole; ++changes) {
        const int32_t id = 20000 + changes;
        const Shared<UserData> data = UserData::Instance();
        const int32_t before = data->mMewkin->GetLastPossesionMewkinId();
        data->mMewkin->AddPossessionMewkinIdList(id, false);
        data->EnvironmentBiology->AddPossessionIdList(id);
        bool isSaved = false;
        {
            // The cut ends with this block, before the reload, which must be able to work with the
            // files normally.
            const WriteCut cut(changes);
            isSaved = data->SaveAll(changes % 2 == 0);
            data->MirrorSave();
            // The workers have to finish while the cut is in force, or their changes would escape
            // it.
            FinishWorkers();
            isWhole = !WriteCut::WasReached();
        }
        const Shared<UserData> loaded = Load();
        ASSERT_FALSE(loaded->IsCrush()) << "cut off after " << changes;
        // With changes at 3, the new id is 20003. If SaveAll returned true, both sections must end
        // with it. If not, both must end with the previous id, so a save that was reported as
        // failed may not turn up later either.
        EXPECT_EQ(loaded->mMewkin->GetLastPossesionMewkinId(), isSaved ? id : before);
        EXPECT_EQ(loaded->EnvironmentBiology->GetLastPossesionId(), isSaved ? id : before);
        if (changes == 10) FinishWorkers(); // keeps the journal from growing
    }
    EXPECT_TRUE(UserData::Instance()->LoadMirror(Id::MEWKIN));
    ExpectError("Interrupted system call");
}

// Frames must not wait for a slow disk.
TEST_F(UserDataTest, NoFrameWaitsForTheDisk) {
    const Shared<UserData> data = Load();
    data->SaveAll();
    FinishWorkers();
    EXPECT_FALSE(Files::Exists(Files::Join(Folders::Data(), SaveFiles::Journal))) << "all is in its file";
    Preferences::SetInt("by somebody else", 1);
    // The disk becomes slow after the setup, since the load and the first save aren't part of what
    // is measured.
    const SlowDisk disk(0.005);
    data->SaveAll();
    data->SaveMewkinData();
    data->MirrorSave();
    // This is checked without FinishWorkers, which would itself wait for the work.
    EXPECT_EQ(disk.Waits(), 0);
}

TEST_F(UserDataTest, StartsAllSectionsAnewWhenOneIsDamaged) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    // The workers must be done before the file is damaged, or a late write could replace the
    // damage with good data.
    FinishWorkers();
    const Bytes mewkin = Files::Read(PathOf(Id::MEWKIN));
    Files::Write(PathOf(Id::DRESSUP), "no save");

    ExpectError("d1180.dat");
    Shared<UserData> data = Load();
    // Just one section is reported as damaged, although the others are started anew with it. The
    // intact file of the companions is therefore not used, and the id is missing below.
    EXPECT_EQ(data->GetCrushSaves(), List<Id>{Id::DRESSUP});
    EXPECT_EQ(WaitingLogs("data_corruption", "type"), List<int32_t>{18});
    EXPECT_FALSE(data->mMewkin->IsPossesionMewkin(20002));
    EXPECT_EQ(Preferences::GetInt("SAVES_DRESSUP"), 1);

    // The files stay unchanged until the save has been recovered.
    data->MirrorSave();
    EXPECT_FALSE(data->SaveMewkinData());
    data->SaveAll();
    data = Load();
    EXPECT_TRUE(data->IsCrush());
    EXPECT_FALSE(data->mMewkin->IsPossesionMewkin(20002));
    // Equal bytes show that neither the mirror call nor the two saves touched the intact file.
    EXPECT_EQ(Files::Read(PathOf(Id::MEWKIN)), mewkin);

    // The argument makes the difference: SaveAll() above left the damage in place, while this call
    // writes the new state over it and ends the blocked state.
    data->SaveAll(true);
    EXPECT_FALSE(data->IsCrush());
    EXPECT_FALSE(Load()->IsCrush());
}

// A file that can't be read may still be whole, unlike one with wrong content. The load reports
// both as a crush, but mIsUnreadable tells them apart, and saving is refused so that the new,
// empty state doesn't replace the old one.
TEST_F(UserDataTest, AReadThatFailsOnceCondemnsNoSave) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    FinishWorkers();
    const Text path = PathOf(Id::RIREPOWER), aside = path + ".aside";
    Files::Move(path, aside);
    Files::MakeFolder(path); // a folder can't be read as a file
    ExpectError("d1230.dat");
    EXPECT_TRUE(Load()->IsCrush());
    EXPECT_TRUE(UserData::Instance()->mIsUnreadable);
    EXPECT_FALSE(UserData::Instance()->SaveAll());

    Files::DeleteTree(path);
    Files::Move(aside, path);
    // Once the file is back, an ordinary load is enough, and the other sections have kept their
    // data as well.
    EXPECT_FALSE(Load()->IsCrush());
    EXPECT_FALSE(UserData::Instance()->mIsUnreadable);
    EXPECT_TRUE(UserData::Instance()->mMewkin->IsPossesionMewkin(20002));
}

TEST_F(UserDataTest, AMovedSaveKeepsItsInstallation) {
    Load()->SaveAll();
    const Text id = Device::Get().InstallationId();
    // The id is now left in the save alone, and the load has to give it back to the device.
    Device::Get().DeleteInstallationId();
    EXPECT_EQ(Load()->mPlayer->Uuid, id);
    EXPECT_EQ(Device::Get().InstallationId(), id);
}

TEST_F(UserDataTest, AVisitToAFriendReachesNoFile) {
    Load();
    FriendManager::Instance()->IsFriendMode = true;
    EXPECT_FALSE(UserData::Instance()->SaveMewkinData(true));
    UserData::Instance()->SaveAll();
    EXPECT_FALSE(Files::Exists(PathOf(Id::MEWKIN)));
    // The preference is set even though the section's file isn't written, so it doesn't prove that
    // there is a file.
    EXPECT_EQ(Preferences::GetInt("SAVE_EXIST"), 1);
}

// While the game returns to the title, some code still saves its data, which is empty at that time.
TEST_F(UserDataTest, NoEmptySaveTakesThePlaceOfTheRealOne) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    UserData::DeleteInstance();
    UserData::Instance()->mIsDeleted = true;
    EXPECT_FALSE(UserData::Instance()->SaveMewkinData(true));
    // Passing true doesn't override mIsDeleted, though it does override the block after damage.
    EXPECT_FALSE(UserData::Instance()->SaveAll(true));
    // Loading makes saving possible again, and the test doesn't reset mIsDeleted itself.
    UserData::Instance()->Load(false);
    EXPECT_TRUE(UserData::Instance()->mMewkin->IsPossesionMewkin(20002));
    EXPECT_TRUE(UserData::Instance()->SaveMewkinData());
}

TEST_F(UserDataTest, DoesNotCountOnASaveThatCouldNotBeWritten) {
    Load();
    ExpectError("The save: ");
    Files::MakeFolder(Files::Join(Folders::Data(), SaveFiles::Journal)); // blocks the journal's path
    EXPECT_FALSE(UserData::Instance()->SaveAll());
    EXPECT_TRUE(UserData::Instance()->mIsWriteFailing);
    EXPECT_FALSE(Load()->mSaveDataExist);
    // A write that failed leaves no save behind, and the next start treats that as a new device
    // and not as damage.
    EXPECT_FALSE(UserData::Instance()->IsCrush());
}

TEST_F(UserDataTest, TheMirrorFollowsTheSaveFolder) {
    Load()->SaveAll();
    FinishWorkers();
    // This file belongs to no section, so it shows that the mirror copies what is in the folder
    // and not a list of sections.
    Files::Write(Files::Join(Folders::Data(), "Save/purchase.dat"), "journal");
    UserData::Instance()->MirrorSave();
    FinishWorkers();
    EXPECT_EQ(Files::Read(PathOf(Id::MEWKIN, SaveFiles::MirrorFolder)), Files::Read(PathOf(Id::MEWKIN)));
    EXPECT_TRUE(Files::Exists(Files::Join(Folders::Data(), "MSave/purchase.dat")));
    EXPECT_TRUE(UserData::Instance()->LoadMirror(Id::MEWKIN).As<User::Mewkin>());
    Files::Delete(PathOf(Id::MEWKIN, SaveFiles::MirrorFolder));
    // Without its mirror file, a section comes back as null and isn't taken from the save folder
    // instead.
    EXPECT_FALSE(UserData::Instance()->LoadMirror(Id::MEWKIN));
    Files::Delete(Files::Join(Folders::Data(), "Save/purchase.dat"));
    UserData::Instance()->MirrorSave();
    FinishWorkers();
    // The mirror also drops what has gone from the save folder, or a restored copy would bring
    // deleted files back.
    EXPECT_FALSE(Files::Exists(Files::Join(Folders::Data(), "MSave/purchase.dat")));
}

TEST_F(UserDataTest, AResetLeavesNothing) {
    Load()->mMewkin->AddPossessionMewkinIdList(20002, true);
    UserData::Instance()->SaveAll();
    // No FinishWorkers comes before this, so the reset must also deal with a save that may still
    // be on its way to its file.
    UserData::Instance()->ClearAllSave();
    UserData::Instance()->Load(true);
    EXPECT_FALSE(UserData::Instance()->mMewkin->IsPossesionMewkin(20002));
    EXPECT_FALSE(UserData::Instance()->IsCrush());
    EXPECT_FALSE(Load()->mSaveDataExist);
}

// The game must start with any damaged file.
TEST_F(UserDataTest, StartsWithAnyDamage) {
    Load()->SaveAll();
    FinishWorkers();
    // The fixed seed gives the same damage in each run, so a failure can be repeated.
    RandomSource random(1);
    for (const SectionFile& file : SectionFile::All()) {
        const Text path = PathOf(file.Section), name = Files::Join(SaveFiles::Folder, file.File);
        // One is the file as it lies on the disk, the other its decrypted content. Both are read
        // once, and each round damages a fresh copy.
        const Bytes whole = Files::Read(path), plain = ZUNEncryptDataReader(name).ReadAll();
        for (int i = 0; i < 60; ++i) {
            // Half of the files are damaged before they are encrypted, since decryption would detect most of the
            // damage.
            Bytes damaged = i % 2 ? whole : plain;
            // The upper bound is exclusive, as its use as an index below shows, so one to three
            // bytes are overwritten. About one round in four also shortens the data, possibly to
            // nothing.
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
            // A new capture in each round counts the errors of this load alone.
            const Log::Capture errors;
            const Shared<UserData> data = Load();
            // Some damage changes a value without making the file unreadable, so a crush isn't
            // required. It must go together with an error that names the file, though: neither may
            // occur without the other.
            EXPECT_EQ(data->IsCrush(), errors.Count(Log::Level::Error, file.File) > 0) << file.File;
            // This writes a whole save again, so the next round, or the next section, starts with
            // a single damaged file.
            data->SaveAll(true);
            FinishWorkers();
            ASSERT_FALSE(data->IsCrush()) << file.File;
        }
    }
}

} // namespace
} // namespace Data
