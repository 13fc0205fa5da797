#pragma once

#include "engine/values/Text.h"

namespace engine {

// A value that every installation chooses, such as an address or a key. It must be in the settings file, or the program
// doesn't start. Declare it as a static beside the code that uses it:
//     static const Setting s_NoticeRoot("Pages.NoticeRoot");
//     OpenPage(s_NoticeRoot.Get() + "/Web/transfer/en.html");
class Setting {
public:
    // The name is "Section.Name". If a size is given, the value must have exactly that many bytes.
    explicit Setting(const char* name, size_t size = 0);
    ~Setting();
    Setting(const Setting&) = delete;
    Setting& operator=(const Setting&) = delete;

    const char* Name() const { return m_Name; }
    Text Get() const;
    // Decimal, or hexadecimal with 0x in front.
    int64_t GetInteger() const;

private:
    friend struct SettingsFile;
    const char* m_Name;
    size_t m_Size;
};

namespace Settings {

// Reads this file and checks every Setting of the program. Throws an error that lists all missing and malformed ones.
// Without this call, the package's settings.ini is read on first use.
void Load(std::string_view path);

// Returns the file given on the command line ("--settings=<file>") or by the environment variable, or else the
// package's own.
Text ChooseFile(int argc, const char* const* argv, const char* variable);

} // namespace Settings

} // namespace engine
