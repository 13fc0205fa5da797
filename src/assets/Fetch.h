#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/web/WebRequest.h"

// Sends the request and waits for its end, whatever the result. Cancelling the wait aborts the request.
Task<> Fetch(Shared<WebRequest> request, std::function<void()> eachFrame = {});
// True for a web address. Addresses from a server or a link must not refer to local files.
bool IsOnWeb(const Text& address);
// True if the response is the requested content, not an error page.
bool HasSucceeded(const WebRequest& request);

// Writes the complete file on a worker thread, and creates its folder. Throws if that fails.
Task<> StoreAnswer(Text path, Shared<WebAnswer> answer);
// Copies a file from the package. Doesn't wait for the disk, since a damaged copy is replaced later.
Task<> CopyFromPackage(Text from, Text to);
