#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

#include <string>
#include <vector>

namespace engine {

// What the program shares with the other programs of this machine.
class Desktop : public Service<Desktop> {
public:
    Text ProgramName = "";

    // Shows a web page in the player's browser. Only addresses with http or https are opened; false and an entry in the
    // log tell that it was not.
    bool Browse(std::string_view address);

    // One that the game has written, in whatever program the player has for its kind.
    void ShowFile(const Text& path);

    // In a box of the desktop's own, for what the program can't show itself.
    virtual void Tell(const Text& title, const Text& message);

    // In a corner of the screen, for a moment, also when the program's window isn't to be seen. Without a title the
    // program's name stands there.
    virtual void Notify(const Text& title, const Text& message);

    // The same at a later time, in Unix seconds, when the program may have ended: the services of the player's session
    // keep it, where there are any. Of those with the same name, a small word, there can be only one.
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

// Keeps the addresses and opens nothing.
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
