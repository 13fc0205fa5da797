/*
 * Lets a test control a second game that runs in a child process, over two pipes. PlayerProcess
 * starts the test program again, filtered to the one disabled test below. That test reads a line,
 * finds its first word in a table, calls the method listed there and writes one line back. The
 * constructor must write the settings file before Begin, because the child loads it first. A child
 * lives until its command pipe is closed or it is killed, and Begin can then start another on the
 * same folder.
 */
#include "PlayerProcess.h"

#include "HomeTest.h"
#include "engine/files/FileError.h"
#include "engine/text/Split.h"
#include "home/player/HomeVisit.h"
#include "save/items/Item.h"
#include "save/items/Present.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"
#include "social/FriendManager.h"
#include "social/FriendPresents.h"
#include "social/FriendRequests.h"
#include "social/PresentBox.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

extern char** environ;

namespace {

// Both sides rely on these numbers: Begin puts the pipe ends there, and the child opens them by
// number.
constexpr int WordsIn = 3, AnswersOut = 4; // file descriptors of the process, besides the standard ones
// Environment variable that carries the player's folder from Begin to the child.
constexpr const char* FolderKey = "PLAYER_FOLDER";

// Runs in the player's process. It reads a command per line, and answers each with one line.
struct DISABLED_PlayerProcess : HomeTest {
    // Keeps answering error dialogs while the task runs, so that a request can be retried without
    // help from the test. A void task has no result to return.
    template <class T>
    T Get(Task<T> task) {
        const auto run = StartProcessTask(std::move(task));
        Await([&] {
            AnswerErrors();
            return !run.IsRunning();
        });
        if constexpr (!std::is_void_v<T>) return *run.Result();
    }
    // Presses the buttons of error dialogs, since the server may be unavailable for a while.
    void AnswerErrors() {
        // The front dialog is checked again for the second button, because pressing Retry may have
        // closed it.
        for (const char* button : {"NetworkErrorPopup/Panel/Buttons/Retry", "NetworkErrorPopup/Panel/Buttons/Ok"}) {
            if (!IsFront("NetworkErrorPopup") || !FindObject(button)->IsActiveInHierarchy()) continue;
            std::this_thread::sleep_for(std::chrono::milliseconds(200)); // the server needs time to come back
            Press(button);
            Frames(30);
        }
    }

    Text Home(const Text&) {
        // This marker tells a new player from a returning one. It is written only after ComeHome
        // has returned, so a process killed before that takes the first path again. A returning
        // player goes through the title screen instead.
        const Text known = Folders::Data() + "/../has-played";
        if (!Files::Exists(known)) {
            ComeHome();
            Files::Write(known, Text("yes"));
        } else {
            Begin();
            Await([this] {
                AnswerErrors();
                return CanPlay();
            });
            Press("DefaultCanvas/TitleScreen/Play");
            Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
            GoBackHome();
        }
        // Saves before the answer is sent, so that a test may kill the process as soon as it has
        // heard it.
        Save().SaveAll();
        return Save().mPlayer->FriendCode;
    }
    Text Ask(const Text& id) { return Get(FriendRequests::Send(id, FriendRequests::Source::Search)).Message; }
    Text Accept(const Text& id) { return Get(FriendRequests::Accept(id)).Message; }
    Text Part(const Text& id) { return Get(FriendRequests::EndFriendship(id)).Message; }
    Text Friends(const Text&) {
        Get(FriendManager::Instance()->GetFriendList());
        List<Text> ids;
        // The dictionary can also hold players who aren't friends, hence the filter. Without
        // friends the answer is an empty line.
        for (const auto& [id, info] : FriendManager::Instance()->FriendInfoDataDic)
            if (info->IsFriend) ids.Add(id);
        return Join(ids, " ");
    }
    Text Give(const Text& id) {
        // Tells a present that may not be sent now from one that was tried and didn't get through.
        if (!FriendPresents::IsEnableSendPresent(id)) return "not today";
        return Get(FriendPresents::Send(id, FriendPresents::Place::Profile)).IsSent ? "sent" : "failed";
    }
    Text GiveAll(const Text&) {
        if (FriendPresents::WhoWaits().IsEmpty()) return "not today";
        return Get(FriendPresents::SendToAll()).IsSent ? "sent" : "failed";
    }
    // Fetches the present box, and returns the number of presents from this player. Duplicates are counted, too.
    Text Fetch(const Text& from) {
        Get(PresentBox::Fetch());
        int count = 0;
        for (const auto& present : Save().mPresent->PresentDataList) count += present->SenderFriendID == from;
        return ToText(count);
    }
    Text Redeem(const Text& code) {
        // The coroutine takes the code by value, so it owns the text while it is suspended.
        const auto use = [](Text code) -> Task<bool> {
            co_return static_cast<bool>(co_await tavro_App_API::ApiRequest::PostPromotionCodeUse.Ask({.Code = code}));
        };
        Get(use(code)); // may be refused, if the code was used before
        Get(PresentBox::Fetch());
        return "redeemed";
    }
    Text Open(const Text&) {
        HomeGame::Instance()->ChangeState(HomeGame::STATE::Option_Present);
        Await([] { return IsFront("OptionPresentBoxPopup"); });
        Frames(30);
        // Receives one present per round. The dialog with the received item must be closed, and
        // the box must be in front again, before the next button can be pressed.
        while (!Save().mPresent->PresentDataList.IsEmpty()) {
            Press("OptionPresentBoxPopup/Unit(Clone)/ReceiveButton");
            Answer("GetItemPopup", "Panel/Buttons/Close");
            Await([] { return IsFront("OptionPresentBoxPopup"); });
            Frames(30);
        }
        GoBackHome();
        return Jewels("");
    }
    // The parameter is unused, but the table of words needs the same signature for all its
    // methods.
    Text Jewels(const Text&) { return ToText(Save().mItem->Jewel()); }
    // Completes a step of the island and sends it to the server, so that friends see it.
    Text Build(const Text& step) {
        Save().mIsland->SetProgress(0, std::atoi(step.Str().c_str()), false);
        Save().SaveIslandData();
        FriendManager::SendPutMeIsland();
        return "built";
    }
    Text Visit(const Text& host) {
        if (!Get(HomeVisit::Go(host, HomeVisit::VisitType::FriendPop))) return "nobody is there";
        return ToText(FriendManager::Instance()->GetFriendVisitIslandDataVisiting()->ProgressList.Count());
    }
    Text Return(const Text&) {
        Frames(30);
        PressBack();
        Await(IsAtHome);
        return "back";
    }

