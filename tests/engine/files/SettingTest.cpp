/*
 * Checks how a settings file is read, what makes it unacceptable and how its path is chosen.
 * Settings are declared first and loaded afterwards, because loading compares the file with the
 * declared ones. The fixture writes each file into a temporary folder and turns a thrown error
 * into text, so that a test can search the message.
 */
#include "engine/files/Setting.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/TestFolders.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace engine {
namespace {

class SettingTest : public testing::Test {
protected:
    // The loaded values are shared by the whole program, so the package's own file is loaded again
    // for the tests that follow. This runs before the temporary folders are destroyed, since
    // members outlive the body of a destructor.
    ~SettingTest() override { Settings::Load(Files::Join(Folders::Package(), "settings.ini")); }

    // Returns the error from loading these lines.
    std::string Load(const char* lines) {
        const Text path = Files::Join(m_Folders.Home(), "settings.ini");
        Files::WriteMarked(path, lines);
        try {
            Settings::Load(path);
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    }
    TestFolders m_Folders;
};

TEST_F(SettingTest, ReadsValuesBySection) {
    // The second argument is the exact length that the value must have: "abcd=f#h" has 8
    // characters.
    const Setting root("Pages.Root"), key("Keys.Save", 8), check("Keys.Check"), limit("Limit");
    const std::string error = Load(
        "Limit=-5\n# note\n[Pages]\n Root = http://a/?x=1#y \n[Keys]\nSave=abcd=f#h\n"
        "Check = 0xa5e8b997a99600d2\n[Device]\nSystemName=x\n");
    EXPECT_EQ(error, "");
    // Only the first "=" of a line separates, and a "#" within a value begins no comment. Spaces
    // around the value are dropped.
    EXPECT_EQ(root.Get(), "http://a/?x=1#y");
    EXPECT_EQ(key.Get(), "abcd=f#h");
    // The highest bit is set, so the number doesn't fit a positive int64_t and arrives as the
    // negative one with the same bits.
    EXPECT_EQ(check.GetInteger(), static_cast<int64_t>(0xa5e8b997a99600d2));
    EXPECT_EQ(limit.GetInteger(), -5);
    EXPECT_THROW(root.GetInteger(), Error);
    EXPECT_THROW(Setting("Pages.None").Get(), Error);
}

TEST_F(SettingTest, NamesAllThatKeepsTheProgramFromStartingButNoValue) {
    const Setting root("Pages.Root"), empty("Pages.Empty"), key("Keys.Save", 16);
    const std::string error = Load("[Pages]\nEmpty =\n[Keys]\nSave = secret\n");
    // One message names all problems together, instead of stopping at the first.
    for (const char* part :
         {"settings.ini", "Pages.Root is missing", "Pages.Empty is missing", "Keys.Save must have 16"})
        EXPECT_NE(error.find(part), std::string::npos) << error;
    EXPECT_EQ(error.find("secret"), std::string::npos) << error;

    // A line without "=" and a repeated key are errors too. They are reported by line number,
    // without quoting the line, which may contain a key.
    for (const char* lines : {"[Keys]\nsecret", "[Keys]\nSave = secret\nSave = secret"}) {
        const std::string fault = Load(lines);
        EXPECT_NE(fault.find("settings.ini, line "), std::string::npos) << fault;
        EXPECT_EQ(fault.find("secret"), std::string::npos) << fault;
    }
}

TEST_F(SettingTest, TheCommandLineComesBeforeTheEnvironment) {
    const char* arguments[] = {"program", "--settings=/a.ini"};
    setenv("TEST_SETTINGS", "/b.ini", 1);
    EXPECT_EQ(Settings::ChooseFile(2, arguments, "TEST_SETTINGS"), "/a.ini");
    // With a count of 1 the option is out of reach, so the environment decides. Without both, a
    // default file is chosen, which must exist.
    EXPECT_EQ(Settings::ChooseFile(1, arguments, "TEST_SETTINGS"), "/b.ini");
    unsetenv("TEST_SETTINGS");
    EXPECT_TRUE(Files::Exists(Settings::ChooseFile(1, arguments, "TEST_SETTINGS")));
}

} // namespace
} // namespace engine
