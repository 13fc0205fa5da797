/*
 * Starts the game under adverse conditions, such as no connection, server errors, unreadable or
 * damaged saves, a full disk and orders from the server, and checks that the player is asked or
 * told and still gets to play. Many tests first create a returning player, then prepare the
 * server's answers or the files, begin the game and answer its dialogs in a fixed order. The
 * game's files carry over from one start to the next within a test, which is why several tests
 * loop over visits or cases. Server answers are added before the start that is to receive them.
 */
#include "TitleTest.h"
#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "engine/files/WriteCut.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "events/ScheduleHooks.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"

namespace {

using Flag = Define::OtherFlag::Id;

struct TitleFailuresTest : TitleTest {
    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static void SetOnline(bool isOnline) {
        Device::Get().FixedReachability = isOnline ? Network::Local : Network::None;
    }
    // Starts the game as a player who has played before.
    void Return() {
        Begin();
        Await(CanPlay);
        // These two values mark a player who may go on without the server. They must be saved
        // before the restart, because the next start reads them from the files.
        Save().mPlayer->OtherFlag.On(Flag::IsInitScheduleSetting);
        Save().mPlayer->CanOfflineMode = true;
        Save().SaveAll();
        // Leaves the game ended, so the caller can still change files, connection or server
        // answers before calling Begin.
        Restart();
        SetOnline(true);
    }
    int Asked(const char* path) {
        int count = 0;
        // A part of the path is enough for a match: "/login" would also count "/login/ack" and
        // "/login/bonuses". Each match adds 1, since the bool converts to a number.
        for (const GameServer::Request& request : Server.Heard()) count += request.Path.Contains(path);
        return count;
    }
    // Returns whether the server has received an analytics record of this kind.
    bool HasTold(const char* kind) {
        return Server.Heard().Find([&](const GameServer::Request& request) { return request.Body.Contains(kind); });
    }
};

TEST_F(TitleFailuresTest, NeedsTheServerOnceAndGoesOnWhenItIsThere) {
    SetOnline(false);
    Begin();
    Answer("OfflineWarningPopup", "Reboot");
    // Reboot starts the game over. Waiting until the old root is gone makes sure that the next
    // answer goes to the dialog of the new start and not to the old one.
    Await([] { return !GameStateManager::Instance()->mUIRoot; });
    Answer("OfflineWarningPopup", "Reboot");
    Await([] { return !GameStateManager::Instance()->mUIRoot; });
    // The connection returns after the second reboot, so the third start reaches the title without
    // another dialog.
    SetOnline(true);
    Await(CanPlay);
    EXPECT_FALSE(GetService().OfflineMode);
}

TEST_F(TitleFailuresTest, LetsKnownPlayersPlayOffline) {
    Return();
    SetOnline(false);
    Begin();
    Await([] { return IsFront("OfflineWarningPopup"); });
    EXPECT_EQ(FindObject<Label>("OfflineWarningPopup/Panel/Buttons/Reboot/Text")->GetText(),
              // The title is running already, so the button says "Retry".
              LocalizeManager::GetWording("NETWORKERROR_RETRY_BTN"));
    // Cancel means playing offline here, while Reboot would try the connection again.
    Answer("OfflineWarningPopup", "Cancel");
    Await(CanPlay);
    EXPECT_TRUE(GetService().OfflineMode);
    Press("DefaultCanvas/TitleScreen/Play");
    Await([] { return IsIn(State::Puzzle); });
}

// A player who has started offline can go online later.
TEST_F(TitleFailuresTest, TellsThatTheServerIsBack) {
    Return();
    SetOnline(false);
    Begin();
    Answer("OfflineWarningPopup", "Cancel");
    Await(CanPlay);
    KnowIsland();
    SetOnline(true);
    Press("DefaultCanvas/TitleScreen/Play");
    // The same dialog that warned about the lost connection now announces its return, so only the
    // text checked below tells the two apart.
    Await([] { return IsIn(State::Puzzle) && IsFront("OfflineWarningPopup"); });
    EXPECT_EQ(FindObject<Label>("OfflineWarningPopup/Panel/Body")->GetText(),
              LocalizeManager::GetWording("COMMON_OfflineWarningPopup_Back"));
    Answer("OfflineWarningPopup", "Reboot");
    Await([] { return !GameStateManager::Instance()->mUIRoot; });
    Await(CanPlay);
    EXPECT_FALSE(GetService().OfflineMode);
}

// The built-in content is enough to play, so a missing or damaged download must not stop the player.
TEST_F(TitleFailuresTest, LetsKnownPlayersPlayOfflineWithoutTheirDownloads) {
    Begin();
    Await(CanPlay);
    KnowIsland();
    Press("DefaultCanvas/TitleScreen/Play");
    Download();
    Await([] { return IsIn(State::Puzzle); });
    Save().SaveAll();
    // The damaged round comes first because it needs the file that the download has left, and the
    // assertion insists on exactly one.
    for (const bool isDamaged : {true, false}) {
        SCOPED_TRACE(isDamaged ? "damaged" : "missing");
        Restart();
        const List<Text> tables = Files::FindFiles(Folders::Data() + "/aa/Google/Remote", "tables_new*");
        if (isDamaged) {
            ASSERT_EQ(tables.Count(), 1);
            // Writes as many bytes as before, so the damage shows in the content but not in the
            // size.
            Files::Write(tables[0], std::string(static_cast<size_t>(Files::Size(tables[0])), 'x'));
        }
        SetOnline(false);
        Device::Get().StartLink = "tavro://open?name=a"; // any link makes the title load the table of missions
        Begin();
        Answer("OfflineWarningPopup", "Cancel");
        // A deadline of 1 has long passed, yet the target must survive, because offline there is
        // no server time to judge it by.
        Save().mPlayer->DeepLinkTargetDataList.Add({.DeadlineTime = 1});
        Await(CanPlay);
        EXPECT_EQ(Save().mPlayer->DeepLinkTargetDataList.Count(), 1) << "the device's clock may be wrong";
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return IsIn(State::Puzzle); });
        EXPECT_FALSE(MasterDataLoader::IsRemoteDataLoaded);
        // Without this, the entry would be saved and the next round would count 2 instead of 1.
        Save().mPlayer->DeepLinkTargetDataList.Clear();
        Save().SaveAll();
    }
    Restart();
    SetOnline(true);
    Begin();
    Await(CanPlay);
    Press("DefaultCanvas/TitleScreen/Play");
    // Back online, Play must offer the download again instead of going on with the built-in
    // content.
    Await([] { return IsFront("AssetsDLPopup"); });
}

