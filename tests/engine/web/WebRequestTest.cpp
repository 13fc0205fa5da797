/*
 * Checks WebRequest against real sockets and files. The handlers of a LoopbackServer play the
 * other side on their own threads, while the test's thread plays the game: RunPosted delivers ends
 * and progress there, so nothing is told unless the test runs it. Most tests go through Run, which
 * sends, waits and checks that the end is told exactly once and not within Send. What a handler
 * captures is mostly read only after the request has ended.
 */
#include "engine/web/WebRequest.h"

#include "engine/files/Files.h"
#include "engine/files/TestFolders.h"
#include "engine/frame/MainQueue.h"
#include "engine/web/Gzip.h"
#include "engine/web/LoopbackServer.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>

namespace engine {
namespace {

using namespace std::chrono_literals;

// Runs posted work about once a millisecond until the test holds. It gives up after ten seconds of
// real time, so a lost answer fails the test instead of hanging it.
template <class Test>
bool RunFramesUntil(Test test) {
    const auto end = std::chrono::steady_clock::now() + 10s;
    while (!test()) {
        if (std::chrono::steady_clock::now() > end) return false;
        RunPosted();
        std::this_thread::sleep_for(1ms);
    }
    return true;
}

struct WebRequestTest : testing::Test {
    // Work left over from an earlier test would otherwise run in this one.
    WebRequestTest() { ClearPosted(); }

    // Sends the request and waits until it is finished.
    WebEnd Run(WebRequest& request) {
        // Ends goes on counting when a test calls Run several times, so only the difference
        // matters. Setting the handler again for the same owner has to replace it, or a second run
        // would count two ends.
        const int before = Ends;
        request.OnFinished.Set(&Owner, [this] { ++Ends; });
        request.Send();
        EXPECT_EQ(Ends, before) << "ended inside the call";
        EXPECT_TRUE(RunFramesUntil([&] { return !request.IsWorking(); }));
        EXPECT_EQ(Ends, before + 1);
        return request.End();
    }
    WebEnd Get(const Text& address) { return Run(*New<WebRequest>(WebMethod::Get, address)); }

