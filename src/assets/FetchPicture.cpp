/*
 * Turns a web address into a texture: the answer is decoded on a worker thread, then the texture
 * is made on the main thread. A problem in either the request or the decoding becomes a logged
 * message and a null result.
 */
#include "assets/FetchPicture.h"

#include "assets/Fetch.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

namespace {

// 32 * 1048576 = 33554432.
constexpr size_t LongestPicture = 32 << 20;

Text WhyNone(const WebRequest& request) {
    return request.Answer() ? "the server answers " + ToText(request.Answer()->Status) : request.ErrorText();
}

} // namespace

Task<Shared<Texture2D>> FetchPicture(Text address) {
    if (!IsOnWeb(address)) {
        Log::Warning("No picture from " + address + ": it isn't on the web");
        co_return nullptr;
    }
    const auto request = New<WebRequest>(WebMethod::Get, address);
    request->LongestAnswer = LongestPicture;
    co_await Fetch(request);
    // Stays empty unless the request or the decoding fails, which decides below between a texture
    // and null.
    Text problem;
    Pixels pixels;
    if (HasSucceeded(*request)) {
        co_await OnWorker();
        try {
            pixels = ReadPicture(request->Answer()->Body);
        } catch (...) {
            problem = DescribeError(std::current_exception());
        }
        co_await OnMain();
    } else {
        problem = WhyNone(*request);
    }
    if (!problem.IsEmpty()) {
        Log::Warning("No picture from " + address + ": " + problem);
        co_return nullptr;
    }
    const auto picture = New<Texture2D>(pixels.Width, pixels.Height);
    picture->SetPixels(std::move(pixels.Rows));
    co_return picture;
}