// The device is online, but the server can't be reached.
TEST_F(TitleFailuresTest, LetsKnownPlayersPlayWithoutTheServer) {
    Return();
    // The device still reports a connection, unlike after SetOnline(false), so the game learns of
    // the trouble only from its dropped requests. The high count covers repeated attempts.
    Server.Add({.Path = "/api/", .Count = 1000, .Drop = true});
    Begin();
    Answer("OfflineWarningPopup", "Cancel");
    Await(CanPlay);
    EXPECT_TRUE(GetService().OfflineMode);
}

// Each error of the server has its dialog, after which the player can still reach the title.
TEST_F(TitleFailuresTest, SaysWhatIsWrongWithTheServer) {
    constexpr struct {
        const char *Path, *Body;
        int Status;
        const char *Dialog, *Button;
    } Cases[] = {
        {"/maintenance-check", R"({"Code":10,"FinishedTime":"18:00"})", 503, "MaintenancePopup", "Reboot"},
        {"/version-check", R"({"Status":2})", 200, "AppUpdatePopup", "Close"},
        {"/login/bonuses", "{}", 500, "NetworkErrorPopup", "Retry"},
        {"/schedules", "{}", 500, "NetworkErrorPopup", "Retry"},
    };
    for (const auto& [path, body, status, dialog, button] : Cases) {
        SCOPED_TRACE(dialog);
        Return();
        // Added only after Return, whose own start would otherwise run into the error.
        Server.Add({.Path = path, .Status = status, .Body = body});
        Begin();
        Answer(dialog, button);
        Await(CanPlay);
        EXPECT_FALSE(GetService().OfflineMode);
        Restart();
    }
}

