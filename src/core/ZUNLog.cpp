/*
 * Filters messages by level and passes them to the engine's log.
 */
#include "core/ZUNLog.h"

#include "engine/files/Log.h"

ZUNLog& ZUNLog::Instance() {
    // Created on the first call; C++ makes this initialization thread-safe.
    static ZUNLog s_Instance;
    return s_Instance;
}

void ZUNLog::Output(Level level, const Text& msg, std::exception_ptr e) {
    if (!IsEanbled(level)) return;
    std::string entry = msg.Str();
    if (e) entry += "\n" + DescribeError(e);
    // DEBUG and VERBOSE have no channel of their own and go to Info.
    if (level == Level::ERROR) Log::Error(entry);
    else if (level == Level::WARNING) Log::Warning(entry);
    else Log::Info(entry);
}

void ZUNLog::SetMsgLogType(Text& msg, LogType logType) {
    if (logType == LogType::Puzzle) msg = "パズルログ：" + msg;
}
