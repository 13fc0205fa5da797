#pragma once

#include <string>
#include <string_view>
#include <vector>

// The log for developers, on standard error. Messages should name the file, field or object concerned. Thread-safe.
//     Log::Error("Home/Header: no animator");
namespace engine::Log {

enum class Level { Error, Warning, Info, Debug, Verbose };

void Write(Level level, std::string_view text);
void Error(std::string_view text);
void Warning(std::string_view text);
void Info(std::string_view text);
void Debug(std::string_view text);
void Verbose(std::string_view text);

// For errors that may recur in every frame: logs only the 1st, 10th, 100th … occurrence of a text.
void Counted(Level level, std::string_view text);

// Sets the most detailed level that is printed. The default is Info.
void SetLevel(Level level);
Level GetLevel();

struct Entry {
    Log::Level Level;
    std::string Text;
};

// Captures all log entries while it exists, instead of printing them. If there are several, only the newest one gets
// them, so that a test can expect an error although its fixture fails on errors. Counts start at 0.
class Capture {
public:
    Capture();
    ~Capture();
    Capture(const Capture&) = delete;
    Capture& operator=(const Capture&) = delete;

    std::vector<Entry> Entries() const;
    // Counts the entries of this level that contain this text.
    int Count(Level level, std::string_view part = {}) const;
    void Clear();

private:
    friend void Write(Level, std::string_view);
    std::vector<Entry> m_Entries;
};

} // namespace engine::Log
