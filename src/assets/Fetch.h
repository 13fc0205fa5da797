#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/web/WebRequest.h"

// Sends the request and waits for its end, whatever that is. Cancelling the wait aborts the request.
Task<> Fetch(Shared<WebRequest> request, std::function<void()> eachFrame = {});
// Whatever a server or a link names must be there, as neither has a say about the files of this machine.
bool IsOnWeb(const Text& address);
// The server gave what was asked for; an error page is none.
bool HasSucceeded(const WebRequest& request);

// Writes the whole file on a worker thread, with the folder above it, and throws when that fails.
Task<> StoreAnswer(Text path, Shared<WebAnswer> answer);
// Whoever finds such a file damaged copies it again, so nobody waits for the disk.
Task<> CopyFromPackage(Text from, Text to);
