/*
 * Reads the settings file and hands its values to the Setting objects, which register themselves
 * in a shared State when they are constructed. Load replaces the file only after checking it
 * against all registered settings; without it, the first Get reads the package's file. A mutex
 * guards the list and the file, and Get looks the value up anew each time, so a later Load takes
 * effect at once.
 */
#include "engine/files/Setting.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/values/Dict.h"

#include <charconv>
#include <cstdlib>
#include <mutex>

namespace engine {

// Values must not appear in messages or the log, since some of them are keys.
struct SettingsFile {
    Text Path;
    Dict<Text, Text> Values;

    explicit SettingsFile(Text path) : Path(std::move(path)) {
        Text section;
        int number = 0;
        for (const Text& whole : Files::ReadLines(Path)) {
            ++number;
            const std::string_view line = Trim(whole);
            // Only a "#" at the start makes a comment; within a value it is an ordinary character.
            if (line.empty() || line[0] == '#') continue;
            if (line[0] == '[' && line.back() == ']') {
                // The section becomes a prefix: "NoticeRoot = x" below "[Pages]" is stored as
                // "Pages.NoticeRoot". Names above the first section have no prefix.
                section = Text(Trim(line.substr(1, line.size() - 2))) + ".";
                continue;
            }
            // The first "=" separates, so a value may itself contain more of them.
            const size_t equals = line.find('=');
            if (equals == std::string_view::npos) Refuse(number, "neither a section nor \"Name = value\"");
            const Text name = section + Text(Trim(line.substr(0, equals)));
            // A section may appear again, but not a name within it. The message gives the name and
            // not the value.
            if (!Values.TryAdd(name, Trim(line.substr(equals + 1)))) Refuse(number, name.Str() + " stands there twice");
        }
    }

    // Returns why the value can't be used, or an empty text.
    std::string Fault(const Setting& setting) const {
        // Reads private members as the friend that Setting declares. In the unnamed namespace
        // below, SettingsFile would be a different type without this access.
        const Text* value = Values.Find(setting.m_Name);
        if (!value || value->IsEmpty()) return std::string(setting.m_Name) + " is missing";
        // A size of 0 accepts any length.
        if (setting.m_Size == 0 || setting.m_Size == value->Size()) return "";
        return std::string(setting.m_Name) + " must have " + std::to_string(setting.m_Size) + " characters";
    }

private:
    static std::string_view Trim(std::string_view text) {
        const size_t start = text.find_first_not_of(" \t");
        if (start == std::string_view::npos) return "";
        return text.substr(start, text.find_last_not_of(" \t") + 1 - start);
    }
    [[noreturn]] void Refuse(int line, const std::string& why) const {
        ThrowError(ErrorKind::Format, Path.Str() + ", line " + std::to_string(line) + ": " + why);
    }
};

namespace {

struct State {
    std::mutex Lock;
    // Not owned: each Setting adds itself and removes itself again.
    std::vector<const Setting*> All;
    // Null until Load succeeds or the first Get reads the package's file.
    std::unique_ptr<SettingsFile> File;
};
// Never destroyed, because statics of other sources are destroyed later.
State& GetState() {
    static State& state = *new State;
    return state;
}

} // namespace

Setting::Setting(const char* name, size_t size) : m_Name(name), m_Size(size) {
    // Runs during the initialization of statics, in no fixed order between sources. GetState
    // creates the state on first use, so it exists in time.
    const std::lock_guard lock(GetState().Lock);
    GetState().All.push_back(this);
}

Setting::~Setting() {
    const std::lock_guard lock(GetState().Lock);
    std::erase(GetState().All, this);
}

Text Setting::Get() const {
    State& state = GetState();
    const std::lock_guard lock(state.Lock);
    // If reading throws, the file stays null and the next call tries again.
    if (!state.File) state.File = std::make_unique<SettingsFile>(Files::Join(Folders::Package(), "settings.ini"));
    if (const std::string fault = state.File->Fault(*this); !fault.empty())
        ThrowError(ErrorKind::State, state.File->Path.Str() + ": " + fault);
    // The name is present, since Fault has found a value for it.
    return state.File->Values[m_Name];
}

int64_t Setting::GetInteger() const {
    // Must outlive the view of its digits below.
    const Text text = Get();
    std::string_view digits = text;
    const bool hexadecimal = digits.starts_with("0x");
    if (hexadecimal) digits.remove_prefix(2);
    // Hexadecimal is read without a sign, so that all 64 bits can be given: 0xFFFFFFFFFFFFFFFF
    // returns -1. Decimal may have a minus sign and must fit into int64_t.
    uint64_t bits = 0;
    int64_t value = 0;
    const char* end = digits.data() + digits.size();
    const auto result =
        hexadecimal ? std::from_chars(digits.data(), end, bits, 16) : std::from_chars(digits.data(), end, value);
    // Anything after the digits is refused too, as in "12 px".
    if (result.ec != std::errc() || result.ptr != end)
        ThrowError(ErrorKind::Format, std::string("the setting ") + m_Name + " must be a number of up to 64 bits");
    return hexadecimal ? static_cast<int64_t>(bits) : value;
}

namespace Settings {

void Load(std::string_view path) {
    auto file = std::make_unique<SettingsFile>(path);
    State& state = GetState();
    const std::lock_guard lock(state.Lock);
    // Collected over all settings, so that one start shows everything that has to be filled in.
    std::string faults;
    for (const Setting* setting : state.All)
        if (const std::string fault = file->Fault(*setting); !fault.empty()) faults += "\n    " + fault;
    if (!faults.empty())
        ThrowError(ErrorKind::State, "the settings in " + file->Path.Str() + " are not complete:" + faults);
    // Reached only without faults; otherwise the previous file stays in use.
    state.File = std::move(file);
}

Text ChooseFile(int argc, const char* const* argv, const char* variable) {
    constexpr std::string_view Option = "--settings=";
    // Starts behind the program's name; the first matching argument wins over the variable.
    for (int i = 1; i < argc; ++i)
        if (const std::string_view argument = argv[i]; argument.starts_with(Option))
            return argument.substr(Option.size());
    // An empty variable counts as not set.
    if (const char* path = std::getenv(variable); path && *path) return path;
    return Files::Join(Folders::Package(), "settings.ini");
}

} // namespace Settings

} // namespace engine
