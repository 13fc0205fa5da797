#pragma once

#include "core/Prelude.h"
#include "core/define/ActionLog.h"

// The analytics. The game sends records of many kinds. Each kind is declared in one line in the header for its subject,
// and is sent with the fields that apply:
//     #include "analytics/MenuLogs.h"
//     ActionLog::Send_menu_enter({.enter = 3});
// Every record also contains the player's state (ActionLogBase_full.h). Records are kept in the save until the server
// has received them, so the caller needs no callback.
namespace ActionLog {

// An integer, a bool or an enumerator.
struct Number {
    int64_t Value = 0;

    constexpr Number() = default;
    template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>) constexpr Number(T value)
        : Value(static_cast<int64_t>(value)) {}
};
struct Fraction {
    double Value = 0;

    constexpr Fraction() = default;
    constexpr Fraction(double value) : Value(value) {}
};

// A record of any kind, with its list of fields as text.
struct RecordView {
    std::string_view Kind; // a name in Define::ActionLog::KIND
    std::string_view Fields;
    const void* Record;
};

// Declares a kind of record. Each field is a Number, a Fraction or a Text. The record contains them in this order:
//     ACTION_LOG(deep_link, Text link_id);
#define ACTION_LOG(Kind, ...)                                                            \
    ACTION_LOG_RECORD(Kind, __VA_ARGS__)                                                 \
    inline void Send_##Kind(const ActionLog_##Kind& record = {}, bool sendsNow = true) { \
        SendLog(View(record), sendsNow);                                                 \
    }                                                                                    \
    static_assert(true) // takes the semicolon
// Declares a kind without its Send function, which must be written separately.
#define ACTION_LOG_RECORD(Kind, ...) \
    struct ActionLog_##Kind {        \
        __VA_OPT__(__VA_ARGS__;)     \
    };                               \
    inline RecordView View(const ActionLog_##Kind& record) { return {#Kind, ACTION_LOG_FIELDS(__VA_ARGS__), &record}; }
#define ACTION_LOG_FIELDS(...) #__VA_ARGS__

// Queues a record. If sendsNow is set, also sends the queue. Ignores records while a developer tests a stage.
void SendLog(const RecordView& record, bool sendsNow);
// Sends the queue, if the server can be reached.
void SendStack();
// Returns the record together with the player's current state.
Text ToJson(const RecordView& record);

} // namespace ActionLog