// If a step of the start throws, the game skips it and continues.
TEST_F(TitleFailuresTest, GoesOnBehindAFailedStep) {
    ExpectError("no room");
    Begin();
    // Replaces one step of the start by a function that throws. Its text is the one announced to
    // ExpectError, and the title must appear all the same.
    ScheduleHooks::BeginSales = [] { throw Error(ErrorKind::Io, "no room"); };
    Await(CanPlay);
}

TEST_F(TitleFailuresTest, DoesWithoutFriends) {
    // Unlike the errors of "/schedules" or "/login/bonuses", a failing friend service opens no
    // dialog and doesn't make the game offline.
    Server.Add({.Path = "/friend", .Count = 1000, .Status = 500});
    Begin();
    Await(CanPlay);
    EXPECT_FALSE(GetService().OfflineMode);
}

// Nothing may be deleted without asking, and a save that the player gives up is kept as a backup.
TEST_F(TitleFailuresTest, AsksAPlayerWhomTheServerHasForgotten) {
    Begin();
    Await(CanPlay);
    // The number 33 marks this save, so the checks below can tell whether it was kept or replaced.
    Save().mItem->SetAcorn(33);
    Save().SaveAll();
    const auto forget = [this] {
        Restart();
        SetOnline(true);
        // IsNew tells the game that the server doesn't know this player, although a save exists on
        // the device.
        Server.Add({.Path = "/login", .Body = R"({"FriendID":"new","IsNew":true,"SessionID":"x","SupportID":"abc"})"});
        Begin();
    };
    forget();
    // The first Cancel declines to keep the save and leads to a second question. Cancelling that
    // one returns to the first, where OK keeps the save.
    Answer("CommonPopupMini", "Cancel");
    Answer("CommonPopupMini", "Cancel"); // the player changes their mind
    Answer("CommonPopupMini", "OK");
    Await(CanPlay);
    EXPECT_EQ(Save().mItem->Acorn(), 33);
    // The save is kept but takes over the new ID from the server, and the login is confirmed to
    // it.
    EXPECT_EQ(Save().mPlayer->SupportID, "abc");
    EXPECT_GE(Asked("/login/ack"), 1);

    forget();
    Answer("CommonPopupMini", "Cancel");
    // OK on the second question gives the save up, and the game starts over with a new one.
    Answer("CommonPopupMini", "OK");
    // The manager itself may be gone for a moment during the restart, so it is checked before its
    // root.
    Await([] { return !GameStateManager::Instance() || !GameStateManager::Instance()->mUIRoot; });
    Await(CanPlay);
    EXPECT_NE(Save().mItem->Acorn(), 33);
    EXPECT_TRUE(Files::Exists(Folders::Data() + "/OldSaves/1/d1010.dat"));
}

// The file may be readable at the next attempt.
TEST_F(TitleFailuresTest, WaitsForASaveThatCannotBeRead) {
    Return();
    const Text path = Folders::Data() + "/Save/d1010.dat";
    Files::Move(path, path + ".aside");
    Files::MakeFolder(path);
    ExpectError("Save/d1010.dat");
    Begin();
    Await([] { return IsFront("CommonPopupMini"); });
    // The folder has to go first to free the name for the real file. Both steps come before OK,
    // because that button starts the next attempt.
    Files::DeleteTree(path);
    Files::Move(path + ".aside", path);
    Answer("CommonPopupMini", "OK");
    Await([] { return !GameStateManager::Instance()->mUIRoot; });
    Await(CanPlay);
    // The flag was saved by Return, so it proves that the old save was loaded and not a new one
    // begun.
    EXPECT_TRUE(Save().mPlayer->OtherFlag.IsOn(Flag::IsInitScheduleSetting));
}

