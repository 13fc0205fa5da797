#pragma once

#include <cerrno>
#include <string>
#include <string_view>

namespace engine {

// "cannot write /a/b: No space left on device"
[[noreturn]] void ThrowFileError(std::string_view action, std::string_view path, int code = errno);

// The path for a system call. One that the system would cut at a zero byte throws.
std::string FilePath(std::string_view path);

} // namespace engine
