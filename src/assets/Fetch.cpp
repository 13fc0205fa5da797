/*
 * Runs a web request to its end on behalf of a coroutine, and changes files on a worker thread,
 * returning to the main thread before it reports success or failure.
 */
#include "assets/Fetch.h"

#include "engine/files/Files.h"

Task<> Fetch(Shared<WebRequest> request, std::function<void()> eachFrame) {
    const struct Sending {
        Shared<WebRequest> Request;
        ~Sending() { Request->Abort(); }
    } sending{request};
    request->Send();
    co_await Until([&] {
        if (eachFrame && request->IsWorking()) eachFrame();
        return !request->IsWorking();
    });
}

bool IsOnWeb(const Text& address) { return address.StartsWith("http://") || address.StartsWith("https://"); }

bool HasSucceeded(const WebRequest& request) {
    // Integer division accepts 200 to 299: 204 / 100 is 2, but 304 / 100 is 3.
    return request.End() == WebEnd::Answered && request.Answer()->Status / 100 == 2;
}

static Task<> ChangeFile(Text path, std::function<void()> change) {
    std::exception_ptr error;
    co_await OnWorker();
    try {
        Files::MakeFolder(Files::FolderOf(path));
        change();
    } catch (...) {
        // Kept until after OnMain, since co_await isn't allowed in a catch block.
        error = std::current_exception();
    }
    co_await OnMain();
    if (error) std::rethrow_exception(error);
}

Task<> StoreAnswer(Text path, Shared<WebAnswer> answer) {
    return ChangeFile(path, [=] { Files::Write(path, answer->Body); });
}

Task<> CopyFromPackage(Text from, Text to) {
    return ChangeFile(to, [=] { Files::Copy(from, to, false); });
}
