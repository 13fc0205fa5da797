/*
 * Checks the platform services: permissions, reminders, store, adverts, video, gallery, sharing,
 * device identity and the desktop. Services answer through callbacks that must not run inside the
 * call itself, so the fixture collects the answers as words in one string and compares that string
 * after running a single frame. Scripted services take the place of real ones where a test has to
 * choose the outcome. Where the arguments of an outside program matter, a small shell script
 * placed first in PATH records them. Restart puts the services back to their initial state before
 * and after each test, and within a test it plays the part of a new start of the game.
 */
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/TestFolders.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Consent.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/platform/Notifications.h"
#include "engine/platform/Permissions.h"
#include "engine/platform/ScriptedAdverts.h"
#include "engine/platform/ScriptedStore.h"
#include "engine/platform/Sharing.h"
#include "engine/platform/SocialLogin.h"
#include "engine/platform/VideoPlayer.h"
#include "engine/platform/WebViews.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <thread>

namespace engine {
namespace {

// A pause adds an opening bracket and the return a closing one, so the expected text shows how
// often the game was paused and when, relative to the answers.
struct Sleeper : Component {
    void OnPause(bool paused) override { *Heard += paused ? "[" : "]"; }
    // Has to be set before the first pause, because OnPause writes through it unchecked. It points
    // into the fixture, which outlives the object.
    std::string* Heard;
};

class ServicesTest : public testing::Test {
protected:
    // The members are constructed before this body runs and destroyed after the destructor's body,
    // so the test folders exist during both restarts.
    ServicesTest() { Restart(); }
    ~ServicesTest() override { Restart(); }

    void Restart() {
        Lifecycle::Reset();
        FrameLoop::Reset();
        ClearPosted();
        ResetServices();
    }
    // Returns a callback that records this word.
    std::function<void()> Hears(const char* word) {
        // The callback keeps the pointer and not a copy of the word, so the word must outlive it,
        // as a string literal does.
        return [this, word] { Heard += std::string(word) + " "; };
    }
    // The text must still be empty on entry, which catches a service that answers inside the call.
    // Emptying it on return means a second call hears only what is new, so expecting "" there
    // proves that nothing was answered twice.
    std::string HeardInTheNextFrame() {
        EXPECT_EQ(Heard, "") << "an answer came inside the call";
        FrameLoop::Run(0.25f);
        return std::exchange(Heard, "");
    }
    // Creates a program in the home folder that writes its arguments to a file. Returns the path of that file.
    Text StandInFor(const char* name) {
        // The script ends each argument with a comma, so the arguments a and b are recorded as
        // "a,b,". It writes to a .part file and renames that when done, so that whoever waits for
        // the file never reads half of it.
        const Text program = Files::Join(Folders.Home(), name), seen = Files::Join(Folders.Home(), "seen");
        Files::Write(program, "#!/bin/sh\nprintf '%s,' \"$@\" >" + seen + ".part\nmv " + seen + ".part " + seen + "\n");
        // The program can only be started once its owner has the right to execute it.
        chmod(program.Str().c_str(), 0700);
        return seen;
    }
    static Text Await(const Text& seen) {
        // Waits at most 500 times 10 milliseconds, about five seconds, because the program runs on
        // its own after the call that started it. After that the file is read in any case and the
        // comparison in the test decides.
        for (int i = 0; i < 500 && !Files::Exists(seen); ++i) usleep(10000);
        return Files::ReadText(seen);
    }

