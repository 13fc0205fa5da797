/*
 * Checks that preferences survive a restart once they are flushed, and that a damaged file loses
 * only its unreadable lines. Both tests work in temporary folders. The restart is imitated by
 * reading from another folder in between, which makes the preferences drop what they hold in
 * memory.
 */
#include "engine/files/Preferences.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/files/TestFolders.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Simulates a restart of the program, which reads the stored preferences again.
void Restart() {
    // The folder must be noted before the temporary ones take its place.
    const Text home = Files::FolderOf(Folders::Device());
    const TestFolders elsewhere;
    Preferences::Contains("");
    Folders::Use(home);
}

TEST(Preferences, LastFromRunToRun) {
    const TestFolders folders;
    // The length is given because the text contains a null character, at which a plain literal
    // would end.
    const Text odd = std::string("a=b\\n\n\\=\xE3\x81\x82\0 ", 13);
    Preferences::SetInt("SAVE_EXIST", -7);
    Preferences::SetText(odd, odd);
    Preferences::SetText("empty", "");
    Preferences::SetInt("gone", 1);
    Preferences::Delete("gone");
    Preferences::Flush();
    // Nothing flushes this value, so the restart loses it and the later read returns its default,
    // 3.
    Preferences::SetInt("unflushed", 1);
    Restart();
    EXPECT_EQ(Preferences::GetInt("SAVE_EXIST"), -7);
    EXPECT_EQ(Preferences::GetText(odd), odd);
    EXPECT_TRUE(Preferences::Contains("empty"));
    EXPECT_FALSE(Preferences::Contains("gone"));
    EXPECT_EQ(Preferences::GetInt("unflushed", 3), 3);
    EXPECT_EQ(Preferences::GetText("SAVE_EXIST", "none"), "none");
    Preferences::DeleteAll();
    Preferences::Flush();
    Restart();
    EXPECT_FALSE(Preferences::Contains("SAVE_EXIST"));
}

TEST(Preferences, DamageCostsOnlyTheDamagedEntries) {
    const TestFolders folders;
    const Text path = Files::Join(Folders::Device(), "preferences");
    // The first letter of a line is the type, i for a number and t for text, followed by the key.
    // The value of b is no number, that of d exceeds 32 bits, and the last line lacks its line
    // break.
    const std::string_view stored = "ia=1\nib=x\n\ntc=text\nid=99999999999\nte=cut";
    Files::Write(path, stored);
    const Log::Capture log;
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    EXPECT_EQ(Preferences::GetText("c"), "text");
    EXPECT_FALSE(Preferences::Contains("b"));
    // The file is reported once, however many of its lines are damaged, and its old content is
    // kept beside it.
    EXPECT_EQ(log.Count(Log::Level::Error, path), 1);
    EXPECT_EQ(Files::ReadText(path + ".damaged").View(), stored);
}

} // namespace
} // namespace engine
