#include "engine/files/Files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

namespace engine {
namespace {

// The text up to the bracket that closes the one before it.
std::string_view Inside(std::string_view text) {
    size_t end = 0;
    for (int depth = 1; end < text.size(); ++end) {
        depth += text[end] == '(' ? 1 : text[end] == ')' ? -1 : 0;
        if (depth == 0) break;
    }
    return text.substr(0, end);
}

// The compiler makes broken code of a co_await that stands in the condition itself, unless a block around it declares
// a variable: `if (const bool cancelled = co_await …)` and a variable before the condition are fine.
TEST(AwaitPlacesTest, NoneStandsInACondition) {
    std::filesystem::path root = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    while (!exists(root / "src") && root.has_relative_path()) root = root.parent_path();
    const std::regex condition(R"(\b(if|while|switch) \()");
    const std::string word = "co_" "await"; // in two parts, or it would find itself
    int files = 0;
    for (const char* folder : {"src", "tests"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            const std::string path = entry.path().string();
            if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
            ++files;
            const Text source = Files::ReadText(path);
            if (!source.Contains(word)) continue;
            const std::string& text = source.Str();
            for (std::sregex_iterator at(text.begin(), text.end(), condition), end; at != end; ++at) {
                const std::string_view inside = Inside(std::string_view(text).substr(at->position() + at->length()));
                const size_t await = inside.find(word);
                if (await == std::string::npos || inside.substr(0, await).find(" = ") != std::string::npos) continue;
                const auto line = std::count(text.begin(), text.begin() + at->position(), '\n') + 1;
                ADD_FAILURE() << path << ":" << line << ": " << (*at)[1] << " (" << inside << ")";
            }
        }
    }
    EXPECT_GT(files, 100);
}

} // namespace
} // namespace engine
