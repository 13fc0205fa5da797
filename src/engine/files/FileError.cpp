/*
 * Turns a failed file action into a thrown error, and rejects paths with a zero byte before a
 * system call gets them.
 */
#include "engine/files/FileError.h"

#include "engine/values/Error.h"

#include <system_error>

namespace engine {

void ThrowFileError(std::string_view action, std::string_view path, int code) {
    std::string text = "cannot ";
    // The generic category reads the code as an errno value.
    text.append(action).append(" ").append(path).append(": ").append(std::generic_category().message(code));
    ThrowError(ErrorKind::Io, text);
}

std::string FilePath(std::string_view path) {
    if (path.find('\0') != std::string_view::npos)
        ThrowError(ErrorKind::Argument, "a zero byte in the path " + std::string(path.substr(0, path.find('\0'))));
    return std::string(path);
}

} // namespace engine