    TestFolders Folders;
    std::string Heard;
};

TEST_F(ServicesTest, ADeviceWithoutServicesStillAnswersOnceAndLater) {
    Permissions::Get().AskToNotify({Process, Hears("notify")});
    Permissions::Get().AskAdvertisingId(
        {Process, [this](const Text& id, bool allowed) { Heard += id.IsEmpty() && !allowed ? "refused " : "?"; }});
    Notifications::Get().Start({Process, Hears("push")});
    Consent::Get().Update({Process, Hears("consent")});
    Consent::Get().ShowForm({Process, Hears("form")});
    Adverts::Get().Start({Process, Hears("adverts")});
    // A refused load still calls back, with no advert and a code other than 0.
    Adverts::Get().Load(AdvertFormat::Rewarded, "unit", {Process, [this](const Shared<Advert>& advert, int code) {
                                                             Heard += !advert && code != 0 ? "none " : "?";
                                                         }});
    SocialLogin::Get().LogIn(
        {}, {Process, [this](const SocialAnswer& answer) { Heard += answer.Error.IsEmpty() ? "?" : "nobody "; }});
    Store::Get().OnFailed.Set(Process, Hears("unsold"));
    Store::Get().Start({{"gems"}}, {Process, Hears("store")});
    Store::Get().Buy("gems");
    const Shared<WebView> view = WebViews::Get().Open(false);
    view->OnLoaded.Set(Process, Hears("page"));
    view->Load("https://example.org");
    // The words stand in the order of the calls, so this checks the order of the answers as well
    // as their number.
    EXPECT_EQ(HeardInTheNextFrame(), "notify refused push consent form adverts none nobody store unsold page ");
    EXPECT_EQ(HeardInTheNextFrame(), "");
}

TEST_F(ServicesTest, AReminderTakesThePlaceOfOneWithItsId) {
    Notifications& notifications = Notifications::Get();
    notifications.Schedule({.Id = 6000, .Message = "old"});
    notifications.Schedule({.Id = 1000});
    // Takes the place of the first reminder with 6000, so after the cancellation of 1000 one
    // reminder remains, with the new message.
    notifications.Schedule({.Id = 6000, .Message = "new"});
    notifications.Cancel(1000);
    ASSERT_EQ(notifications.Scheduled().Count(), 1);
    EXPECT_EQ(notifications.Scheduled()[0].Message, "new");

    const ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    notifications.Schedule({.Id = 2000, .Title = "Hearts", .Message = "full", .Seconds = 3600});
    // The request is carried out by the next frame, which is why a frame of zero seconds follows.
    // The reminder without a delay is then shown, its empty title leaving just ": new", while the
    // one 3600 seconds ahead stays scheduled.
    FrameLoop::RequestPause(true); // as if the window was minimised
    FrameLoop::Run(0);
    EXPECT_EQ(desktop.Notified, ": new");
    EXPECT_EQ(notifications.Scheduled().Count(), 1) << "an hour is left";
}

TEST_F(ServicesTest, TheDesktopKeepsTheRemindersOfAClosedGame) {
    ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    Notifications& notifications = Notifications::Get();
    // Cancelling first gives both rounds the same start, so the only difference between them is
    // whether the desktop keeps notifications.
    const auto schedule = [&] {
        notifications.CancelAll();
        notifications.Schedule({.Id = 1000, .Title = "Hearts", .Message = "full", .Seconds = 3600});
        notifications.HandOver();
    };
    desktop.KeepsNotifications = false;
    schedule();
    EXPECT_TRUE(desktop.Later.IsEmpty());
    desktop.KeepsNotifications = true;
    schedule();
    ASSERT_EQ(desktop.Later.Count(), 1);
    // An entry reads "1000 <time> Hearts: full". Cutting off both ends leaves the time in seconds
    // since 1970, which may differ by 5 from now plus an hour because the clock runs on during the
    // test. Anything that is no number becomes 0 and fails clearly.
    const Text time = desktop.Later[0].Replace("1000 ", "").Replace(" Hearts: full", "");
    EXPECT_NEAR(static_cast<double>(ParseOr<int64_t>(time.View(), 0)), static_cast<double>(std::time(nullptr)) + 3600,
                5);
    Notifications::TakeBack();
    EXPECT_TRUE(desktop.Later.IsEmpty());
}

// The text of a notification must never be interpreted as a command.
TEST_F(ServicesTest, TheDesktopGetsTheWordsOfAReminderAsTheyAre) {
    const Text folder = Folders::Temporary() + "/programs", heard = folder + "/heard";
    Files::MakeFolder(folder);
    // Stands in for systemd-run and writes one argument per line, so the expected text shows
    // exactly where one argument ends and the next begins. The file is renamed into place when it
    // is complete.
    Files::Write(folder + "/systemd-run", "#!/bin/sh\nprintf '%s\\n' \"$@\" >'" + heard.Str() + ".new'\nmv '" +
                                              heard.Str() + ".new' '" + heard.Str() + "'\n");
    std::filesystem::permissions((folder + "/systemd-run").Str(), std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.Str() + ":" + path).c_str(), 1);
    Desktop::Get().NotifyLater("7002", 1800000000, "$HOME `ls`; 'x'", "--help \"%h\" ${PATH}");
    // The program was already started with the changed PATH, so the old one can return before the
    // output is there.
    setenv("PATH", path.c_str(), 1);
    for (int tries = 0; tries < 500 && !Files::Exists(heard); ++tries)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    const Text words = Files::ReadText(heard);
    // The "--" before the title ends the options of notify-send, so a message that begins with
    // "--help" remains a message.
    EXPECT_TRUE(words.Contains("-reminder-7002\n--on-calendar=@1800000000\n--\nnotify-send\n")) << words.View();
    // Each dollar sign arrives doubled, because systemd replaces variables in the commands it runs
    // and reads $$ as a plain dollar sign. Backquotes, quotes and the percent sign arrive
    // unchanged.
    EXPECT_TRUE(words.EndsWith("\n--\n$$HOME `ls`; 'x'\n--help \"%h\" $${PATH}\n")) << words.View();
}

TEST_F(ServicesTest, OpenPurchasesReturnAfterARestartUntilTheyAreFinished) {
    Text transaction;
    // Plays a new start of the game: the services are reset, the store is created again and the
    // handlers are set before Start, so that purchases left open are reported to them. The pointer
    // from an earlier start must not be used afterwards, which is why each caller takes the
    // returned one.
    const auto open = [&]() -> ScriptedStore& {
        Restart();
        ScriptedStore& store = Store::Use<ScriptedStore>();
        store.OnPurchase.Set(Process, [&](const Purchase& purchase) {
            transaction = purchase.TransactionId;
            Heard += purchase.ProductId.Str() + std::to_string(static_cast<int>(purchase.State)) + " ";
        });
        store.OnFailed.Set(Process, [&](const Text&, const Text& reason) { Heard += reason.Str() + " "; });
        store.Start({{"gems"}, {"sub.vip", true}}, {Process, Hears("started")});
        EXPECT_EQ(store.Products().Count(), 2);
        return store;
    };
    ScriptedStore* store = &open();
    SceneObject::Create("game")->AddComponent<Sleeper>()->Heard = &Heard;
    store->Buy("unknown");
    store->Next = ScriptedStore::Outcome::Refused;
    store->Buy("gems");
    store->Next = ScriptedStore::Outcome::Pending;
    store->Buy("gems");
    // Three purchases were tried, so the game was paused and resumed three times before the first
    // answer. Then come the start, the unknown product, the refusal and the pending purchase,
    // whose state has the number 4.
    EXPECT_EQ(HeardInTheNextFrame(), "[][][]started ProductUnavailable UserCancelled gems4 ");
    const Text receipt = store->OpenPurchases()[0].Receipt;

    store = &open();
    EXPECT_EQ(HeardInTheNextFrame(), "started gems4 ");
    // The same receipt shows that this is the purchase from before the restart and not a new one.
    EXPECT_EQ(store->OpenPurchases()[0].Receipt, receipt);
    store->Pay();
    EXPECT_EQ(HeardInTheNextFrame(), "gems0 ");
    // Until this call a paid purchase still counts as open. Afterwards the third start reports
    // nothing but itself.
    store->Finish(transaction);

    open();
    EXPECT_EQ(HeardInTheNextFrame(), "started ");
}

TEST_F(ServicesTest, AnAdvertRunsOnceAndEndsWithItsLastHolder) {
    ScriptedAdverts& adverts = Adverts::Use<ScriptedAdverts>();
    adverts.Faults.Put("empty", 3);
    // Keeps the answers back until Release, so the frame before it hears nothing. Then "empty"
    // fails with the code 3 and "unit" arrives with 0.
    adverts.Holds = true;
    Shared<Advert> advert;
    const Callback<Shared<Advert>, int> loaded(Process, [&](const Shared<Advert>& came, int code) {
        Heard += std::to_string(code) + " ";
        // The failed load brings no advert, and this check keeps it from replacing one that is
        // already held.
        if (came) advert = came;
    });
    adverts.Load(AdvertFormat::Rewarded, "empty", loaded);
    adverts.Load(AdvertFormat::Rewarded, "unit", loaded);
    EXPECT_EQ(HeardInTheNextFrame(), "");
    adverts.Release();
    EXPECT_EQ(HeardInTheNextFrame(), "3 0 ");
    advert->OnRewarded.Set(Process, Hears("rewarded"));
    advert->OnClosed.Set(Process, Hears("closed"));
    advert->OnFailed.Set(Process, Hears("failed"));
    advert->Show();
    // An advert can be shown once, so the second call ends in "failed" after the first has run its
    // course.
    advert->Show();
    EXPECT_EQ(HeardInTheNextFrame(), "rewarded closed failed ");

    adverts.Holds = false;
    adverts.Load(AdvertFormat::Interstitial, "next", loaded);
    // Delivers the loaded advert without a frame. Its code is then cleared away, so that the text
    // starts empty for the next check.
    RunPosted();
    Heard.clear();
    // Lets go of the last holder while the advert is opening. The advert ends there, so its
    // "closed" is never heard.
    advert->OnOpened.Set(Process, [&] { advert = nullptr; });
    advert->OnClosed.Set(Process, Hears("closed"));
    advert->Show();
    EXPECT_EQ(HeardInTheNextFrame(), "");
}

TEST_F(ServicesTest, AVideoEndsAfterItsLengthAlsoWithoutAPicture) {
    const Ref<VideoPlayer> player = SceneObject::Create("video")->AddComponent<VideoPlayer>();
    player->OnEnd.Set(Process, Hears("end"));
    player->Play();
    // Without a clip there is nothing to play, and Play leaves the player stopped.
    EXPECT_FALSE(player->IsPlaying());
    const auto opening = New<VideoClip>();
    // With frames of 0.25 seconds the player stands at 0.25, then at 0.5, and passes 0.6 in the
    // third frame, which is the one that reports the end.
    opening->Length = 0.6f;
    player->SetClip(opening);
    player->Play();
    EXPECT_EQ(HeardInTheNextFrame(), "");
    EXPECT_EQ(HeardInTheNextFrame(), "");
    EXPECT_EQ(player->Seconds(), 0.5f);
    EXPECT_EQ(HeardInTheNextFrame(), "end ");
    EXPECT_EQ(HeardInTheNextFrame(), "");
}

TEST_F(ServicesTest, TheGalleryNeverOverwrites) {
    List<Text> paths;
    const Callback<bool, Text> saved(Process, [&](bool done, const Text& path) { paths.Add(done ? path : "failed"); });
    const Log::Capture log;
    Gallery::Get().Save("Cats", "20240131", {1}, saved);
    // Uses the same album and name as the call before. Both files must survive with their own
    // bytes, so the second has to get a path of its own.
    Gallery::Get().Save("Cats", "20240131", {2}, saved);
    // This name would lead out of the album. It is refused with an error in the log, which is
    // there before the callbacks run, and the callback gets false.
    Gallery::Get().Save("Cats", "../../outside", {3}, saved);
    EXPECT_EQ(log.Count(Log::Level::Error, "outside"), 1);
    RunPosted();
    ASSERT_EQ(paths.Count(), 3);
    EXPECT_EQ(Files::Read(paths[0]), Bytes{1});
    EXPECT_EQ(Files::Read(paths[1]), Bytes{2});
    EXPECT_EQ(paths[2], "failed");
}

TEST_F(ServicesTest, SharedWordsCanBePastedBesideTheirPicture) {
    const ScriptedDesktop& desktop = Desktop::Use<ScriptedDesktop>();
    Sharing::Get().Share("Come!", "");
    EXPECT_EQ(Desktop::Get().Clipboard(), "Come!");
    EXPECT_TRUE(desktop.Browsed.IsEmpty());
    // The words go to the clipboard here too, because opening the picture alone would lose them.
    Sharing::Get().Share("Look!", "/pictures/cat.png");
    EXPECT_EQ(Desktop::Get().Clipboard(), "Look!");
    EXPECT_EQ(desktop.Browsed, List<Text>({"/pictures/cat.png"}));
}

TEST_F(ServicesTest, TheDeviceSpeaksThePlayersLanguage) {
    const char* before = std::getenv("LC_ALL");
    // Copied because the text returned by getenv may change with the setenv calls below. The
    // pointer itself is later only asked whether the variable was set.
    const std::string kept = before ? before : "";
    struct {
        // The script is filled in for Chinese and follows from the country: TW gives Hant and CN
        // gives Hans. A locale without a country gets US, and C and POSIX count as English.
        const char *Locale, *Language, *Country, *Script;
    } cases[] = {{"ja_JP.UTF-8", "ja", "JP", ""}, {"zh_TW", "zh", "TW", "Hant"}, {"zh_CN.UTF-8", "zh", "CN", "Hans"},
                 {"fr", "fr", "US", ""},          {"C.UTF-8", "en", "US", ""},   {"POSIX", "en", "US", ""}};
    for (const auto& [locale, language, country, script] : cases) {
        setenv("LC_ALL", locale, 1);
        // The locale is read when the device is created, so without the reset the first case would
        // answer for all of them.
        Device::Reset();
        EXPECT_EQ(Device::Get().Language, language) << locale;
        EXPECT_EQ(Device::Get().Country, country) << locale;
        EXPECT_EQ(Device::Get().Script, script) << locale;
    }
    if (before) setenv("LC_ALL", kept.c_str(), 1);
    else unsetenv("LC_ALL");

    const Text id = Device::Get().InstallationId();
    // A new Device object finds the same id, so the id is kept outside of it. Only deleting it
    // leads to another one.
    Device::Reset();
    EXPECT_EQ(Device::Get().InstallationId(), id);
    Device::Get().DeleteInstallationId();
    EXPECT_NE(Device::Get().InstallationId(), id);
    EXPECT_GT(Device::Get().UsedMemory(), 1 << 20);
}

// First the player changes the disk, and much later the system. Only both at once mean another computer.
TEST_F(ServicesTest, ANewDiskOrANewSystemIsNoCopy) {
    const Text folder = Folders::Device();
    int disks = 0;
    // Moves the folder away and copies it back to its old path, so the contents and the path are
    // the same but the files are new ones. The old folder stays under a numbered name, the first
    // time with 1 and the second time with 2.
    const auto changeDisk = [&] {
        const Text old = folder + ToText(++disks);
        std::filesystem::rename(folder.Str(), old.Str());
        std::filesystem::copy(old.Str(), folder.Str(), std::filesystem::copy_options::recursive);
    };
    Device::Get().Machine = "first";
    const Text id = Device::Get().InstallationId();
    changeDisk();
    EXPECT_FALSE(Device::Get().IsInstallationCopied());
    EXPECT_EQ(Device::Get().InstallationId(), id); // each log-in asks for it
    // The new disk has been accepted by now, so this is a single change again. If the device still
    // compared with the first disk, both would seem to have changed and the installation would
    // wrongly count as a copy.
    Device::Get().Machine = "second";
    EXPECT_FALSE(Device::Get().IsInstallationCopied());
    EXPECT_EQ(Device::Get().InstallationId(), id);
    changeDisk();
    Device::Get().Machine = "third";
    // Asked twice because reading the id must not make the device accept the new surroundings and
    // forget that it is a copy.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(Device::Get().IsInstallationCopied());
        EXPECT_EQ(Device::Get().InstallationId(), id);
    }
}

