/*
 * Moves a save between simulated devices through the game's own popups and a test server, then
 * checks which device owns it. The phone and the tablet start with different acorn counts, and a
 * code, an account or a copied device folder carries the phone's game over. The acorns and the
 * support id then show whose game is loaded. The flows report their result through End(), which
 * collects in Ends until AwaitEnd consumes it, so a finished flow has to be awaited before the
 * next result is checked. Later fixtures add copied folders and interruptions at chosen server
 * calls.
 */
#include "DevicesTest.h"
#include "app/GameMain.h"
#include "core/DateTimeUtil.h"
#include "core/define/Migrate.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/SocialLogin.h"
#include "engine/ui/Label.h"
#include "popups/player/AccountDeletion.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/SignInWebViewPopup.h"
#include "save/analytics/ActiionLogSaves.h"
#include "server/Api.h"
#include "server/AppServer.h"
#include "server/records/BackupRecords.h"
#include "server/records/SessionRecords.h"

#include <filesystem>

// Tests moving a save from the phone to the tablet.
namespace {

using namespace tavro_App_API;

struct MovesTest : DevicesTest {
    using Select = const char*;
    // Acorn counts that mark whose save is loaded. They must differ, or a move that kept the
    // tablet's old save would pass unnoticed.
    static constexpr int32_t OnPhone = 33, OnTablet = 7;

    Text Ends = "";
    // Appends instead of replacing, so two results between checks give "yes yes ", which matches
    // no expected text. The space after the word is part of the text that AwaitEnd compares.
    Callback<bool> End() {
        return {Process, [this](bool isReached) { Ends = Ends + (isReached ? "yes " : "no "); }};
    }
    // Compares the whole text and then empties it, so that the next flow doesn't see an old
    // result.
    void AwaitEnd(const char* ends) {
        Await([&] { return Ends == ends; });
        Ends = "";
    }
    // Waits for the form itself, as the popup can be in front while its form is still inactive. It
    // returns right after the press, so the caller has to wait for the outcome. The tests press
    // Second when a name is used for the first time, and First once its account exists.
    void SignIn(const char* name, const char* password, const char* button = "First") {
        Await([] {
            return IsFront("SignInWebViewPopup") && FindObject("SignInWebViewPopup/Panel/Form")->IsActiveInHierarchy();
        });
        Type("SignInWebViewPopup/Panel/Form/Name", name);
        Type("SignInWebViewPopup/Panel/Form/Password", password);
        Frames(15);
        Press((Text("SignInWebViewPopup/Panel/Form/Buttons/") + button).View());
    }
    // Stops after the sign-in, because what follows depends on the account: a new one leads to a
    // confirmation, one that already has a game leads to the choice between two saves. The caller
    // answers that and awaits the end.
    void Link(const char* name = "Mirel", const char* button = "Second") {
        MigrateManager::Instance()->ShowMigratePrerarePopup(End());
        Answer("DataTransferPopup", "OrvaneId");
        SignIn(name, "catnap", button);
    }
    static Text TextOn(const char* label) { return FindObject<Label>(label)->GetText(); }

