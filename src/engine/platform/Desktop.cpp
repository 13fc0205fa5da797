#include "engine/platform/Desktop.h"

#include "engine/files/Log.h"
#include "engine/frame/Time.h"

#include <fcntl.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>
#include <vector>

namespace engine {

namespace {

struct Page {
    Text Address = "";
    double Seconds = 0;
};
Static<Page> s_Opened;

bool IsWebAddress(std::string_view address) {
    for (const std::string_view scheme : {"http://", "https://"})
        if (address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0)
            return std::ranges::all_of(address, [](char c) { return static_cast<uint8_t>(c) > ' ' && c != 0x7F; });
    return false;
}

// It becomes a process of its own, so the program neither waits for it nor ends it. A pipe that closes when the new
// process starts brings the reason if it does not.
void Start(std::vector<const char*> arguments) {
    arguments.push_back(nullptr);
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) ThrowError(ErrorKind::Io, std::generic_category().message(errno));
    const pid_t child = fork();
    if (child == 0) {
        setsid();
        if (fork() == 0) {
            execvp(arguments[0], const_cast<char* const*>(arguments.data()));
            const int reason = errno;
            [[maybe_unused]] const ssize_t ignored = write(ends[1], &reason, sizeof reason);
        }
        _exit(0);
    }
    close(ends[1]);
    int reason = child < 0 ? errno : 0;
    if (child > 0) {
        while (waitpid(child, nullptr, 0) < 0 && errno == EINTR) {
        }
        [[maybe_unused]] const ssize_t ignored = read(ends[0], &reason, sizeof reason);
    }
    close(ends[0]);
    if (reason != 0)
        ThrowError(ErrorKind::Io,
                   std::string("cannot start ") + arguments[0] + ": " + std::generic_category().message(reason));
}

} // namespace

void Desktop::Tell(const Text& title, const Text& message) { Log::Warning(title.Str() + ": " + message.Str()); }

bool Desktop::Browse(std::string_view address) {
    constexpr double DoubleClick = 1; // seconds; it asks for one page
    if (s_Opened.Address == address && Time::RealSeconds() - s_Opened.Seconds < DoubleClick) return true;
    try {
        if (!IsWebAddress(address)) ThrowError(ErrorKind::Argument, "it is no web address");
        Launch(address);
        s_Opened = Page{address, Time::RealSeconds()};
        return true;
    } catch (const Error& error) { // addresses can carry a player's data and stay out of the log
        Log::Error(std::string("a page was not opened in the browser: ") + error.what());
        return false;
    }
}

void Desktop::ShowFile(const Text& path) {
    try {
        Launch(path);
    } catch (const Error& error) {
        Log::Warning(path.Str() + " was not opened: " + error.what());
    }
}

void Desktop::Launch(const Text& address) { Start({"xdg-open", address.Str().c_str()}); }

void Desktop::Notify(const Text& title, const Text& message) {
    try {
        const std::string speaker = "--app-name=" + ProgramName.Str(),
                          entry = std::string("--hint=string:desktop-entry:") + program_invocation_short_name;
        const Text& headline = title.IsEmpty() ? ProgramName : title; // none is refused
        Start({"notify-send", speaker.c_str(), entry.c_str(), "--", headline.Str().c_str(), message.Str().c_str()});
    } catch (const Error& error) {
        Log::Warning(std::string("the desktop shows no notification: ") + error.what());
    }
}

} // namespace engine
