/*
 * Checks that a ScriptedWeb answers requests as its scripts say, with no network involved. Run
 * sends a request and drives the frame loop by hand until it ends, so that a delay or a timeout
 * becomes an exact number of frames. The manual clock belongs to the whole program, which is why
 * the fixture gives it back at the end.
 */
#include "engine/web/ScriptedWeb.h"

#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct ScriptedWebTest : testing::Test {
    ScriptedWebTest() { Time::UseManualClock(); }
    ~ScriptedWebTest() override { Time::Reset(); }

    // Sends the request, and returns the number of frames that it takes. A frame is an eighth of a second.
    int Run(WebRequest& request) {
        // Asks for gzip so that the packed cases come back decoded.
        request.Headers.Set("accept-encoding", "gzip");
        request.Send();
        int frames = 0;
        // The limit makes a request that never ends fail its test instead of hanging it.
        for (; request.IsWorking() && frames < 10'000; ++frames) FrameLoop::Run(0.125f);
        return frames;
    }

    ScriptedWeb Web;
};

TEST_F(ScriptedWebTest, EndsAsTheScriptSays) {
    // A frame lasts 0.125 seconds, and a limit in seconds ends one frame after it is full: 2
    // seconds are 16 frames and end at 17, the timeout of 30 ends at 241, and the connect timeout
    // of 10 at 81.
    const struct {
        const char* What;
        ScriptedAnswer Answer;
        WebEnd End;
        int Frames;
    } cases[] = {
        {"at once", {}, WebEnd::Answered, 1},
        {"after frames", {.Frames = 4}, WebEnd::Answered, 4},
        {"after seconds", {.Seconds = 2}, WebEnd::Answered, 17},
        {"in gzip", {.Body = "meow", .Gzip = true}, WebEnd::Answered, 1},
        {"in damaged gzip", {.Body = "meow", .Gzip = true, .Damaged = true}, WebEnd::Failed, 1},
        {"dropped", {.Frames = 2, .Dropped = true}, WebEnd::Failed, 2},
        {"never", {.Seconds = ScriptedAnswer::Never}, WebEnd::TimedOut, 241},
        {"unreachable", {.Unreachable = true}, WebEnd::ConnectTimedOut, 81},
    };
    for (const auto& one : cases) {
        // Adds another script for the same path; the newest one is used.
        Web.On("/", one.Answer);
        auto request = New<WebRequest>(WebMethod::Get, "https://game/");
        request->ConnectTimeout = 10;
        request->Timeout = 30;
        EXPECT_EQ(Run(*request), one.Frames) << one.What;
        EXPECT_EQ(request->End(), one.End) << one.What;
        // Only an answered request has a body to compare.
        if (one.End != WebEnd::Answered) continue;
        EXPECT_EQ(request->Answer()->BodyText(), Text(one.Answer.Body)) << one.What;
    }
}

TEST_F(ScriptedWebTest, AnswersByTheNewestFittingScriptAndKeepsTheCalls) {
    int logins = 0;
    // The empty path fits any address. It is added first, so the script for /login goes before it.
    Web.On("", {.Status = 404});
    // Fits although the address also has a query. The first login gives 500 and later ones 200,
    // each returning the body it was sent.
    Web.On("/login", [&](const WebCall& call) {
        return ScriptedAnswer{.Status = ++logins == 1 ? 500 : 200, .Body = std::string(ByteView(call.Body).View())};
    });
    auto login = New<WebRequest>(WebMethod::Post, "https://game/login?x=1");
    login->SetBody("{}");
    Run(*login);
    EXPECT_EQ(login->Answer()->Status, 500);
    // The same object is sent again and still has its body.
    Run(*login);
    EXPECT_EQ(login->Answer()->Status, 200);
    EXPECT_EQ(login->Answer()->BodyText(), "{}");
    auto other = New<WebRequest>(WebMethod::Get, "https://game/gifts");
    Run(*other);
    EXPECT_EQ(other->Answer()->Status, 404);
    ASSERT_EQ(Web.Calls().Count(), 3);
    EXPECT_EQ(Web.Calls()[2].Address, "https://game/gifts");
}

} // namespace
} // namespace engine