    // Kept in the fixture because Save() and SupportId() tell about the device in use, while these
    // values are needed after the switch to another one.
    Text PhoneId, Code;
    void PlayOnPhone() {
        TakeUpAndWait("phone");
        MarkSave(OnPhone);
        PhoneId = SupportId();
    }
    void PlayOnTablet() {
        TakeUpAndWait("tablet");
        MarkSave(OnTablet);
    }
    // Works on the device that is in use. The code is read from the save only after the flow has
    // ended with "yes ".
    void GetCode() {
        MigrateManager::Instance()->ShowMigratePrerarePopup(End());
        Answer("DataTransferPopup", "PrepareCode");
        Answer("DataTransferOutputPopup", "OK");
        AwaitEnd("yes ");
        Code = Save().mPlayer->MigratePassCode;
    }
    // Needs PhoneId and Code, so PlayOnPhone and GetCode come first. It leaves the choice between
    // the saves and the awaiting of the end to the caller, which lets CutMovesTest stop in
    // between.
    void EnterCode() {
        MigrateManager::Instance()->ShowMigratePopup(End());
        Answer("DataTransferPopup", "InputCode");
        Await([] { return IsFront("DataTransferInputPopup"); });
        Type("DataTransferInputPopup/SupportId", PhoneId);
        Type("DataTransferInputPopup/PassCode", Code);
        Answer("DataTransferInputPopup", "OK");
    }
    void EnterAccount() {
        MigrateManager::Instance()->ShowMigratePopup(End());
        Answer("DataTransferPopup", "OrvaneId");
        SignIn("mirel", "catnap");
    }
    // Checks that the phone asks to start again, and that the moved save stays unchanged.
    void ExpectPhoneHasMoved() {
        // TakeUp without waiting for play, since the popup has to be answered before the game can
        // be played. The OK gives the phone a new game, so this can't be followed by checks that
        // expect the old one there.
        TakeUp("phone");
        Answer("CommonPopupMini", "OK");
        Await(CanPlay);
        EXPECT_NE(SupportId(), PhoneId);
        EXPECT_NE(Save().mItem->Acorn(), OnPhone);
    }
};

TEST_F(MovesTest, ByAnAccount) {
    PlayOnPhone();
    Link();
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");

    PlayOnTablet();
    MigrateManager::Instance()->ShowMigratePopup(End());
    Answer("DataTransferPopup", "OrvaneId");
    // The wrong password must leave the form usable, because the next SignIn waits for it again.
    // That one also types the name in lower case, which has to lead to the account linked as
    // "Mirel".
    SignIn("Mirel", "wrong one");
    SignIn("mirel", "catnap");
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    // Starting the tablet again shows that the save was stored and not just loaded into memory.
    TakeUpAndWait("tablet");
    EXPECT_EQ(SupportId(), PhoneId);
    EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
    UserDataManager::UploadForOtherDevices();
    // Checked right after the call, before more frames could finish the upload.
    EXPECT_TRUE(UserDataManager::Instance()->IsUploading()) << "the account leads back to the phone, too";
    ExpectPhoneHasMoved();
}

// The server gets the save when the game is closed, not only now and then at home.
TEST_F(MovesTest, BringsWhatWasPlayedUntilTheWindowWasClosed) {
    PlayOnPhone();
    Link();
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    // 34 acorns instead of the 33 that the phone had when it was linked, so the last check can
    // tell the upload at closing from an earlier one.
    MarkSave(OnPhone + 1);
    // The request takes effect as the frames go on. The upload has to be finished before the
    // tablet is taken up, or the tablet could find the older state.
    FrameLoop::RequestQuit();
    Frames();
    Await([] { return !UserDataManager::Instance()->IsUploading(); });

    PlayOnTablet();
    EnterAccount();
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    EXPECT_EQ(Save().mItem->Acorn(), OnPhone + 1);
}

TEST_F(MovesTest, AnAccountLeadsToOneGame) {
    PlayOnPhone();
    Link();
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    PlayOnTablet();
    // The account already has the phone's game, so linking the tablet asks which save to keep
    // instead of linking at once.
    Link("Mirel", "First");
    Await([] { return IsFront("DataTransferSelectPopup"); });
    EXPECT_EQ(TextOn("DataTransferSelectPopup/Panel/CloudData/SupportId"), PhoneId);
    // Declining ends the flow with "no ", and linking can be tried again afterwards.
    Answer("DataTransferSelectPopup", "Close");
    AwaitEnd("no ");
    Link("Mirel", "First");
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");

    // Changes no link: it opens the popup, reads the text of the account button and closes the
    // popup again, which ends with "no ".
    const auto unlink = [&] {
        MigrateManager::Instance()->ShowMigratePrerarePopup(End());
        Await([] {
            return IsFront("DataTransferPopup") && FindObject("DataTransferPopup/Panel/Close")->IsActiveInHierarchy();
        });
        const Text text = TextOn("DataTransferPopup/Panel/AccountBlock/Accounts/OrvaneId/Text");
        Answer("DataTransferPopup", "Close");
        AwaitEnd("no ");
        return text;
    };
    EXPECT_EQ(unlink(), "Unlink Orvane ID");
    // The same button unlinks when an account is linked, and then asks for a confirmation.
    MigrateManager::Instance()->ShowMigratePrerarePopup(End());
    Answer("DataTransferPopup", "OrvaneId");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    EXPECT_EQ(unlink(), "Sign in with Orvane ID");
    TakeUpAndWait("phone");
    EXPECT_EQ(unlink(), "Sign in with Orvane ID") << "it has lost the account";
}

// Data of the tablet's old save must not be used for the new one.
TEST_F(MovesTest, TheGameBeforeIsForgotten) {
    PlayOnPhone();
    GetCode();
    PlayOnTablet();
    // Leaves traces of the tablet's old game: its mirrored save and the hash of a linked account.
    // The move must clear the hash, and the mirror must not step in when the new save is damaged
    // below.
    Save().MirrorSave();
    Preferences::SetText("OrvaneID_Hash", "linked");
    EnterCode();
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    EXPECT_EQ(Preferences::GetText("OrvaneID_Hash"), "");

    Restart();
    // Background work has to be finished first, or a late write could replace the damaged text.
    FinishWorkers();
    Files::Write(Folders::Data() + "/Save/d1010.dat", "damaged");
    ExpectError("d1010.dat");
    TakeUp("tablet");
    // With its file damaged, the tablet has to offer the game from the server, recognised by the
    // phone's id, and not the tablet's earlier one.
    Await([] { return IsFront("DataTransferSelectPopup"); });
    EXPECT_EQ(TextOn("DataTransferSelectPopup/Panel/CloudData/SupportId"), PhoneId);
}

// The phone still has the save when the account is deleted on the tablet.
TEST_F(MovesTest, TheOldDeviceDoesNotBringADeletedAccountBack) {
    PlayOnPhone();
    // Copied while the phone's save is loaded, because the server is asked about it after the
    // account is gone.
    const Text friendId = Save().mPlayer->FriendCode;
    GetCode();
    PlayOnTablet();
    EnterCode();
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    TakeUpAndWait("tablet");
    EXPECT_TRUE(IsKnownOnServer(friendId));
    const auto deletion = StartProcessTask(AccountDeletion::Run());
    Await([&] { return !deletion.IsRunning(); });
    // The phone has to start with its old save before the last check, since this start is what
    // could bring the account back.
    ExpectPhoneHasMoved();
    EXPECT_FALSE(IsKnownOnServer(friendId));
}

// A player's linked id gives access to their save, so only the real service may provide it.
TEST_F(MovesTest, OnlyTheServiceTellsWhoThePlayerIs) {
    using Popup = SignInWebViewPopup;
    // The message holds "a:b", and the accepted case gives "a", the part before the colon.
    const Text here = Server.Address() + "/api/orvane-id/callback", id = "{\"OrvaneID\":\"a:b\"}";
    // An empty Id means that the message is refused. This covers an account type that doesn't fit
    // the key, broken JSON, JSON without an object and foreign addresses. The last two addresses
    // begin with the server's own address, so comparing just the beginning would accept them.
    const struct {
        Text Address, Message, Id;
        Popup::AccountType Type = Popup::AccountType::Orvane;
    } cases[] = {{here, id, "a"}, // links use this part of the id only
                 {here, id, "", Popup::AccountType::Apple},
                 {here, "{\"OrvaneID\":", ""},
                 {here, "a", ""},
                 {"https://example.org/api/orvane-id/callback", id, ""},
                 {here + "@example.org", "{\"AppleID\":\"a\"}", ""},
                 {Server.Address() + "0/", id, ""}};
    for (const auto& c : cases)
        EXPECT_EQ(Popup::IdIn(c.Type, c.Address, c.Message), c.Id) << c.Address.View() << " " << c.Message.View();

    PlayOnPhone();
    GetTables().mSettingManifest->enableFacebookId = 1;
    ScriptedSocialLogin& service = SocialLogin::Use<ScriptedSocialLogin>();
    // The confirmation appears only when the login succeeds, so it is answered just for "yes ".
    // The hash is read after the end, when the flow has stored its result.
    const auto link = [&](const char* ends) {
        MigrateManager::Instance()->ShowMigratePrerarePopup(End());
        Answer("DataTransferPopup", "FacebookId");
        if (Text(ends) == "yes ") Answer("CommonPopupMini", "OK");
        AwaitEnd(ends);
        return Preferences::GetText("FacebookID_Hash");
    };
    service.NextLogIn.Error = "cancelled";
    EXPECT_EQ(link("no "), "");
    // Assigning a new value also resets the error of the login before.
    service.NextLogIn = {.Raw = "{}"};
    service.LogIn({}, {}); // another user logged in before
    // Set after the other user's login. The hash must therefore come from a fresh login as "2002"
    // and not from the session that was already open.
    service.User = "2002";
    EXPECT_EQ(link("yes "), HexOf(Digest::Sha256(ByteView("2002"))));
    // The login serves to learn the id, and the service must not stay logged in afterwards.
    EXPECT_FALSE(service.IsLoggedIn());
}

// The tablet takes over the save while the game is still running on the phone.
TEST_F(MovesTest, ARunningGameCanNotWriteItBack) {
    using AppServer::API;
    // Empty for the login itself. The lambdas hold it by reference, so the calls after the login
    // use the tablet's session.
    Text session = "";
    // Sends the tablet's requests straight to the server, because the game in this process has to
    // stay the phone's. The unnamed Answer argument just gives the type to read the response as.
    const auto onTablet = [&]<class Answer>(API api, Answer, const Text& body, const char* method = "POST") {
        const auto endpoint = std::ranges::find(AppServer::Endpoint::All(), api, &AppServer::Endpoint::Id);
        const Text address = AppServer::AddressOf(*endpoint, {});
        // The server handles a path, so its own address is cut off the front of the endpoint's
        // address.
        const auto answer = Server.Handle({.Method = method,
                                           .Path = address.View().substr(Server.Address().Size()),
                                           .Session = session,
                                           .Body = body});
        // Dividing drops the last two digits: 200 to 299 give 2 and pass, while 404 gives 4.
        EXPECT_EQ(answer.Status / 100, 2) << EnumName(api).View();
        return Json::Read<Answer>(answer.Body.View());
    };
    const auto onServer = [&] {
        // Written as text, so that the whole save can be compared and not just a few of its
        // fields.
        return Json::Write(onTablet(API::GetGamedataRecover, LoadGameDataResponse(), "", "GET").Data);
    };
    PlayOnPhone();
    GetCode();
    session =
        onTablet(API::PostLogin, LoginDevicesResponse(), Json::Write(LoginDevicesRequest{.Uuid = "tablet"})).SessionID;
    // The finishing request must name the transaction that the start returned, with the same code
    // and support id.
    const Text transaction =
        onTablet(API::PostMigrateRestoreStartByBackupCode, RestoreStartResponse(),
                 Json::Write(RestoreStartByBackupCodeRequest{.BackupCode = Code, .SupportID = PhoneId}))
            .TransactionID;
    onTablet(API::PostMigrateRestoreFinishByBackupCode, ResponseBase(),
             Json::Write(RestoreFinishByBackupCodeRequest{
                 .BackupCode = Code, .SupportID = PhoneId, .TransactionID = transaction}));
    // Taken after the move and before the phone's upload, as this is the state which that upload
    // must leave unchanged.
    const Text moved = onServer();

    MarkSave(99);
    // The phone still has the game open with 99 acorns. Its upload fails, and the retry leads to
    // the message after which it starts a new game.
    UserDataManager::Instance()->UploadSave({}, {}, {.Force = true});
    Answer("NetworkErrorPopup", "Retry");
    Answer("CommonPopupMini", "OK");
    Await([this] { return CanPlay() && SupportId() != PhoneId; });
    EXPECT_EQ(onServer(), moved);
}

// The tablet restores the phone's device backup, while the phone continues to play.
struct RestoredMovesTest : MovesTest {
    // Marks what was played after the backup. With 33 in the backup and 44 later, the acorns show
    // which state the tablet got.
    static constexpr int32_t AfterBackup = 44;

