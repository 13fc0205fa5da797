/*
 * Turns the whole save into one text and back, as a move to another device needs it.
 * SerializeNowSaves collects the live sections, and DeserializeToNowSaves puts new objects in
 * their place, except for the stages. A text that is refused must leave the live save as it was.
 * The tests also cover state that hasn't reached its stored form, old versions and an upgrade that
 * fails on arrival.
 */
#include "save/TransferSave.h"

#include "FilledRecord.h"
#include "core/define/Common.h"
#include "core/device/ZUNBridge.h"
#include "engine/describe/MessagePack.h"
#include "engine/files/Files.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventSaves.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"

namespace Data::User {
namespace {

using Id = SectionFile::Id;

struct TransferSaveTest : GameTest {
    TransferSaveTest() { Save->Load(true); }
    const Shared<UserData> Save = UserData::Instance();
};

TEST_F(TransferSaveTest, CarriesEverySectionButTheStages) {
    RandomSource random(1);
    for (const SectionFile& file : SectionFile::All()) {
        const Shared<SaveSection> filled = file.Make();
        // The cast to void* yields the address of the complete object, which is what the section's
        // record describes. The address of the SaveSection base could differ from it.
        FillRecord(file.Record, dynamic_cast<void*>(filled.Get()), random);
        // Random filling also changes the version, so it is set to the current one afterwards.
        filled->version = Define::Common::Ver;
        file.Set(*Save, file.Unpack(MessagePack::Write(file.Record, dynamic_cast<void*>(filled.Get()))));
    }
    const Text text = TransferSave::SerializeNowSaves();
    Dict<Id, Shared<SaveSection>> before;
    // Holding the old sections keeps them alive, so a new object can't get the address of an old
    // one and pass for it in the comparison below.
    for (const SectionFile& file : SectionFile::All()) before.Add(file.Section, file.Get(*Save));

    ASSERT_TRUE(TransferSave::DeserializeToNowSaves(text));
    for (const SectionFile& file : SectionFile::All()) {
        const Shared<SaveSection> now = file.Get(*Save);
        EXPECT_EQ(now == before[file.Section], file.Section == Id::STAGE) << file.Name;
        EXPECT_TRUE(
            EqualFields(file.Record, dynamic_cast<void*>(now.Get()), dynamic_cast<void*>(before[file.Section].Get())))
            << file.Name;
    }
}

// Events and currencies have another stored form. The copy must contain their current state, even if it isn't in their
// files yet.
TEST_F(TransferSaveTest, CarriesWhatNoFileHasYet) {
    const auto bingo = New<EventBingoSave>();
    bingo->TicketNum = 3;
    Save->mEventSaves->mSaves.Add("31", bingo);
    Save->mItem->SetStar(7);
    ASSERT_TRUE(TransferSave::DeserializeToNowSaves(TransferSave::SerializeNowSaves()));
    const auto back = Save->mEventSaves->mSaves.Get("31").As<EventBingoSave>();
    ASSERT_TRUE(back);
    // A different object with the same number shows that the event came out of the text.
    EXPECT_NE(back, bingo);
    EXPECT_EQ(back->TicketNum, 3);
    EXPECT_EQ(Save->mItem->Star(), 7);
}

TEST_F(TransferSaveTest, BeginsAnewWhatAnOldSaveDidNotKnow) {
    Save->RirePower->version = Save->mMissions->version = 1;
    // The player's version decides, not that of the sections: at 2099 both are replaced by new
    // ones, while at 2100 they keep their version 1.
    for (const int32_t version : {2099, 2100}) {
        Save->mPlayer->version = version;
        const auto read = TransferSave::DeserializeFromString(TransferSave::SerializeNowSaves());
        ASSERT_TRUE(read);
        EXPECT_EQ(read->mMissionSaves->version == 1, version == 2100);
        EXPECT_EQ(read->mRirePower->version == 1, version == 2100);
    }
}

TEST_F(TransferSaveTest, RefusesDamagedTexts) {
    // Takes a pointer to a member and empties that section in a transfer save of its own, so the
    // live save keeps it.
    const auto textWithout = [&](auto field) {
        const auto save = TransferSave::GetTransferSaveFromNowSaves();
        (*save).*field = nullptr;
        return save->SerializeString();
    };
    const Shared<Player> player = Save->mPlayer;
    for (const Text& text : {Text(), Text(""), Text("C0"), Text("80"), Text("XY"), textWithout(&TransferSave::mPlayer),
                             textWithout(&TransferSave::mIsland)})
        EXPECT_FALSE(TransferSave::DeserializeToNowSaves(text)) << text.View().substr(0, 20);
    // The same object is still in place, so nothing was exchanged before a text was refused.
    EXPECT_EQ(Save->mPlayer, player);
    // These records belong to the device, not to the player.
    ASSERT_TRUE(TransferSave::DeserializeToNowSaves(textWithout(&TransferSave::mAd)));
    EXPECT_TRUE(Save->mAd);
}

TEST_F(TransferSaveTest, ArrivesWholeWhenAnUpgradeFails) {
    // A folder in place of an old file, which makes the upgrade fail when it deletes the file.
    const Text old =
        Files::Join(ZUNBridge::getDataPath(), "aa/iOS/Remote/wordingzhtw_0_6dd3e24cb7f160f6e54d1337b5889e94.bundle");
    Files::MakeFolder(old);
    // With a file inside, the folder can't be removed as an empty one either.
    Files::Write(Files::Join(old, "file"), "");
    Save->mPlayer->version = 2200;
    // The failure is logged, but the transfer still reports success.
    ExpectError("d1050.dat");
    EXPECT_TRUE(TransferSave::DeserializeToNowSaves(TransferSave::SerializeNowSaves()));
}

} // namespace
} // namespace Data::User