    // Maps the words of the protocol to methods. A new command needs an entry here, since a word
    // that isn't found gets no answer and Hear would wait for it in vain.
    static constexpr struct {
        const char* Word;
        Text (DISABLED_PlayerProcess::*Do)(const Text& of);
    } Words[] = {
        {"home", &DISABLED_PlayerProcess::Home},        {"ask", &DISABLED_PlayerProcess::Ask},
        {"accept", &DISABLED_PlayerProcess::Accept},    {"part", &DISABLED_PlayerProcess::Part},
        {"friends", &DISABLED_PlayerProcess::Friends},  {"give", &DISABLED_PlayerProcess::Give},
        {"give-all", &DISABLED_PlayerProcess::GiveAll}, {"fetch", &DISABLED_PlayerProcess::Fetch},
        {"redeem", &DISABLED_PlayerProcess::Redeem},    {"open", &DISABLED_PlayerProcess::Open},
        {"jewels", &DISABLED_PlayerProcess::Jewels},    {"build", &DISABLED_PlayerProcess::Build},
        {"visit", &DISABLED_PlayerProcess::Visit},      {"return", &DISABLED_PlayerProcess::Return},
    };
};

// The DISABLED_ prefix keeps this out of ordinary test runs. Begin selects it by name and allows
// disabled tests.
TEST_F(DISABLED_PlayerProcess, Plays) {
    const char* folder = std::getenv(FolderKey);
    ASSERT_TRUE(folder) << "PlayerProcess starts it";
    Settings::Load(Text(folder) + ".ini");
    // A killed process couldn't delete its temporary folders, so this one deletes them now.
    Files::DeleteTree(std::filesystem::path(Folders::Data().Str()).parent_path().native());
    // Must follow the deletion, which takes its path from Folders::Data() while that still names
    // the temporary folder.
    Folders::Use(folder);
    std::FILE *words = fdopen(WordsIn, "r"), *answers = fdopen(AnswersOut, "w");
    char line[200];
    // Ends when the other side closes its pipe. The test then finishes, and its result becomes the
    // exit code that Leave collects.
    while (std::fgets(line, sizeof(line), words)) {
        // "ask bob" gives the parts "ask" and "bob". Tell leaves a space after a word without an
        // id, which Trim removes, so "home" is a single part and its method gets an empty text.
        const List<Text> parts = Split(Trim(line), " ");
        for (const auto& known : Words) {
            if (parts[0] != known.Word) continue;
            Text answer;
            // An exception becomes the answer, so that the other side isn't left waiting and the
            // process can take further commands. Only the first line of the message is used,
            // because an answer must fit on one line.
            try {
                answer = (this->*known.Do)(parts.Count() > 1 ? parts[1] : Text(""));
            } catch (const std::exception& error) {
                const Ref<PopupBase> front =
                    PopupManager::IsExist() ? PopupManager::Instance()->CurrentPopup() : nullptr;
                answer = Text("error at ") + (front ? front->Id() : "no dialog") + ": " + Split(error.what(), "\n")[0];
            }
            std::fprintf(answers, "%s\n", answer.Str().c_str());
            // Output to a pipe is buffered, so without this the answer would stay here while the
            // test waits for it.
            std::fflush(answers);
        }
    }
}

} // namespace

// --- In the process of the test