    // Leaves the tablet at the choice between two states of the same game: its folder holds the
    // backup with 33 acorns, while the phone has gone on to 44 and backed that up as well.
    void Restore() {
        PlayOnPhone();
        // Gives the save some progress, so that the stage labels compared later can show more than
        // "0".
        Save().mPlayer->SetCurrentStageID(1001018);
        Save().mPlayer->mLatestClearStageID = 1001017;
        Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstTitlePlayPushed);
        MarkSave(OnPhone);
        BackUp();
        Restart();
        // No file may change during the copy, so background work is finished first.
        FinishWorkers();
        // Without an option to overwrite, the copy throws when a file exists already, so the
        // tablet must not have been used before.
        std::filesystem::copy((Homes + "/phone").Str(), (Homes + "/tablet").Str(),
                              std::filesystem::copy_options::recursive);
        TakeUpAndWait("phone");
        // Being copied must not cost the phone its own game.
        EXPECT_EQ(SupportId(), PhoneId);
        MarkSave(AfterBackup);
        BackUp();
        Start();
    }
    void Start() {
        TakeUpAndWait("tablet");
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return IsFront("DataTransferSelectPopup"); });
    }
};

TEST_F(RestoredMovesTest, BringsWhatWasPlayedSinceTheBackup) {
    Restore();
    // The temporary path lives until the end of the return expression, which is long enough for
    // TextOn to use its characters.
    const auto stageOf = [](const char* save) {
        return TextOn((Text("DataTransferSelectPopup/Panel/") + save + "/StageLevel").Str().c_str());
    };
    // Otherwise, the player could think that one of them is newer.
    EXPECT_EQ(stageOf("LocalData"), stageOf("CloudData"));
    EXPECT_NE(stageOf("CloudData"), "0");
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    Await([this] { return CanPlay() && SupportId() == PhoneId; });
    // The folder held 33 acorns, so 44 can only be the later state. Starting the tablet again
    // below shows that it was stored too.
    EXPECT_EQ(Save().mItem->Acorn(), AfterBackup);
    EXPECT_FALSE(UserDataManager::Instance()->IsAppRestored());
    TakeUpAndWait("tablet");
    EXPECT_EQ(Save().mItem->Acorn(), AfterBackup);
    ExpectPhoneHasMoved();
}