// Simulates a failing disk by a folder in place of the file.
TEST_F(TitleFailuresTest, AppearsOrNamesTheFileThatCannotBeRead) {
    Return();
    // Without the first file the game can't start and must name it on the desktop. The other two
    // belong to the downloads, and the title must appear without them.
    for (const auto& [file, isNeeded] : {std::pair(Folders::Device() + "/installation", true),
                                         {Folders::Data() + "/aa/resc.tmp", false},
                                         {Folders::Data() + "/aa/downloaded.scsv", false}}) {
        SCOPED_TRACE(file.Str());
        const ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
        if (Files::Exists(file)) Files::Move(file, file + ".aside");
        Files::MakeFolder(file);
        Begin();
        // Ends with either outcome, the title or a message, and the next check decides which one
        // was right for this file.
        Await([&] { return CanPlay() || !desktop.Told.IsEmpty(); });
        EXPECT_EQ(desktop.Told.Contains(file), isNeeded) << desktop.Told.Str();
        if (!isNeeded) {
            Press("DefaultCanvas/TitleScreen/Play");
            // It is enough that Play leads somewhere, either to the download dialog or out of the
            // title.
            Await([] { return IsFront("AssetsDLPopup") || !IsIn(State::Title); });
        }
        Restart();
        // The needed file must be back before the next round, which couldn't reach the title
        // without it.
        if (isNeeded) {
            Files::DeleteTree(file);
            Files::Move(file + ".aside", file);
        }
    }
}

TEST_F(TitleFailuresTest, TellsWhileNothingCanBeSaved) {
    Begin();
    Await(CanPlay);
    ExpectError("Interrupted system call");
    auto full = std::make_unique<WriteCut>(0); // simulates a full disk
    Save().mItem->SetAcorn(33);
    Save().SaveItemData();
    Await([] { return IsFront("CommonPopup"); });
    // The dialog must stay up for as long as writing fails.
    Frames(300);
    EXPECT_TRUE(IsFront("CommonPopup"));
    FriendManager::Instance()->IsFriendMode = true; // nothing is saved during a visit
    Await([] { return !PopupManager::Instance()->CurrentPopup(); });
    FriendManager::Instance()->IsFriendMode = false;
    Await([] { return IsFront("CommonPopup"); });
    // Destroying the object makes writing possible again. The dialog then closes by itself,
    // without a button being pressed.
    full = nullptr;
    Await([] { return !PopupManager::Instance()->CurrentPopup(); });
    EXPECT_FALSE(Save().mIsWriteFailing);
    Restart();
    Begin();
    Await(CanPlay);
    // The test doesn't ask for another save after the failed one, so the 33 can only be on the
    // disk if the game has repeated the write itself.
    EXPECT_EQ(Save().mItem->Acorn(), 33);
}

TEST_F(TitleFailuresTest, SaysThatTheGameHasMovedToAnotherDevice) {
    Return();
    Server.Add({.Path = "/login",
                .Body = R"({"FriendID":"new","HasMoved":true,"IsNew":true,"SessionID":"x","SupportID":"abc"})"});
    Begin();
    Await([] { return IsFront("CommonPopupMini"); });
    // Changed while the dialog is open, to check that the language survives the new beginning that
    // OK brings about.
    Save().mPlayer->Language = static_cast<int32_t>(LANGUAGE::ITALIAN);
    Answer("CommonPopupMini", "OK");
    Await([] { return !GameStateManager::Instance() || !GameStateManager::Instance()->mUIRoot; });
    Await(CanPlay);
    EXPECT_EQ(LocalizeManager::Language(), LANGUAGE::ITALIAN);
}

