#pragma once

#include "core/Prelude.h"
#include "core/define/ActionLog.h"

// The analytics: what the game tells about a moment, as a record of one of many kinds. Each kind is one line in the
// header of its subject, and is sent by its name with the fields that apply:
//     #include "analytics/MenuLogs.h"
//     ActionLog::Send_menu_enter({.enter = 3});
// Every record carries the player's state besides (ActionLogBase_full.h). Records wait in the save until the server has
// taken them, so the caller has nothing to wait for.
namespace ActionLog {

// A whole number, a flag or an enumeration.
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

// Any record, with the list of its fields as it is written.
struct RecordView {
    std::string_view Kind; // a name in Define::ActionLog::KIND
    std::string_view Fields;
    const void* Record;
};

// A kind with its fields, which are a Number, a Fraction or a Text each and stand in the record in this order:
//     ACTION_LOG(deep_link, Text link_id);
#define ACTION_LOG(Kind, ...)                                                            \
    ACTION_LOG_RECORD(Kind, __VA_ARGS__)                                                 \
    inline void Send_##Kind(const ActionLog_##Kind& record = {}, bool sendsNow = true) { \
        SendLog(View(record), sendsNow);                                                 \
    }                                                                                    \
    static_assert(true) // takes the semicolon
// One that is sent in a way of its own.
#define ACTION_LOG_RECORD(Kind, ...) \
    struct ActionLog_##Kind {        \
        __VA_OPT__(__VA_ARGS__;)     \
    };                               \
    inline RecordView View(const ActionLog_##Kind& record) { return {#Kind, ACTION_LOG_FIELDS(__VA_ARGS__), &record}; }
#define ACTION_LOG_FIELDS(...) #__VA_ARGS__

// Puts the record into the queue, and asks for the queue to be sent. Nothing is told of stages that are tried out in
// their editor.
void SendLog(const RecordView& record, bool sendsNow);
// Sends what waits, if the server can be reached.
void SendStack();
// The record with the player's present state.
Text ToJson(const RecordView& record);

} // namespace ActionLog
