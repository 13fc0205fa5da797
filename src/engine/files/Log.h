#pragma once

#include <string>
#include <string_view>
#include <vector>

// What the program tells its developers, on standard error. Name the file, field or object an error is about.
// Any thread.
//     Log::Error("Home/Header: no animator");
namespace engine::Log {

enum class Level { Error, Warning, Info, Debug, Verbose };

void Write(Level level, std::string_view text);
void Error(std::string_view text);
void Warning(std::string_view text);
void Info(std::string_view text);
void Debug(std::string_view text);
void Verbose(std::string_view text);

// For what can fail again in every frame: a text is written when it comes for the 1st, 10th, 100th … time.
void Counted(Level level, std::string_view text);

// The most detailed level that is printed; Info at first.
void SetLevel(Level level);
Level GetLevel();

struct Entry {
    Log::Level Level;
    std::string Text;
};

// Takes all entries of every level while it lives; they are not printed. The newest capture takes them alone,
// so a test that expects an error catches it before the capture that watches the whole test. Counts begin anew.
class Capture {
public:
    Capture();
    ~Capture();
    Capture(const Capture&) = delete;
    Capture& operator=(const Capture&) = delete;

    std::vector<Entry> Entries() const;
    // How many entries of the level have this part in their text.
    int Count(Level level, std::string_view part = {}) const;
    void Clear();

private:
    friend void Write(Level, std::string_view);
    std::vector<Entry> m_Entries;
};

} // namespace engine::Log
