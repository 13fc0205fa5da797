#include "popups/player/MigrateManager.h"

#include "../app/TitleTest.h"
#include "core/define/ActionLogKind.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/WriteCut.h"
#include "engine/input/Input.h"
#include "engine/platform/Desktop.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

namespace {

using Flag = Define::OtherFlag::Id;

struct MigrateManagerTest : TitleTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    // The results of all calls in their order.
    Text Ends = "";
    Callback<bool> End() {
        return {Process, [this](bool isReached) { Ends = Ends + (isReached ? "yes " : "no "); }};
    }
    int Told(const char* record) {
        int count = 0;
        for (const GameServer::Request& request : Server.Heard()) count += request.Body.Contains(record);
        return count;
    }
    void Enter(const Text& supportId, const Text& code) {
        Await([] { return IsFront("DataTransferInputPopup"); });
        Type("DataTransferInputPopup/SupportId", supportId);
        Type("DataTransferInputPopup/PassCode", code);
        Answer("DataTransferInputPopup", "OK");
    }
};

TEST_F(MigrateManagerTest, BringsASaveToAnotherDevice) {
    Begin();
    Await(CanPlay);
    Save().mItem->SetAcorn(33);
    Save().mPlayer->UserName = "Mirel";
    Save().mPlayer->OtherFlag.On(Flag::FirstResourceDownloaded);
    Save().mActionLogSaves->Stack(Define::ActionLog::KIND::step, "of the old device", true);
    MigrateManager::Instance()->ShowMigratePrerarePopup(End());
    MigrateManager::Instance()->ShowMigratePopup(End());
    EXPECT_EQ(Ends, "no ") << "one flow at a time";
    Answer("DataTransferPopup", "PrepareCode");
    Answer("DataTransferOutputPopup", "CopySupportId");
    const Text id = Desktop::Get().Clipboard(), code = Save().mPlayer->MigratePassCode;
    EXPECT_EQ(id, Save().mPlayer->SupportID);
    Answer("CommonPopupMini", "OK");
    Answer("DataTransferOutputPopup", "OK");
    Await([&] { return Ends == "no yes "; });
    Restart();

    Save().ClearAllSave(); // simulates another device
    ZUNBridge::deleteInstallationUUID();
    Begin();
    Await(CanPlay);
    EXPECT_NE(Save().mPlayer->SupportID, id);
    Ends = "";
    const auto begin = [&] {
        MigrateManager::Instance()->ShowMigratePopup(End());
        Answer("DataTransferPopup", "InputCode");
    };
    begin();
    Answer("DataTransferInputPopup", "Close");
    Await([&] { return Ends == "no "; });
    begin();
    Enter(id, "AAAABBBBCCCCDDDD");
    Answer("CommonPopupMini", "Close");
    Await([&] { return Ends == "no no "; });
    begin();
    Enter(id, code + "<b>and more</b>");
    Answer("DataTransferSelectPopup", "Close");
    Await([&] { return Ends == "no no no "; });
    EXPECT_NE(Save().mItem->Acorn(), 33);
    begin();
    Save().mActionLogSaves->Stack(Define::ActionLog::KIND::step, "of the new device", true);
    Enter(id, code);
    ExpectError("Interrupted system call");
    auto full = std::make_unique<WriteCut>(0); // simulates a full disk
    Answer("DataTransferSelectPopup", "OK");
    Await([] { return IsFront("CommonPopup"); }); // the save can't be stored
    full = nullptr;
    Answer("CommonPopupMini", "OK");
    Answer("CommonPopupMini", "OK");
    Await([&] { return Ends == "no no no yes "; });
    Restart();

    Begin();
    Await(CanPlay);
    EXPECT_EQ(Save().mPlayer->SupportID, id);
    EXPECT_EQ(Save().mPlayer->UserName, "Mirel");
    EXPECT_EQ(Save().mItem->Acorn(), 33);
    EXPECT_EQ(Save().mPlayer->MigratePassCode, "");
    Await([&] { return Save().mActionLogSaves->mActionLogCertaintySendList.IsEmpty(); });
    EXPECT_EQ(Told("of the old device"), 1) << "by itself alone";
    EXPECT_EQ(Told("of the new device"), 1);
    EXPECT_TRUE(Save().mPlayer->OtherFlag.IsOn(Flag::FirstResourceDownloadCoercion));
}

TEST_F(MigrateManagerTest, BringsTheSaveLaterIfTheGameEndsTooSoon) {
    Begin();
    Await(CanPlay);
    Save().mItem->SetAcorn(33);
    MigrateManager::Instance()->ShowMigratePrerarePopup(End());
    Answer("DataTransferPopup", "PrepareCode");
    Answer("DataTransferOutputPopup", "OK");
    Await([&] { return Ends == "yes "; });
    const Text id = Save().mPlayer->SupportID, code = Save().mPlayer->MigratePassCode;
    Restart();

    Save().ClearAllSave(); // simulates another device
    ZUNBridge::deleteInstallationUUID();
    Begin();
    Await(CanPlay);
    MigrateManager::Instance()->ShowMigratePopup(End());
    Answer("DataTransferPopup", "InputCode");
    Enter(id, code);
    ExpectError("Interrupted system call");
    auto full = std::make_unique<WriteCut>(0); // simulates a full disk
    Answer("DataTransferSelectPopup", "OK");
    Await([] { return IsFront("CommonPopup"); }); // the save can't be stored
    Restart();
    full = nullptr;

    Server.Add({.Path = "/gamedata/recover", .Status = 400, .Body = "{}"});
    Begin();
    Await([] { return IsFront("OfflineWarningPopup"); });
    EXPECT_NE(Save().mPlayer->SupportID, id);
    Answer("OfflineWarningPopup", "Reboot");
    Await([&] { return CanPlay() && Save().mPlayer->SupportID == id; });
    EXPECT_EQ(Save().mItem->Acorn(), 33);
}

TEST_F(MigrateManagerTest, TheBackKeyLeavesEachDialog) {
    const auto leave = [this](const char* dialog) {
        Await([=] { return IsFront(dialog); });
        Input::PressKey(Key::Back);
        Await([=] { return !IsFront(dialog); });
    };
    Begin();
    Await(CanPlay);
    MigrateManager::Instance()->ShowMigratePrerarePopup(End());
    leave("DataTransferPopup");
    Await([&] { return Ends == "no "; });
    MigrateManager::Instance()->ShowMigratePrerarePopup(End());
    Answer("DataTransferPopup", "PrepareCode");
    leave("DataTransferOutputPopup");
    Await([&] { return Ends == "no yes "; });
    MigrateManager::Instance()->ShowMigratePopup(End());
    Answer("DataTransferPopup", "InputCode");
    leave("DataTransferInputPopup");
    Await([&] { return Ends == "no yes no "; });
}

} // namespace