// A damaged save is restored from the copy on the device, or else from the server's backup. Only the player can decide
// to give it up.
TEST_F(TitleFailuresTest, RecoversADamagedSaveAndNeverDropsItUnasked) {
    ExpectError("Save/d1010.dat");
    Return();
    // The answers are given in order, and the game is expected to start over after the last one.
    struct Case {
        bool HasMirror, HasBackup;
        List<std::pair<const char*, const char*>> Answers;
        bool IsRecovered;
    };
    const char *Choice = "DataTransferSelectPopup", *Question = "CommonPopupMini";
    // In the last case, Close refuses the backup and leads to the question, Cancel returns to the
    // choice, and OK finally restores. In the first case there is nothing to restore, so the
    // answers end in giving the save up.
    for (const Case& c : std::initializer_list<Case>{
             {false,
              false,
              {{Question, "Close"}, {Question, "Cancel"}, {Question, "OK"}, {Question, "Close"}, {Question, "OK"}},
              false},
             {true, false, {{Choice, "OK"}}, true},
             {false, true, {{Choice, "Close"}, {Question, "Cancel"}, {Choice, "OK"}}, true},
         }) {
        SCOPED_TRACE(c.HasMirror ? "mirror" : c.HasBackup ? "backup" : "nothing");
        Begin();
        Await(CanPlay);
        Save().mItem->SetAcorn(33);
        Save().SaveAll();
        // Without a backup this is true from the beginning, so the wait below ends at once.
        // Otherwise the upload's callback sets it.
        bool isUploaded = !c.HasBackup;
        if (c.HasBackup)
            UserDataManager::Instance()->UploadSave({Process, [&] { isUploaded = true; }}, {}, {.Force = true});
        Await([&] { return isUploaded; });
        // A copy left by an earlier case must not help a later one. The mirror of the second case,
        // for example, would hide whether the third really uses the server's backup.
        if (c.HasMirror) Save().MirrorSave();
        else Files::DeleteTree(Folders::Data() + "/MSave");
        Restart();
        // Written after the restart, so that the ending game can't replace the damaged file with a
        // good one.
        Files::Write(Folders::Data() + "/Save/d1010.dat", "damaged");

        Begin();
        for (const auto& [dialog, button] : c.Answers) Answer(dialog, button);
        Await([] { return !GameStateManager::Instance()->mUIRoot; });
        Await(CanPlay);
        EXPECT_FALSE(Save().IsCrush());
        // Compares two truths: 33 acorns must be there if the case is recoverable, and must not be
        // there if the save was given up.
        EXPECT_EQ(Save().mItem->Acorn() == 33, c.IsRecovered);
        Restart();
    }
}

TEST_F(TitleFailuresTest, TakesAwayWhatTheServerOrdersOnce) {
    Return();
    const auto acorns = [] { return Save().mItem->GetItemNum(Define::Item::Id::Acorn); };
    for (int visit = 0; visit < 2; ++visit) {
        // On the first visit, order "a" takes 4 of 30 acorns and leaves 26, then the absolute
        // order "b" sets them to 10. The second visit receives the same orders and must still end
        // with 10.
        Server.Add({.Path = "/confiscate", .Body = R"({"ConfiscateList":[
            {"UniqueID":"a","ItemList":[{"ItemID":5,"ItemNum":4}]},
            {"UniqueID":"b","IsAbsolute":true,"ItemList":[{"ItemID":5,"ItemNum":10}]}]})"});
        Server.Add({.Path = "/login", .Body = R"({"FriendID":"a","IsExistConfiscate":true,"SessionID":"x"})"});
        Begin();
        // Waits only until the save is loaded and not for the title, because the 30 acorns must be
        // there before the orders are carried out.
        Await([] { return Data::UserData::Instance()->mItem && Save().mPlayer->SupportID != ""; });
        if (visit == 0) Save().mItem->SetAcorn(30);
        Await(CanPlay);
        EXPECT_EQ(acorns(), 10);
        if (visit == 0) Await([&] { return HasTold("item_use_acorn"); });
        Save().SaveAll();
        Restart();
    }
}