PlayerProcess::PlayerProcess(const Text& folder, const Text& server) : m_Folder(folder) {
    const Text settings = Files::ReadText(Folders::Package() + "/settings.ini");
    Files::Write(folder + ".ini", settings.Replace("http://127.0.0.1:8080", server));
    Begin();
}

void PlayerProcess::Begin() {
    // Does nothing on the first start, when m_Id is still 0.
    Kill();
    int words[2], answers[2];
    // With O_CLOEXEC the original pipe ends don't survive in started programs. A child that kept a
    // copy of the writing end of its own commands would never see their end.
    if (pipe2(words, O_CLOEXEC) != 0 || pipe2(answers, O_CLOEXEC) != 0) ThrowFileError("make", "a pipe");
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // Uses high descriptors first, so that no pipe overwrites another one.
    constexpr int Free = 100;
    // If answers[1] were 3, for example, copying words[0] straight to 3 would destroy it before it
    // could be copied to 4.
    posix_spawn_file_actions_adddup2(&files, words[0], Free);
    posix_spawn_file_actions_adddup2(&files, answers[1], Free + 1);
    posix_spawn_file_actions_adddup2(&files, Free, WordsIn);
    posix_spawn_file_actions_adddup2(&files, Free + 1, AnswersOut);
    posix_spawn_file_actions_addclose(&files, Free);
    posix_spawn_file_actions_addclose(&files, Free + 1);
    // Appends, so the log keeps the output of earlier runs of the same player. Standard error goes
    // to the same file.
    posix_spawn_file_actions_addopen(&files, 1, (m_Folder + ".log").Str().c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
    posix_spawn_file_actions_adddup2(&files, 1, 2);

    std::vector<std::string> own;
    for (char** each = environ; *each; ++each)
        // Sharding would skip the only test of the process.
        if (std::string_view(*each).substr(0, 6) != "GTEST_") own.emplace_back(*each);
    own.push_back(std::string(FolderKey) + "=" + m_Folder.Str());
    std::vector<char*> variables;
    // Starts when the list of strings is complete, because growing it could move them and leave
    // these pointers dangling.
    for (std::string& each : own) variables.push_back(each.data());
    // posix_spawn finds the end of the variables and of the arguments by a null pointer.
    variables.push_back(nullptr);
    // The child runs the same program as this process.
    std::string program = "/proc/self/exe", test = "--gtest_filter=DISABLED_PlayerProcess.Plays",
                disabled = "--gtest_also_run_disabled_tests";
    char* arguments[] = {program.data(), test.data(), disabled.data(), nullptr};
    const int error = posix_spawn(&m_Id, program.c_str(), &files, nullptr, arguments, variables.data());
    posix_spawn_file_actions_destroy(&files);
    // The child has its own copies of these two ends. If this process kept the writing end of the
    // answers open, Hear wouldn't notice that the child has died and would wait for the full time.
    close(words[0]);
    close(answers[1]);
    m_Words = fdopen(words[1], "w");
    m_Answers = fdopen(answers[0], "r");
    if (error != 0) ThrowFileError("start", program);
}

void PlayerProcess::Tell(const char* word, const Text& of) {
    std::fprintf(m_Words, "%s %s\n", word, of.Str().c_str());
    std::fflush(m_Words);
}

// The default place is that of the caller, so a missing answer is reported at the line of the
// test.
Text PlayerProcess::Hear(std::source_location place) {
    constexpr int LongestWait = 60000;
    pollfd answer{fileno(m_Answers), POLLIN, 0};
    char line[2000];
    // poll gives 0 after a minute of silence. It also returns when the child has closed the pipe,
    // but then fgets finds nothing, and both cases end in the failure below.
    if (poll(&answer, 1, LongestWait) > 0 && std::fgets(line, sizeof(line), m_Answers)) return Trim(line);
    ADD_FAILURE_AT(place.file_name(), static_cast<int>(place.line())) << "no answer:\n"
                                                                      << Files::ReadText(m_Folder + ".log").View();
    return "";
}

Text PlayerProcess::Do(const char* word, const Text& of, std::source_location place) {
    Tell(word, of);
    return Hear(place);
}

void PlayerProcess::Kill() {
    // An id of 0 means that no process is running, which makes this harmless after End and in the
    // destructor.
    if (m_Id == 0) return;
    kill(m_Id, SIGKILL);
    Leave();
}

// The wait status is 0 only if the process exited by itself with code 0, so a failed test in the
// child and a crash both show up here.
void PlayerProcess::End() { EXPECT_EQ(Leave(), 0) << Files::ReadText(m_Folder + ".log").View(); }

int PlayerProcess::Leave() {
    std::fclose(m_Words); // ends the process, which reads commands until here
    int result = 0;
    // Collects the ended process, so that no zombie remains, and clears the id for the next Kill
    // or Begin.
    waitpid(std::exchange(m_Id, 0), &result, 0);
    // Closed after the wait, since the child may still be writing an answer until it ends.
    std::fclose(m_Answers);
    return result;
}
