/*
 * Checks that a waiting coroutine gets one answer from a Reply, through whichever of its callbacks
 * is called first.
 */
#include "engine/async/Reply.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct ReplyTest : GameTest {
    std::string Told;

    Task<> Await(Reply<int> reply) {
        const int answer = co_await reply.Get();
        Told += std::to_string(answer);
    }
};

TEST_F(ReplyTest, GivesTheFirstAnswer) {
    const Reply<int> reply;
    const Callback<int> yes = reply;
    const Callback<bool> no = reply.Tells<bool>(-1);
    StartProcessTask(Await(reply));
    Frames(3);
    EXPECT_EQ(Told, "");
    // Answers with the fixed -1, and the 5 that follows changes nothing.
    no(true);
    yes(5);
    Frames(2);
    EXPECT_EQ(Told, "-1");
}

TEST_F(ReplyTest, EndsWhenNobodyIsLeftToAnswer) {
    const Reply<int> reply;
    Callback<int> kept = reply;
    Callback<int> copy = kept;
    StartProcessTask(Await(reply));
    kept = nullptr;
    Frames(3);
    EXPECT_EQ(Told, "");
    // The last callback is lost here, which ends the wait with 0 although reply itself still
    // exists.
    copy = nullptr;
    Frames(2);
    EXPECT_EQ(Told, "0");
}

} // namespace
} // namespace engine
