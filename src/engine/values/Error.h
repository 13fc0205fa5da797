#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// The kind of an error, for code that handles some kinds and rethrows the others.
enum class ErrorKind {
    Absent,        // an absent value or a destroyed object was used
    Index,
    Key,           // unknown key
    DuplicateKey,
    Argument,
    Format,        // text or stored data that does not have the expected form
    Overflow,
    Division,
    EndOfStream,
    NotSupported,
    State,         // the call does not fit what the object is doing
    Io,
};

// Base of every error that the engine and the game throw.
class Error : public std::exception {
public:
    Error(ErrorKind kind, std::string message, std::exception_ptr cause = nullptr);

    ErrorKind Kind() const { return m_Kind; }
    const char* what() const noexcept override { return m_Message->c_str(); }
    std::exception_ptr Cause() const { return m_Cause; }

private:
    ErrorKind m_Kind;
    std::shared_ptr<const std::string> m_Message;
    std::exception_ptr m_Cause;
};

// Not inline, so that a checked access costs its callers only one branch.
[[noreturn, gnu::cold]] void ThrowError(ErrorKind kind, std::string_view message);
[[noreturn, gnu::cold]] void ThrowAbsent(std::string_view what);
[[noreturn, gnu::cold]] void ThrowIndex(long long index, size_t count);
[[noreturn, gnu::cold]] void ThrowKey(std::string_view what);

// Returns the message of an exception and of its causes, for the log.
std::string DescribeError(std::exception_ptr error);

} // namespace engine
