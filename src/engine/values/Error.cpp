/*
 * Builds the engine's errors with uniform messages and turns a chain of causes into one line of
 * text. The Throw functions don't return.
 */
#include "engine/values/Error.h"

namespace engine {

Error::Error(ErrorKind kind, std::string message, std::exception_ptr cause)
    : m_Kind(kind), m_Message(std::make_shared<const std::string>(std::move(message))), m_Cause(std::move(cause)) {}

void ThrowError(ErrorKind kind, std::string_view message) { throw Error(kind, std::string(message)); }

void ThrowAbsent(std::string_view what) {
    throw Error(ErrorKind::Absent, "used while absent: " + std::string(what));
}

void ThrowIndex(long long index, size_t count) {
    throw Error(ErrorKind::Index, "index " + std::to_string(index) + " of " + std::to_string(count) + " entries");
}

void ThrowKey(std::string_view what) { throw Error(ErrorKind::Key, "unknown key: " + std::string(what)); }

std::string DescribeError(std::exception_ptr error) {
    std::string text;
    // Follows the causes from the outermost error inwards, giving texts like "a, because of: b"; a
    // null pointer gives an empty text.
    while (error) {
        if (!text.empty()) text += ", because of: ";
        try {
            // An exception_ptr can only be inspected by rethrowing it.
            std::rethrow_exception(error);
        } catch (const Error& e) {
            text += e.what();
            // Only Error carries a cause, so the other handlers end the loop.
            error = e.Cause();
        } catch (const std::exception& e) {
            text += e.what();
            error = nullptr;
        } catch (...) {
            text += "an error without a text";
            error = nullptr;
        }
    }
    return text;
}

} // namespace engine