TEST_F(ServicesTest, OnlyWebAddressesReachTheBrowserAndNoShellReadsThem) {
    const Text seen = StandInFor("xdg-open");
    const std::string path = std::getenv("PATH");
    const Log::Capture log;

    setenv("PATH", (Folders.Home().Str() + ":" + path).c_str(), 1);
    EXPECT_TRUE(Desktop::Get().Browse("HTTPS://example.org/?a=$(id)&b='\";c"));
    // One comma at the end means one argument, and the dollar sign, quotes and semicolon are
    // unchanged, so no shell has read the address. The scheme may be written in capitals.
    EXPECT_EQ(Await(seen), "HTTPS://example.org/?a=$(id)&b='\";c,");

    for (const char* address : {"file:///etc/passwd", "--help", "http://", "", "https://a b", "javascript:http://x"})
        EXPECT_FALSE(Desktop::Get().Browse(address)) << address;
    setenv("PATH", Folders.Home().Str().c_str(), 1);
    Files::Delete(Files::Join(Folders.Home(), "xdg-open"));
    EXPECT_FALSE(Desktop::Get().Browse("https://example.org/?player=secret"));
    setenv("PATH", path.c_str(), 1);
    // Six refused addresses and one missing program make seven errors. The last one names the
    // program but not the address, whose query may hold private data.
    EXPECT_EQ(log.Count(Log::Level::Error), 7);
    EXPECT_EQ(log.Count(Log::Level::Error, "secret"), 0);
    EXPECT_EQ(log.Count(Log::Level::Error, "xdg-open"), 1);
}

