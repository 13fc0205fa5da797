/*
 * Reads the arguments into the server's options and then does one of two jobs. With --calendar it
 * prints the coming events from the content folder and ends without starting a server. Otherwise
 * it starts the server, writes its address as a line to the standard output, and keeps the process
 * alive while the server answers. It returns 0 after a normal end, 1 if an Error is thrown on the
 * way, and 2 for an argument it doesn't know.
 */
#include "GameServer.h"
#include "design/events/EventManifest.h"
#include "engine/files/Folders.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/values/DateTime.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

namespace {

// Returns when this program was built; 0 if that can't be found out.
int64_t BuiltAt() {
    // The link leads to the running executable, and stat follows it, so this is the time at which
    // that file was last modified. A copy that doesn't keep file times therefore counts as built
    // when it was copied.
    struct stat program = {};
    return stat("/proc/self/exe", &program) == 0 ? program.st_mtime : 0;
}

// Prints the events of the next ninety days.
void TellCalendar(const Text& content) {
    constexpr int64_t Day = 86400, Days = 90, Year = 365;
    const EventCalendar calendar(content.IsEmpty() ? Folders::Package() + "/../server" : content);
    const int64_t now = DateTime::UtcNow().UnixSeconds();
    const auto tell = [](int64_t time) { return ToText(DateTime::FromUnixSeconds(time), "ddd yyyy-MM-dd HH:mm"); };
    for (const auto& event : calendar.Between(now, now + Days * Day)) {
        // An event that ends more than 365 days from now counts as permanent, and its start isn't
        // printed either. One that ends in 400 days is shown as "always", one that ends in 300
        // days with both dates.
        const bool isAlways = event.InvalidAt > now + Year * Day;
        const Text time = isAlways ? "always" : tell(event.ValidAt) + " to " + tell(event.InvalidAt);
        const auto manifest = Json::Read<EventManifest>(event.Manifest.View());
        // A date takes 20 characters, as in "Mon 2031-03-10 09:00", so two of them with " to "
        // between take 44. That is the width of the first column, and "always" is padded to it.
        std::printf("%-44s  %s %s\n", time.Str().c_str(), event.ScheduleType.Str().c_str(),
                    Join(manifest.args, " ").Str().c_str());
    }
    for (const Text& table : calendar.MissingTables()) std::printf("Left out for want of %s\n", table.Str().c_str());
}

constexpr const char* Usage =
    R"(localserver [--port=<number>] [--data=<file>] [--content=<folder>] [--records] [--orders] [--until-input-ends]
    Prints its address, and then answers the game.
    --port              where it listens; a free port without
    --data              the file that keeps what players send; forgotten at the end without
    --content           the folder with the downloads, such as build/server
    --records           prints each record of the analytics that arrives
    --orders            takes faults and the time from outside, at /control
    --until-input-ends  ends with the last program that holds the other end of its input
localserver --calendar [--content=<folder>]
    Prints the events of the next ninety days.
)";

} // namespace

// If the environment variable LOCALSERVER_WORD is set, its value must follow the address in all calls. It isn't an
// argument, because other users of the machine could read that.
int main(int argc, char** argv) {
    GameServer::Options options{.Built = BuiltAt()};
    if (const char* word = std::getenv("LOCALSERVER_WORD")) options.Word = word;
    bool tellsCalendar = false;
    bool endsWithInput = false;
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        // Returns an absent text if the argument doesn't begin with the name, so that the chain
        // below goes on to its next test.
        const auto value = [&](std::string_view name) {
            return argument.starts_with(name) ? Text(argument.substr(name.size())) : Text();
        };
        if (const Text port = value("--port="); !port.IsAbsent()) options.Port = std::atoi(port.Str().c_str());
        else if (const Text data = value("--data="); !data.IsAbsent()) options.Data = data;
        else if (const Text content = value("--content="); !content.IsAbsent()) options.Content = content;
        else if (argument == "--records") options.TellsRecords = true;
        else if (argument == "--orders") options.TakesOrders = true;
        else if (argument == "--until-input-ends") endsWithInput = true;
        else if (argument == "--calendar") tellsCalendar = true;
        else if (argument == "--help") {
            std::printf("%s", Usage);
            return 0;
        } else {
            // Goes to the error output, since a program that starts this one reads the address
            // from the standard output.
            std::fprintf(stderr, "Unknown argument: %s\n%s", argv[i], Usage);
            return 2;
        }
    }
    try {
        // Comes after the loop, so that --content also counts if it follows --calendar.
        if (tellsCalendar) {
            TellCalendar(options.Content);
            return 0;
        }
        GameServer server(options);
        server.Start();
        std::printf("%s\n", server.Address().Str().c_str());
        // Output to a pipe is held back until its buffer is full. Without the flush, a program
        // that waits for the address wouldn't get it while the server runs.
        std::fflush(stdout);
        if (!endsWithInput) server.Wait();
        // Throws away what arrives until read returns 0, once all writing ends of the input are
        // closed, or -1 on an error. Then the server is destroyed at the end of the block, and
        // main returns 0.
        for (char any; read(STDIN_FILENO, &any, 1) > 0;) {
        }
    } catch (const Error& error) {
        std::fprintf(stderr, "The game server can't start: %s\n", error.what());
        return 1;
    }
}
