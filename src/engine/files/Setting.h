#pragma once

#include "engine/values/Text.h"

namespace engine {

// A value that every installation chooses, such as an address or a key. It stands in the settings file under its name,
// and the program does not start without it. Declare it as a static beside the code that uses it:
//     static const Setting s_NoticeRoot("Pages.NoticeRoot");
//     OpenPage(s_NoticeRoot.Get() + "/Web/transfer/en.html");
class Setting {
public:
    // "Section.Name". With a size the value must have exactly that many bytes, as keys do.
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

// Reads this file and checks every Setting of the program; the error names all that are missing or have a wrong size.
// Without this call the package's settings.ini is read at the first use.
void Load(std::string_view path);

// The file that the command line ("--settings=<file>") or else the environment variable names, or the package's own.
Text ChooseFile(int argc, const char* const* argv, const char* variable);

} // namespace Settings

} // namespace engine
