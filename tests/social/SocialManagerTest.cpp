/*
 * Puts a scripted service in place of the platform's log-in and checks what callers of the
 * Facebook account hear. A request goes through the ZUNSNS object to the service, and its answer
 * reaches the handler from Hear in a later frame, written down as result, message and detail. Ask
 * runs one request up to its answer. Requests that need a session have to follow LogIn.
 */
#include "social/accounts/SocialManager.h"

#include "engine/platform/SocialLogin.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "social/accounts/ZUNSNSFacebook.h"

namespace {

using Response = ZUNSNS::Response;

struct SocialManagerTest : GameTest {
    // Members are initialised in this order: the scripted service has to be in place before the
    // manager is fetched, and Facebook comes from the manager.
    ScriptedSocialLogin& Service = SocialLogin::Use<ScriptedSocialLogin>();
    Ref<SocialManager> Manager = SocialManager::Instance();
    Shared<ZUNSNS> Facebook = Manager->Item(SNS::Facebook);
    List<Text> Heard = List<Text>::Empty();

    SocialManagerTest() { Frames(2); }
    ZUNSNS::Handler Hear() {
        return {Process, [this](const Response& answer) {
                    Heard.Add(ToText(answer.result) + " " + answer.message + "|" + ToDump(answer.detail));
                }};
    }
    Text Ask(const std::function<void()>& ask) {
        Heard.Clear();
        ask();
        RunUntil([&] { return !Heard.IsEmpty(); });
        // The extra frames give a wrong second answer time to arrive, which the count would then
        // reveal.
        Frames(5);
        EXPECT_EQ(Heard.Count(), 1);
        return Heard[0];
    }
    void LogIn() {
        Ask([&] { Facebook->Login(Hear()); });
    }
};

TEST_F(SocialManagerTest, AnswersEachCallOnceAndInOrder) {
    Service.NextLogIn.Error = "first";
    Facebook->Login(Hear());
    // No frame has passed since the first call, so that call must have taken its error already.
    // Neither answer may come from within Login itself, which is why Heard is still empty below.
    Service.NextLogIn = {.Raw = "second"};
    Facebook->Login(Hear());
    EXPECT_TRUE(Heard.IsEmpty());
    Frames(20);
    EXPECT_EQ(Heard, List<Text>({"1 Facebook login error|first", "0 1001|second"}));
    EXPECT_FALSE(Manager->IsNetworking());
    // From here each request depends on the state the one before it left: logged in, logged out, a
    // failed log-in, and finally stopped.
    EXPECT_EQ(Ask([&] { Facebook->Login(Hear()); }), "0 Facebook already logged in|null");
    EXPECT_EQ(Ask([&] { Facebook->Logout(Hear()); }), "0 |null");
    EXPECT_EQ(Ask([&] { Facebook->GetFriends("", 0, Hear()); }), "1 Facebook not logged in|null");
    Service.NextLogIn.Error = "no";
    EXPECT_EQ(Ask([&] { Facebook->Login(Hear()); }), "1 Facebook login error|no");
    EXPECT_EQ(Ask([&] { Manager->Item(SNS::LINE)->Login(Hear()); }), "1 Login not immplemented|null");
    Facebook->Stop();
    EXPECT_EQ(Ask([&] { Facebook->Login(Hear()); }), "1 Facebook not requested|null");
}

// If the player returns from the service's app without a response, the log-in has failed.
TEST_F(SocialManagerTest, EndsALoginWhenThePlayerComesBack) {
    struct Silent : ScriptedSocialLogin {
        // Keeps the callback without calling it, so the log-in stays open until the test answers.
        void LogIn(const List<Text>&, Callback<SocialAnswer> answered) override { Answered = answered; }
        Callback<SocialAnswer> Answered;
    };
    Silent& silent = SocialLogin::Use<Silent>();
    Facebook->Login(Hear());
    Frames(3);
    Manager->OnPause(true);
    Frames(3);
    EXPECT_TRUE(Manager->IsNetworking());
    // Leaving the game keeps the request open, and coming back ends it. The service's late answer
    // below must not be heard as a second one.
    Manager->OnPause(false);
    Frames(3);
    silent.Answered({});
    Frames(3);
    EXPECT_EQ(Heard, List<Text>({"0 Back to game|null"}));
}

TEST_F(SocialManagerTest, ReadsWhatTheServiceTells) {
    LogIn();
    const auto friends = [&] { Facebook->GetFriends("", 25, Hear()); };
    const auto post = [&] { Facebook->PostMessage({.Message = "Hi"}, Hear()); };
    const auto invite = [&] { Facebook->Invite({}, Hear()); };
    // A friend without an id is left out, and an empty object means no friends, not an error. For
    // a post, id wins over post_id, so the first share gives 3. For an invitation, request 99 to
    // "1,2," gives 99_1 and 99_2, and the last comma adds no third person.
    const struct {
        const char* Key;
        std::function<void()> Ask;
        const char *Raw, *Expected;
    } cases[] = {
        {"/me/friends", friends, R"({"data":[{"id":7,"name":"A"},{"name":"B"}]})",
         "0 |[[ZUNSNSUser: ID=7,Name=A,Gender=]]"},
        {"/me/friends", friends, "{}", "0 |[]"},
        {"/me/friends", friends, "<html>", "1 Facebook get friends response error: "},
        {"share", post, R"({"post_id":"1_2","id":3})", "PostIDs=[3]"},
        {"share", post, R"({"postId":9})", "PostIDs=[9]"},
        {"share", post, "{}", "1 Facebook post message response error: no id|{}"},
        {"invite", invite, R"({"request":99,"to":"1,2,"})", "ToIDs=[1,2],PostIDs=[99_1,99_2]"},
        {"invite", invite, R"({"request":99})", "1 Facebook invite response error: no id"},
    };
    for (const auto& c : cases) {
        Service.Answers.Put(c.Key, {.Raw = c.Raw});
        const Text heard = Ask(c.Ask);
        // Expected is just a part of the answer, so the rows can leave out the raw detail.
        EXPECT_TRUE(heard.Contains(c.Expected)) << heard.View() << " for " << c.Raw;
    }
    EXPECT_EQ(Service.Sent.Last().Parameters.Get("limit"), "25");
    EXPECT_EQ(Ask([&] { Facebook->ClearData(Hear()); }), "0 |null") << "whatever the service says";
    EXPECT_TRUE(Ask([&] { Facebook->UploadImage({.ImageURL = ""}, Hear()); }).Contains("did not upload image"));
}

} // namespace