// The desktop refuses notifications without a title.
TEST_F(ServicesTest, EachNoteHasATitle) {
    const std::string path = std::getenv("PATH");
    setenv("PATH", (Folders.Home().Str() + ":" + path).c_str(), 1);
    const Text seen = StandInFor("notify-send");
    Desktop::Get().ProgramName = "Cats";
    // The empty title is replaced by the name of the program, and the message that looks like an
    // option stays text because it follows "--".
    Desktop::Get().Notify("", "--look");
    EXPECT_TRUE(Await(seen).EndsWith(",--,Cats,--look,")) << Files::ReadText(seen).Str();
    setenv("PATH", path.c_str(), 1);
}

TEST(DeviceTest, KnowsItsOwnAddresses) {
    for (const char* own : {"http://127.0.0.1:8080", "http://127.0.0.1", "https://localhost/api", "http://[::1]:80/x"})
        EXPECT_TRUE(Device::IsThisMachine(own)) << own;
    // The host has to match as a whole. An own address at the start of a longer name, in the path
    // or before an @, where it is a user name, does not count.
    for (const char* other : {"http://127.0.0.1.example.org", "http://example.org/127.0.0.1", "http://localhost.org",
                              "http://127.0.0.1@example.org", "http://[::2]", ""})
        EXPECT_FALSE(Device::IsThisMachine(other)) << other;
}

} // namespace
} // namespace engine
