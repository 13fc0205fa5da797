#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"

#include <filesystem>
#include <fstream>
#include <map>

namespace {

namespace fs = std::filesystem;

// The folders in their order: each one may only use those before it.
constexpr std::string_view Order[] = {"engine",  "core",   "text",     "platform",    "assets", "design",
                                      "session", "save",   "server",   "analytics",   "ui",     "social",
                                      "shop",    "events", "island",   "characters",  "guide",  "puzzle",
                                      "popups",  "home",   "events/*", "development", "app"};

// Returns the folder in the order above. The kinds of events count as one, after all that they use.
std::string FolderOf(std::string_view path) {
    const std::string_view folder = path.substr(0, path.find('/'));
    const bool isKind = folder == "events" && path.find('/', folder.size() + 1) != path.npos;
    return isKind ? "events/*" : std::string(folder);
}

int PlaceOf(std::string_view folder) {
    const auto found = std::find(std::begin(Order), std::end(Order), folder);
    return found == std::end(Order) ? -1 : static_cast<int>(found - std::begin(Order));
}

} // namespace

struct IncludesTest : GameTest {};

// A folder reaches later ones through hooks, or is called by them. Old includes that break the rule are counted; never
// raise this number.
TEST_F(IncludesTest, LeadToEarlierFolders) {
    constexpr int Most = 261;
    constexpr std::string_view Start = "#include \"";

    const fs::path source = fs::path(Folders::Package().Str()) / "../../src";
    std::map<std::string, int> later;
    int all = 0;
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(source)) {
        const fs::path place = file.path().lexically_relative(source);
        if (!file.is_regular_file() || !place.has_parent_path()) continue;
        const std::string folder = FolderOf(place.string());
        ASSERT_GE(PlaceOf(folder), 0) << folder << " needs a place in the order";
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);) {
            if (!line.starts_with(Start)) continue;
            const std::string used = FolderOf(std::string_view(line).substr(Start.size()));
            EXPECT_FALSE(used == "events/*" && folder != used) << place << " names a kind of event";
            if (PlaceOf(used) <= PlaceOf(folder)) continue;
            ++later[folder + " -> " + used];
            ++all;
        }
    }
    std::string list;
    for (const auto& [pair, count] : later) list += "\n" + pair + ": " + std::to_string(count);
    EXPECT_LE(all, Most) << "one of these is new:" << list;
}
