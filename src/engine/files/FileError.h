#pragma once

#include <cerrno>
#include <string>
#include <string_view>

namespace engine {

// "cannot write /a/b: No space left on device"
[[noreturn]] void ThrowFileError(std::string_view action, std::string_view path, int code = errno);

// Returns the path for a system call. Throws if it contains a zero byte, at which the system would cut it off.
std::string FilePath(std::string_view path);

} // namespace engine
