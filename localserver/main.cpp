#include "GameServer.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>

// localserver [--port=<number>] [--data=<file>] [--content=<folder>] [--orders] [--until-input-ends]
// The first line that it prints is its address. A word in LOCALSERVER_WORD must follow it in all calls; arguments could
// be read by those whom it keeps out.
int main(int argc, char** argv) {
    GameServer::Options options;
    if (const char* word = std::getenv("LOCALSERVER_WORD")) options.Word = word;
    bool endsWithInput = false; // that is, with the last program that holds the other end
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        const auto value = [&](std::string_view name) {
            return argument.starts_with(name) ? Text(argument.substr(name.size())) : Text();
        };
        if (const Text port = value("--port="); !port.IsAbsent()) options.Port = std::atoi(port.Str().c_str());
        else if (const Text data = value("--data="); !data.IsAbsent()) options.Data = data;
        else if (const Text content = value("--content="); !content.IsAbsent()) options.Content = content;
        else if (argument == "--orders") options.TakesOrders = true;
        else if (argument == "--until-input-ends") endsWithInput = true;
        else {
            std::fprintf(stderr, "Unknown argument: %s\n", argv[i]);
            return 2;
        }
    }
    try {
        GameServer server(options);
        server.Start();
        std::printf("%s\n", server.Address().Str().c_str());
        std::fflush(stdout);
        if (!endsWithInput) server.Wait();
        for (char any; read(STDIN_FILENO, &any, 1) > 0;) {
        }
    } catch (const Error& error) {
        std::fprintf(stderr, "The game server can't start: %s\n", error.what());
        return 1;
    }
}
