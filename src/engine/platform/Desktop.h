#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

#include <string>
#include <vector>

namespace engine {

// Access to other programs of the desktop.
class Desktop : public Service<Desktop> {
public:
    Text ProgramName = "";

    // Opens a web page in the player's browser. Accepts only http and https addresses. Returns false and logs the
    // reason if it couldn't be opened.
    bool Browse(std::string_view address);

    // Opens a file that the game has written, in the player's default program for its type.
    void ShowFile(const Text& path);

    // Shows a message box of the desktop, for errors that the game can't show itself. Without a window it is only
    // logged.
    virtual void Tell(const Text& title, const Text& message);

    // Shows a notification, even while the program's window isn't visible. Without a title it has the program's name.
    virtual void Notify(const Text& title, const Text& message);

    // True if notifications can be scheduled, so that they appear even after the program has ended. The times are Unix
    // seconds. The name is a single word; a new notification replaces the one with the same name. The session's service
    // manager shows them, if there is one.
    virtual bool CanNotifyLater();
    virtual void NotifyLater(const Text& name, int64_t time, const Text& title, const Text& message);
    virtual void ForgetLaterNotifications();

    virtual void SetClipboard(std::string_view text) { m_Clipboard = text; }
    virtual Text Clipboard() { return m_Clipboard; }

protected:
    virtual void Launch(const Text& address);

private:
    std::vector<std::string> NotifyCommand(const Text& title, const Text& message) const;

    Text m_Clipboard = "";
};

// For tests: records the addresses and opens nothing.
class ScriptedDesktop : public Desktop {
public:
    List<Text> Browsed;
    Text Told, Notified;
    List<Text> Later;
    bool KeepsNotifications = true;
    void Notify(const Text& title, const Text& message) override { Notified = title + ": " + message; }
    bool CanNotifyLater() override { return KeepsNotifications; }
    void NotifyLater(const Text& name, int64_t time, const Text& title, const Text& message) override {
        Later.Add(name + " " + std::to_string(time) + " " + title + ": " + message);
    }
    void ForgetLaterNotifications() override { Later.Clear(); }
    void Tell(const Text& /*title*/, const Text& message) override { Told = message; }

protected:
    void Launch(const Text& address) override { Browsed.Add(address); }
};

} // namespace engine
