/*
 * Runs the same checks over every section that SectionFile lists, so a new section is covered as
 * soon as it is in that list. Random records go through their packed form, then together through
 * the save files and back, and the bytes of two successive saves are compared. Two smaller tests
 * cover renumbered companions and the frame around the stored bytes.
 */
#include "FilledRecord.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "engine/async/WorkerPool.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Set.h"
#include "save/SectionFile.h"
#include "save/companions/Mewkin.h"

namespace Data {
namespace {

struct SectionsTest : GameTest {
    // Gives the address of the complete object, from which the field descriptions find their
    // values. The address of the SaveSection part could be a different one.
    static void* RecordOf(const Shared<SaveSection>& section) { return dynamic_cast<void*>(section.Get()); }

    static Dict<Text, Bytes> StoredFiles() {
        Dict<Text, Bytes> files = Dict<Text, Bytes>::Empty();
        // Without this wait, files could be read while they are still being written.
        FinishWorkers();
        const Text folder = Files::Join(Folders::Data(), SaveFiles::Folder);
        for (const SectionFile& file : SectionFile::All())
            files.Add(file.File, Files::Read(Files::Join(folder, file.File)));
        return files;
    }
};

// Fields whose random values are sorted, renumbered or completed when the save is read. All others must stay the same.
const Set<Text> s_Completed = {"mLastStageID",      "mLastStageType",       "mDeadlineItemRecList",
                               "mVipInfoDict",      "InfinitePlayLogDict",  "record",
                               "SettingFlag",       "InfoPerIslandDic",     "DressUpSetIndex",
                               "RirePowerPointDic", "GetEventMewkinIdList", "PossessionMewkinIdList"};

TEST_F(SectionsTest, MakeASaveThatComesBackWithAllItsValues) {
    DateTimeUtil::SetServerTime(1'750'000'000); // stored in each section
    const Shared<UserData> save = UserData::Instance();
    // The fixed seed makes a failure repeat with the same values.
    RandomSource random(1);
    for (int i = 0; i < 20; ++i) {
        for (const SectionFile& file : SectionFile::All()) {
            const Shared<SaveSection> filled = file.Make();
            FillRecord(file.Record, RecordOf(filled), random);
            // Replaces the random version by the current one, so that the section is read as one
            // of this release.
            filled->version = Define::Common::Ver;
            const Shared<SaveSection> read = file.Unpack(MessagePack::Write(file.Record, RecordOf(filled)));
            for (const Field& field : file.Record.Record->Fields()) {
                if (field.Marks & NotStored || s_Completed.Contains(field.Key)) continue;
                EXPECT_TRUE(EqualFields(*field.Type, field.In(RecordOf(filled)), field.In(RecordOf(read))))
                    << file.Name << "." << field.Key;
            }
            // The sections as read, not as filled, go into the save, so their values are already
            // sorted and completed.
            file.Set(*save, read);
        }
        save->SaveAll();
        const Dict<Text, Bytes> stored = StoredFiles();
        save->Load(false);
        ASSERT_FALSE(save->IsCrush());
        save->SaveAll();
        // The second save must give the same bytes, which also covers the fields skipped above:
        // completing them once more may change nothing.
        for (const auto& [name, bytes] : StoredFiles()) ASSERT_EQ(bytes, stored[name]) << name.Str();
    }
}

TEST_F(SectionsTest, KeepFriendsWhoHaveGotOtherNumbers) {
    User::Mewkin before;
    before.PossessionMewkinIdList = {1, 31, 41, 5};
    const auto now = MessagePack::Read<User::Mewkin>(MessagePack::Write(before));
    // 1 and 5 keep their numbers, 31 and 41 come back as 64 and 67, and the list is in ascending
    // order.
    EXPECT_EQ(now.PossessionMewkinIdList, List({1, 5, 64, 67}));
}

// Only sections of the packed kind are compressed, and only from 64 bytes on.
TEST_F(SectionsTest, HaveTheirFrame) {
    for (const SectionFile& file : SectionFile::All()) {
        const Shared<SaveSection> section = file.Make();
        const Bytes stored = file.Pack(*section);
        // The limit applies to the length before compression, so a packed section of 63 bytes is
        // stored without the 0xC9 header.
        const int length = MessagePack::Write(file.Record, dynamic_cast<void*>(section.Get())).Count();
        EXPECT_EQ(stored[0] == 0xC9, file.IsPacked && length >= 64) << file.Name;
        if (file.IsPacked) continue;
        // A section of the other kind must refuse compressed bytes, even if they hold its own
        // valid content.
        EXPECT_THROW(file.Unpack(Lz4::Pack(stored)), Error) << file.Name;
    }
}

} // namespace
} // namespace Data