    Object Owner;
    int Ends = 0;
};

TEST_F(WebRequestTest, SendsWhatItWasGivenAndNothingElse) {
    std::string seen;
    LoopbackServer server([&](const std::string& request) {
        seen = request;
        // The body begins with a UTF-8 byte order mark, which BodyText leaves out. The two rows
        // differ in the case of their name and still belong together. A 503 counts as answered,
        // because the end tells only whether an answer came.
        return LoopbackServer::Answer("\xEF\xBB\xBF{}", "X-Row: a\r\nx-row: b\r\n", "503 Busy");
    });
    auto request = New<WebRequest>(WebMethod::Put, server.Address("/island"));
    request->Headers.Set("content-type", "application/json");
    request->Headers.Set("empty", "");
    request->SetBody("{\"a\":1}");
    EXPECT_EQ(Run(*request), WebEnd::Answered);

    // The Host line contains the port, which differs from run to run. It is cut out so that the
    // rest can be compared whole, which shows that no header was added unasked.
    const size_t host = seen.find("Host: "), hostEnd = seen.find("\r\n", host) + 2;
    EXPECT_EQ(seen.erase(host, hostEnd - host),
              "PUT /island HTTP/1.1\r\ncontent-type: application/json\r\nempty:\r\nContent-Length: 7\r\n\r\n{\"a\":1}");
    EXPECT_EQ(request->Answer()->Status, 503);
    EXPECT_EQ(request->Answer()->BodyText(), "{}");
    EXPECT_EQ(request->Answer()->Headers.GetAll("X-ROW"), (List<Text>{"a", "b"}));
}

TEST_F(WebRequestTest, SendsTheSameObjectAgainWithItsNewHeadersOnTheSameConnection) {
    LoopbackServer server([&](const std::string& request) {
        // Leaves out the first letter, because the test spells the name both as session and as
        // Session.
        return LoopbackServer::Answer(request.find("ession: new") != std::string::npos ? "welcome" : "who?");
    });
    auto request = New<WebRequest>(WebMethod::Get, server.Address("/"));
    request->Headers.Set("session", "old");
    Run(*request);
    EXPECT_EQ(request->Answer()->BodyText(), "who?");
    request->Headers.Set("Session", "new");
    Run(*request);
    EXPECT_EQ(request->Answer()->BodyText(), "welcome");
    // The second request went over the connection that the first left open.
    EXPECT_EQ(server.Connections(), 1);
}

TEST_F(WebRequestTest, DecodesGzipOnlyWhenAskedFor) {
    const std::string packed(ByteView(Gzip("many cats")).View());
    LoopbackServer server([&](const std::string& request) {
        std::string body = packed;
        // Gzip ends with four bytes of checksum and four of length, so this flips a bit in the
        // checksum. The packed text itself is intact, and only the check can notice.
        if (request.starts_with("GET /damaged")) body[body.size() - 6] ^= 1;
        return LoopbackServer::Answer(body, "Content-Encoding: gzip\r\n");
    });
    auto request = New<WebRequest>(WebMethod::Get, server.Address("/"));
    Run(*request);
    // The request didn't ask for gzip, so it gets the packed bytes as they are, whatever the
    // response header says.
    EXPECT_EQ(request->Answer()->Body.Count(), static_cast<int>(packed.size()));
    request->Headers.Set("Accept-Encoding", "gzip");
    Run(*request);
    EXPECT_EQ(request->Answer()->BodyText(), "many cats");

    auto damaged = New<WebRequest>(WebMethod::Get, server.Address("/damaged"));
    damaged->Headers.Set("accept-encoding", "gzip");
    EXPECT_EQ(Run(*damaged), WebEnd::Failed);
    EXPECT_FALSE(damaged->Answer());
}

TEST_F(WebRequestTest, KeepsTheSessionFromTheServerItIsSentOnTo) {
    std::string seen;
    // Declared before the server that asks for its address, so that it is destroyed after that
    // server's threads have ended.
    LoopbackServer other([&](const std::string& request) {
        seen = request;
        return LoopbackServer::Answer("here");
    });
    LoopbackServer server([&](const std::string& request) {
        // By default the answer leads to the other server, which differs only in its port. /file
        // leads to a local file, and /round back to itself.
        std::string to = other.Address("/b").Str();
        if (request.starts_with("GET /file")) to = "file:///etc/hostname";
        if (request.starts_with("GET /round")) to = "/round";
        return LoopbackServer::Answer("", "Location: " + to + "\r\n", "302 Found");
    });
    auto request = New<WebRequest>(WebMethod::Get, server.Address("/a"));
    request->Headers.Set("session", "secret");
    request->Headers.Set("user-agent", "cat");
    EXPECT_EQ(Run(*request), WebEnd::Answered);
    EXPECT_EQ(request->Answer()->BodyText(), "here");
    // The session must not reach another server, while a harmless header such as the user agent
    // goes along.
    EXPECT_EQ(seen.find("secret"), std::string::npos);
    EXPECT_NE(seen.find("user-agent: cat"), std::string::npos);

    EXPECT_EQ(Get(server.Address("/file")), WebEnd::Failed);
    // The circle is left after a finite number of turns and still counts as answered.
    EXPECT_EQ(Get(server.Address("/round")), WebEnd::Answered);
}

TEST_F(WebRequestTest, RefusesAnAnswerThatIsTooLong) {
    const Bytes packed = Gzip(std::string(5000, 'x'));
    LoopbackServer server([&](const std::string& request) {
        if (request.starts_with("GET /packed"))
            return LoopbackServer::Answer(ByteView(packed).View(), "Content-Encoding: gzip\r\n");
        return LoopbackServer::Answer(std::string(5000, 'x'));
    });
    // The limit itself is allowed, and one byte less is not. The packed answer is far shorter than
    // 4999 bytes on its way, so the limit has to count the decoded ones.
    for (const char* path : {"/plain", "/packed"})
        for (const size_t longest : {5000, 4999}) {
            const auto request = New<WebRequest>(WebMethod::Get, server.Address(path));
            request->Headers.Set("accept-encoding", "gzip");
            request->LongestAnswer = longest;
            EXPECT_EQ(Run(*request), longest == 5000 ? WebEnd::Answered : WebEnd::Failed) << path;
        }
}

TEST_F(WebRequestTest, AsksNoProxyForThisMachine) {
    int asked = 0;
    LoopbackServer proxy([&](const std::string&) {
        ++asked;
        return LoopbackServer::Answer("the proxy");
    });
    LoopbackServer server([](const std::string&) { return LoopbackServer::Answer("the server"); });
    setenv("http_proxy", proxy.Address("").Str().c_str(), 1);
    const auto request = New<WebRequest>(WebMethod::Get, server.Address("/"));
    EXPECT_EQ(Run(*request), WebEnd::Answered);
    EXPECT_EQ(request->Answer()->BodyText(), "the server");
    // Names under .invalid never resolve, so only the proxy can have answered. That is the one
    // call counted below.
    EXPECT_EQ(Get("http://elsewhere.invalid/"), WebEnd::Answered);
    // The variable belongs to the process and would reach the tests that follow.
    unsetenv("http_proxy");
    EXPECT_EQ(asked, 1);
}

TEST_F(WebRequestTest, TellsTheEndsApart) {
    LoopbackServer server([&](const std::string& request) -> std::string {
        if (request.starts_with("GET /drop")) return "";
        // Promises 100 bytes, sends 4 and leaves the connection open, so the request can end only
        // by a time limit.
        return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
    });
    EXPECT_EQ(Get(server.Address("/drop")), WebEnd::Failed);
    EXPECT_EQ(Get("no address"), WebEnd::Failed);

    auto slow = New<WebRequest>(WebMethod::Get, server.Address("/slow"));
    slow->Timeout = 0.05;
    EXPECT_EQ(Run(*slow), WebEnd::TimedOut);
    // With the whole time set far away, one second without new bytes has to end the request. Both
    // limits give the same end.
    slow->Timeout = 60;
    slow->Standstill = 1;
    EXPECT_EQ(Run(*slow), WebEnd::TimedOut) << "half an answer, and nothing more";

    auto unsafe = New<WebRequest>(WebMethod::Get, server.Address("/"));
    // A line break in a value would begin a second header, so the request fails instead.
    unsafe->Headers.Set("a", "b\r\nsession: stolen");
    EXPECT_EQ(Run(*unsafe), WebEnd::Failed);
}

TEST_F(WebRequestTest, AbortingEndsItOnceAndAlsoWhenTheAnswerIsOnItsWay) {
    std::atomic<int> asked = 0;
    LoopbackServer server([&](const std::string& request) {
        ++asked;
        // The slow answer stops after its status line and never gets complete. The fast one is
        // complete at once.
        return request.starts_with("GET /slow") ? "HTTP/1.1 200 OK\r\n" : LoopbackServer::Answer("");
    });
    for (const char* path : {"/slow", "/fast"}) {
        asked = 0;
        Ends = 0;
        auto request = New<WebRequest>(WebMethod::Get, server.Address(path));
        request->OnFinished.Set(&Owner, [this] { ++Ends; });
        request->Send();
        while (asked == 0) std::this_thread::sleep_for(1ms);
        // Time for the fast answer to arrive. It can't be told yet, since nothing has run the
        // posted work.
        std::this_thread::sleep_for(10ms);
        request->Abort();
        // A second call must not lead to a second end.
        request->Abort();
        EXPECT_TRUE(request->IsWorking()) << "until its end is told";
        // Sending again is refused until the end has been told, even after Abort.
        EXPECT_THROW(request->Send(), Error);
        RunPosted();
        EXPECT_EQ(request->End(), WebEnd::Aborted) << path;
        // An answer that comes late would be told by the next RunPosted and raise the count to 2.
        std::this_thread::sleep_for(10ms);
        RunPosted();
        EXPECT_EQ(Ends, 1) << path;
    }
}

TEST_F(WebRequestTest, ReportsProgressAndLetsAHandlerSendAgain) {
    // Long enough to arrive in many pieces, so that there is progress to report.
    LoopbackServer server([&](const std::string&) { return LoopbackServer::Answer(std::string(3'000'000, 'x')); });
    auto request = New<WebRequest>(WebMethod::Get, server.Address("/"));
    List<float> progress;
    int ended = 0;
    request->OnProgress.Set(&Owner, [&](WebRequest& r) { progress.Add(r.Progress()); });
    request->OnFinished.Set(&Owner, [&](WebRequest& r) {
        EXPECT_EQ(r.Answer()->Body.Count(), 3'000'000);
        // The request already counts as finished when its handler runs, so it may be sent from
        // there. One send below and two here make three ends.
        if (++ended < 3) r.Send();
    });
    request->Send();
    EXPECT_TRUE(RunFramesUntil([&] { return ended == 3; }));
    ASSERT_FALSE(progress.IsEmpty());
    for (const float value : progress) EXPECT_TRUE(value > 0 && value <= 1);
}

TEST_F(WebRequestTest, ReadsFilesAndThePackage) {
    const TestFolders folders;
    const std::string home = folders.Home().Str();
    Files::MakeFolder(home + "/assets");
    Files::WriteMarked(home + "/assets/catalog.hash", "abc");
    // The part before the exclamation mark names the package, for which the test's folder stands
    // in, and the rest is the path inside it.
    auto request = New<WebRequest>(WebMethod::Get, "jar:file://" + home + "!/assets/catalog.hash");
    EXPECT_EQ(Run(*request), WebEnd::Answered);
    EXPECT_EQ(request->Answer()->BodyText(), "abc");
    EXPECT_EQ(Get("file://" + home + "/assets/catalog.hash"), WebEnd::Answered);
    // A missing file and a folder both fail, rather than giving an empty answer.
    EXPECT_EQ(Get("file://" + home + "/assets/none"), WebEnd::Failed);
    EXPECT_EQ(Get("file://" + home), WebEnd::Failed);
}

TEST_F(WebRequestTest, EscapesAllButUnreservedCharacters) {
    // Works on bytes: the one character at the end becomes three escapes. The slash is escaped
    // too, and a space becomes %20, not a plus.
    EXPECT_EQ(WebRequest::Escape("a+b c/-._~\xE7\x8C\xAB"), "a%2Bb%20c%2F-._~%E7%8C%AB");
    // Takes hex digits in either case and leaves a plus alone. Broken escapes stay as they are,
    // including the one cut off at the end.
    EXPECT_EQ(WebRequest::Unescape("a%2Bb%20c/%e7%8C%AB+100%%4x%-1%2"), "a+b c/\xE7\x8C\xAB+100%%4x%-1%2");
}

TEST_F(WebRequestTest, LosesNoneOfAThousandRequests) {
    // Skips "GET /" and returns the four digits after it. Numbers start at 1000, so each has four.
    LoopbackServer server([](const std::string& request) { return LoopbackServer::Answer(request.substr(5, 4)); });
    int sent = 0, ended = 0, answered = 0;
    // Each end sends the next request, which keeps about 50 under way until 1000 are sent. No
    // reference to a request is kept here, so a working one has to stay alive by itself.
    std::function<void()> sendNext = [&] {
        if (sent == 1000) return;
        const std::string number = std::to_string(1000 + sent++);
        auto request = New<WebRequest>(WebMethod::Get, server.Address("/" + number));
        request->OnFinished.Set(&Owner, [&, number](WebRequest& r) {
            ++ended;
            // Comparing the number also finds answers that were given to the wrong request.
            if (r.End() == WebEnd::Answered && r.Answer()->BodyText() == Text(number)) ++answered;
            sendNext();
        });
        request->Send();
    };
    for (int i = 0; i < 50; ++i) sendNext();
    EXPECT_TRUE(RunFramesUntil([&] { return ended == 1000; }));
    EXPECT_EQ(answered, 1000);
}

} // namespace
} // namespace engine