// The phone was switched off during the game. The folder was copied from there later.
TEST_F(RestoredMovesTest, KeepsWhatThePhoneCouldNotSend) {
    PlayOnPhone();
    const Text friendId = Save().mPlayer->FriendCode;
    Save().mPlayer->OtherFlag.On(Define::OtherFlag::Id::FirstTitlePlayPushed);
    BackUp();
    // Played after BackUp, so these changes are in the phone's folder alone.
    Save().mActionLogSaves->mTotalPlayTime += 60;
    Save().mItem->AddFreeJewel(5);
    MarkSave(AfterBackup);
    FinishWorkers();
    Restart();
    std::filesystem::copy((Homes + "/phone").Str(), (Homes + "/tablet").Str(),
                          std::filesystem::copy_options::recursive);
    Start();
    // The 5 jewels were added after BackUp, but the popup has to show them on the side of the
    // phone's game, as accepting it will bring them along.
    EXPECT_EQ(TextOn("DataTransferSelectPopup/Panel/CloudData/JewelNum"), "5");
    Answer("DataTransferSelectPopup", "OK");
    Answer("CommonPopupMini", "OK");
    Await([this] { return CanPlay() && SupportId() == PhoneId; });
    EXPECT_EQ(Save().mItem->Acorn(), AfterBackup);
    EXPECT_EQ(Save().mPlayer->FriendCode, friendId);
    ExpectPhoneHasMoved();
}

