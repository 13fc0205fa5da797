/*
 * Sends requests to a fake web and checks how the exception built from a finished request tells a
 * server error from a network error. An answer with status 404 counts as the first, and an
 * unreachable address as the second with code 0.
 */
#include "core/types/WebRequestException.h"
#include "engine/testing/GameTest.h"
#include "engine/web/WebRequest.h"

namespace {

struct WebRequestExceptionTest : GameTest {};

TEST_F(WebRequestExceptionTest, TellsErrorsOfTheServerFromThoseOfTheNetwork) {
    Web.On("/missing", {.Status = 404});
    Web.On("/far", {.Unreachable = true});
    const auto errorOf = [&](const char* address) {
        const auto request = New<WebRequest>(WebMethod::Get, address);
        request->Send();
        // The request must have ended before the exception reads its result.
        RunUntil([&] { return !request->IsWorking(); }, 10000);
        return Types::WebRequestException(*request.Get());
    };
    const auto missing = errorOf("https://game.example/missing"), far = errorOf("https://game.example/far");
    EXPECT_EQ(missing.ResponseCode(), 404);
    EXPECT_TRUE(missing.HttpError() && !missing.NetworkError());
    EXPECT_EQ(far.ResponseCode(), 0);
    EXPECT_TRUE(!far.HttpError() && far.NetworkError());
    EXPECT_STRNE(far.what(), "");
}

} // namespace
