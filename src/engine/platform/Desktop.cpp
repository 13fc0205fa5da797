/*
 * Reaches the desktop by running its command line tools. Each request becomes a list of words for
 * Start, which throws if the program can't be started but doesn't wait for its end, so a failure
 * inside the tool goes unnoticed here. The public methods catch that error and log it. TimerOf
 * gives scheduled notifications the names by which they are later found and stopped.
 */
#include "engine/platform/Desktop.h"

#include "engine/files/Log.h"
#include "engine/frame/Time.h"

#include <fcntl.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <system_error>
#include <vector>

namespace engine {

namespace {

struct Page {
    Text Address = "";
    double Seconds = 0;
};
// Only the last page that was opened successfully, so a failed attempt can be repeated at once.
Static<Page> s_Opened;

bool IsWebAddress(std::string_view address) {
    for (const std::string_view scheme : {"http://", "https://"})
        if (address.size() > scheme.size() && strncasecmp(address.data(), scheme.data(), scheme.size()) == 0)
            return std::ranges::all_of(address, [](char c) { return static_cast<uint8_t>(c) > ' ' && c != 0x7F; });
    return false;
}

// Starts a program as an independent process. A pipe reports if that fails; it closes when the new process has started.
void Start(const std::vector<std::string>& words) {
    // Built before the fork, because a child of a process with several threads can't rely on
    // allocating memory. The pointers lead into words, and execvp needs the null at the end.
    std::vector<const char*> arguments;
    for (const std::string& word : words) arguments.push_back(word.c_str());
    arguments.push_back(nullptr);
    int ends[2];
    // With O_CLOEXEC a successful exec closes the writing end, so the read below gets nothing and
    // reason stays 0. A failed exec sends its errno instead.
    if (pipe2(ends, O_CLOEXEC) != 0) ThrowError(ErrorKind::Io, std::generic_category().message(errno));
    const pid_t child = fork();
    if (child == 0) {
        setsid();
        // The second fork lets the program outlive its short-lived parent, so it is never a child
        // that the game would have to wait for.
        if (fork() == 0) {
            execvp(arguments[0], const_cast<char* const*>(arguments.data()));
            const int reason = errno;
            [[maybe_unused]] const ssize_t ignored = write(ends[1], &reason, sizeof reason);
        }
        // Unlike exit, this runs no exit handlers and flushes no buffers copied from the game.
        _exit(0);
    }
    // Closed before reading, or the read would wait forever for the end of a pipe that this
    // process itself keeps open.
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
    constexpr double DoubleClick = 1; // seconds; a double click opens the page only once
    // The time of the first click counts: after one at 10.0, a click at 10.4 is ignored but
    // reported as success, and one at 11.2 opens the page again.
    if (s_Opened.Address == address && Time::RealSeconds() - s_Opened.Seconds < DoubleClick) return true;
    try {
        if (!IsWebAddress(address)) ThrowError(ErrorKind::Argument, "it is no web address");
        Launch(address);
        s_Opened = Page{address, Time::RealSeconds()};
        return true;
    } catch (const Error& error) { // the address may contain personal data, so it isn't logged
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

// Browse and ShowFile both end here, so overriding this method is enough to catch them.
void Desktop::Launch(const Text& address) { Start({"xdg-open", address.Str()}); }

std::vector<std::string> Desktop::NotifyCommand(const Text& title, const Text& message) const {
    const Text& headline = title.IsEmpty() ? ProgramName : title; // an empty title would be refused
    // The words reach the program without a shell, so they need no quoting. After "--" a title
    // that begins with a dash is not taken for an option.
    return {"notify-send",
            "--app-name=" + ProgramName.Str(),
            std::string("--hint=string:desktop-entry:") + program_invocation_short_name,
            "--",
            headline.Str(),
            message.Str()};
}

void Desktop::Notify(const Text& title, const Text& message) {
    try {
        Start(NotifyCommand(title, message));
    } catch (const Error& error) {
        Log::Warning(std::string("the desktop shows no notification: ") + error.what());
    }
}

// For a program "game", the name "daily" gives "game-reminder-daily", and "*" gives a pattern for
// all its reminders.
static std::string TimerOf(const std::string& name) {
    return std::string(program_invocation_short_name) + "-reminder-" + name;
}

bool Desktop::CanNotifyLater() {
    const char* session = std::getenv("XDG_RUNTIME_DIR");
    return session && access((std::string(session) + "/systemd/private").c_str(), F_OK) == 0;
}

void Desktop::NotifyLater(const Text& name, int64_t time, const Text& title, const Text& message) {
    try {
        // The "@" marks the time as Unix seconds, and the last "--" separates these options from
        // the notification command.
        std::vector<std::string> command = {"systemd-run",
                                            "--user",
                                            "--quiet",
                                            "--collect",
                                            "--unit=" + TimerOf(name.Str()),
                                            "--on-calendar=@" + std::to_string(time),
                                            "--"};
        for (const std::string& word : NotifyCommand(title, message))
            command.push_back(Text(word).Replace("$", "$$").Str()); // escaped, or systemd would expand it as a variable
        Start(command);
    } catch (const Error& error) {
        Log::Warning(std::string("the desktop keeps no notification: ") + error.what());
    }
}

void Desktop::ForgetLaterNotifications() {
    try {
        // The pattern is expanded by systemctl itself, as no shell is involved.
        Start({"systemctl", "--user", "--quiet", "stop", TimerOf("*") + ".timer"});
    } catch (const Error& error) {
        Log::Warning(std::string("the desktop still keeps notifications: ") + error.what());
    }
}

} // namespace engine