// The folder comes back to the phone while a window is still open there. Its game is older.
TEST_F(RestoredMovesTest, AnOpenWindowDoesNotOverwriteTheNewerCopy) {
    // Both folders exist after the first copy, so overwriting must be allowed. Files that exist
    // just in the target stay there.
    const auto copy = [this](const char* from, const char* to) {
        FinishWorkers();
        std::filesystem::copy(
            (Homes + "/" + from).Str(), (Homes + "/" + to).Str(),
            std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    };
    constexpr int SomeChecks = 1000; // frames
    // The disk can't be read for a while.
    const auto failToReadId = [this] {
        // Puts a folder in the place of the file, so the path exists but can't be read as a file.
        // The id comes back unchanged afterwards, and the game must have kept running in the
        // meantime.
        const Text id = Folders::Device() + "/installation", away = id + ".away";
        Files::Move(id.View(), away.View());
        Files::MakeFolder(id.View());
        ExpectError("The check for a copied game");
        Frames(SomeChecks);
        Files::DeleteTree(id.View());
        Files::Move(away.View(), id.View());
    };
    PlayOnPhone();
    copy("phone", "tablet");
    TakeUpAndWait("tablet");
    MarkSave(AfterBackup);
    // The first pass loses the focus during the copy. The second keeps it and has failing checks
    // before the copy, which must not stop later checks from working.
    for (const bool keepsFocus : {false, true}) {
        TakeUpAndWait("phone");
        keepsFocus ? failToReadId() : FrameLoop::RequestFocus(false);
        // Replaces the phone's files with the tablet's 44 acorns while the phone's game is still
        // in memory. MarkSave then gives that older game 33.
        copy("tablet", "phone");
        MarkSave(OnPhone); // for example, as hearts come back
        // The callback holds this by reference, so the pass must not end before the upload has
        // been refused.
        bool isRefused = false;
        UserDataManager::Instance()->UploadSave({}, {Process, [&] { isRefused = true; }},
                                                {.Mute = true, .Force = true});
        Await([&] { return isRefused; });
        if (!keepsFocus) {
            Frames(SomeChecks);
            EXPECT_FALSE(FrameLoop::HasQuit()) << "the player may still be copying";
            FrameLoop::RequestFocus(true); // the player comes back to the window
        }
        // Coming back to the window has to end the game within 10 frames. With the focus kept,
        // there is no such signal, so the regular checks get 1000 frames to notice the copy.
        RunUntil([] { return FrameLoop::HasQuit(); }, keepsFocus ? SomeChecks : 10);
        TakeUpAndWait("phone");
        // 33 here would mean that the open window had written its older game over the copy.
        EXPECT_EQ(Save().mItem->Acorn(), AfterBackup);
    }
}

TEST_F(RestoredMovesTest, LeavesThePhoneItsGameIfThePlayerWants) {
    Restore();
    Answer("DataTransferSelectPopup", "Close");
    Answer("CommonPopupMini", "Cancel"); // changes their mind
    Await([] { return IsFront("DataTransferSelectPopup"); });
    Start(); // the question returns until it is answered
    Answer("DataTransferSelectPopup", "Close");
    Answer("CommonPopupMini", "OK");
    // The tablet still has to become a game of its own, so its id is compared only when the
    // manager is done.
    Await([] { return !MigrateManager::Instance()->IsBusy(); });
    EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
    EXPECT_NE(SupportId(), PhoneId);
    // Both devices keep playing: the tablet with the 33 acorns of the backup and a new id, the
    // phone with its 44 and the old id.
    TakeUpAndWait("phone");
    EXPECT_EQ(Save().mItem->Acorn(), AfterBackup);
    EXPECT_EQ(SupportId(), PhoneId);
}

// The phone's request to delete its account never reached the server. The tablet has another account, which must not be
// deleted instead.
TEST_F(RestoredMovesTest, DeletesNoAccountForTheOtherDevice) {
    PlayOnPhone();
    Preferences::SetInt(Define::Migrate::DeletionKey, 1);
    // The mark has to be on the disk before the folder is copied, or the tablet would start
    // without it.
    Preferences::Flush();
    Restart();
    FinishWorkers();
    std::filesystem::copy((Homes + "/phone").Str(), (Homes + "/tablet").Str(),
                          std::filesystem::copy_options::recursive);
    TakeUpAndWait("tablet");
    // The tablet keeps the copied game, and the request to delete no longer waits for an answer
    // there.
    EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
    EXPECT_FALSE(AccountDeletion::IsUnanswered());
}

// Ends the game on the tablet after each step of the move. Exactly one device must then own the complete save, and the
// other one must say so. "found" is the operation that finds the save, and "steps" are those that follow.
struct CutMovesTest : MovesTest {
    // Starts the move anew for each step and stops the tablet right after that server call. The
    // last of the steps has to be the one that completes the move.
    void TryEach(const char* found, std::initializer_list<const char*> steps, const std::function<void()>& enter) {
        // Checks both devices, since a look at one could miss a save that is owned twice or lost.
        // When the move is complete, the phone begins a new game, so no further step can follow.
        const auto expect = [&](bool hasMoved) {
            TakeUpAndWait("tablet");
            EXPECT_EQ(Save().mItem->Acorn(), hasMoved ? OnPhone : OnTablet);
            EXPECT_EQ(SupportId() == PhoneId, hasMoved);
            if (hasMoved) return ExpectPhoneHasMoved();
            TakeUpAndWait("phone");
            EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
            EXPECT_EQ(SupportId(), PhoneId);
        };
        PlayOnTablet();
        enter();
        AwaitCall(found);
        // Finding the save must not move it yet.
        expect(false);
        for (const char* step : steps) {
            SCOPED_TRACE(step);
            TakeUpAndWait("tablet");
            enter();
            Await([] { return IsFront("DataTransferSelectPopup"); });
            Frames(15);
            Press("DataTransferSelectPopup/Panel/Buttons/OK");
            AwaitCall(step);
            // Closing the window must not upload the tablet's old save to the account that it has just got.
            GameMain::Instance()->OnQuit();
            // Real time for an upload that runs beside the frames. Without it, a wrong upload
            // could arrive after the checks.
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            // Compares pointers, not texts. This works because step is copied from the same list,
            // so the last step must not appear earlier in it.
            expect(step == std::end(steps)[-1]);
        }
    }
};

TEST_F(CutMovesTest, ByACode) {
    PlayOnPhone();
    GetCode();
    TryEach("GetUserByBackupCode",
            {"PostMigrateRestoreStartByBackupCode", "GetGamedataBackup", "PostMigrateRestoreFinishByBackupCode"},
            [this] { EnterCode(); });
}

// Moves the save from device to device. Each one is interrupted while it stores the save, after more and more changes
// of files.
TEST_F(CutMovesTest, WhileTheGameIsStored) {
    PlayOnPhone();
    int changes = 0;
    // Allows 0, 17, 34 and more changes, until a move finishes without reaching the limit. The
    // device that got the save in one pass hands it on in the next.
    for (bool isCut = true; isCut; changes += 17) {
        SCOPED_TRACE(changes);
        GetCode();
        const std::string next = "device" + std::to_string(changes);
        TakeUpAndWait(next.c_str());
        EnterCode();
        Await([] { return IsFront("DataTransferSelectPopup"); });
        Frames(15);
        ExpectError("Interrupted system call");
        // Created just before the press, so that the changes made while preparing don't count.
        auto cut = std::make_unique<WriteCut>(changes);
        Press("DataTransferSelectPopup/Panel/Buttons/OK");
        // From this call on, the server counts the save as moved, so the new device has to
        // complete it even if storing was interrupted.
        AwaitCall("PostMigrateRestoreFinishByBackupCode");
        for (int i = 0; i < 50; ++i) {
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        FinishWorkers();
        isCut = WriteCut::WasReached();
        Restart();
        // Removed after the interrupted game has ended and before the next start, which must be
        // able to write again.
        cut = nullptr;
        TakeUp(next.c_str());
        Await([this] { return CanPlay() && SupportId() == PhoneId; });
        EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
    }
    // The counter grows once more after the last pass. A first pass without a cut would leave 17,
    // so a greater value proves that at least one move was interrupted.
    EXPECT_GT(changes, 17);
}

TEST_F(CutMovesTest, ByAnAccount) {
    PlayOnPhone();
    Link();
    Answer("CommonPopupMini", "OK");
    AwaitEnd("yes ");
    TryEach("GetUserByLinkedID",
            {"PostMigrateRestoreStartByLinkedID", "GetGamedataBackup", "PostMigrateRestoreFinishByLinkedID"},
            [this] { EnterAccount(); });
}

TEST_F(CutMovesTest, WithTheBackupOfTheDevice) {
    PlayOnPhone();
    BackUp();
    Restart();
    FinishWorkers();
    std::filesystem::copy((Homes + "/phone").Str(), (Homes + "/tablet").Str(),
                          std::filesystem::copy_options::recursive);
    // Each pass first checks what the interruption before it left behind, then goes one call
    // further. The result of the last call is checked after the loop.
    for (const char* step :
         {"PostMigrateRestoreStartByBackupCode", "GetGamedataBackup", "PostMigrateRestoreFinishByBackupCode"}) {
        SCOPED_TRACE(step);
        TakeUpAndWait("phone");
        EXPECT_EQ(SupportId(), PhoneId);
        TakeUpAndWait("tablet");
        // The acorns can't tell the owner here, because the copied folder has the phone's 33 from
        // the start. Just the support id shows whether the move is complete.
        EXPECT_NE(SupportId(), PhoneId);
        EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return IsFront("DataTransferSelectPopup"); });
        Frames(15);
        Press("DataTransferSelectPopup/Panel/Buttons/OK");
        AwaitCall(step);
    }
    TakeUpAndWait("tablet");
    EXPECT_EQ(SupportId(), PhoneId);
    EXPECT_EQ(Save().mItem->Acorn(), OnPhone);
    ExpectPhoneHasMoved();
}

} // namespace
