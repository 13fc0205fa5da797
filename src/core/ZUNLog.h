#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

#include <atomic>

// The log of the device layer. Writes only messages up to the level of its instance.
class ZUNLog {
public:
    ENUM(Level, int32_t, ERROR, WARNING, INFO, DEBUG, VERBOSE);
    ENUM(LogType, int32_t, Default, Puzzle, Island, Num);

    static ZUNLog& Instance();

    Level LogLevel() const { return m_LogLevel; }
    void SetLogLevel(Level level) { m_LogLevel = level; }
    static bool IsEanbled(Level level) { return Instance().LogLevel() >= level; }

    // Writes the message, followed by the description of the error.
    void Output(Level level, const Text& msg, std::exception_ptr e = nullptr);

    static void E(const Text& msg, std::exception_ptr e) { Instance().Output(Level::ERROR, msg, e); }
    static void W(const Text& msg, std::exception_ptr e) { Instance().Output(Level::WARNING, msg, e); }
    static void I(const Text& msg, std::exception_ptr e) { Instance().Output(Level::INFO, msg, e); }
    static void D(const Text& msg, std::exception_ptr e) { Instance().Output(Level::DEBUG, msg, e); }
    static void V(const Text& msg, std::exception_ptr e) { Instance().Output(Level::VERBOSE, msg, e); }

    // Adds a prefix to messages of the puzzle.
    static void SetMsgLogType(Text& msg, LogType logType);

private:
#ifdef NDEBUG
    std::atomic<Level> m_LogLevel = Level::INFO;
#else
    std::atomic<Level> m_LogLevel = Level::VERBOSE;
#endif
};