// A record that can't be read is offered again. One that has been applied is only confirmed again, in case the server
// missed it.
TEST_F(TitleFailuresTest, RestoresEachRecordOnce) {
    Return();
    ExpectError("The restored progress");
    for (int visit = 0; visit < 3; ++visit) {
        // Every visit gets the same two records. The second one can't be read, which is why the
        // dialog that promises a later attempt appears each time.
        Server.Add({.Path = "/presents/restore", .Body = R"({"RestoreDataSlice":[
            {"RestoreID":"1","Data":"{\"IslandData\":{\"ProgressList\":[7]}}"},{"RestoreID":"2","Data":"bad"}]})"});
        // The first confirmation fails, so the game has to remember that record 1 is already
        // applied.
        if (visit == 0) Server.Add({.Path = "/restore/ack", .Status = 500, .Body = "{}"});
        Server.Add({.Path = "/login", .Body = R"({"FriendID":"a","IsRestoreData":true,"SessionID":"x"})"});
        Begin();
        Answer("CommonPopupMini", "OK");
        if (visit == 0) Download();
        Await([] { return IsFront("CommonPopupMini"); });
        EXPECT_EQ(FindObject<Label>("CommonPopupMini/Body")->GetText(),
                  LocalizeManager::GetWording("COMMON_RESTORE_LATER"));
        Answer("CommonPopupMini", "OK");
        Await(CanPlay);
        // Visit 0 adds the 7 and notes the record. Visit 1 finds the note, adds nothing and
        // confirms, which clears the note. On visit 2 the record counts as new, so a second entry
        // is added.
        EXPECT_EQ(Save().mIsland->GetInfoPerIsland(0)->ProgressList.Count(), visit < 2 ? 1 : 2) << visit;
        EXPECT_EQ(Save().mPresent->RestoredIdList.Count(), visit == 0 ? 1 : 0) << "the note moves with the save";
        Restart();
    }
}

TEST_F(TitleFailuresTest, BeginsNothingWithoutRoomForTheDownloads) {
    Begin();
    Await(CanPlay);
    // Set only now, because too little room during the start would end the game before the title.
    // The value is 1,048,576.
    Device::Get().FixedFreeSpace = 1 << 20;
    for (const char* button : {"Panel/Buttons/DL", "Panel/Buttons/ChoiceDlPlaying"}) {
        Press("DefaultCanvas/TitleScreen/Play");
        Answer("AssetsDLPopup", button);
        Answer("CommonPopup", "OK");
        Await([] { return !PopupManager::Instance()->CurrentPopup(); });
        // Gives a download or a change of state time to show, if one had been started by mistake.
        Frames(60);
        EXPECT_TRUE(CanPlay()) << button;
    }
}

TEST_F(TitleFailuresTest, GoesOnWithAnInterruptedDownload) {
    Begin();
    Await(CanPlay);
    Press("DefaultCanvas/TitleScreen/Play");
    Await([] { return IsFront("AssetsDLPopup"); });
    // The connection is cut while the dialog is still open, so the download fails as soon as it is
    // requested.
    SetOnline(false);
    Answer("AssetsDLPopup", "Panel/Buttons/DL");
    Await([] { return IsFront("NetworkResErrorPopup"); });
    SetOnline(true);
    Answer("NetworkResErrorPopup", "Panel/Buttons/OK");
    // The download was already accepted before the error, so what remains is to see it through
    // after the connection has returned.
    FinishDownload();
    Await([] { return IsIn(State::Puzzle); });
}

} // namespace
