/*
 * Keeps small values in one Store in memory, which is read from the device folder and written back
 * by Flush. The public functions go through Use, which holds the lock and lets the store reread
 * its file if the folder has changed. Changes only mark the store as changed, so values set after
 * the last successful Flush are lost when the program ends.
 */
#include "engine/files/Preferences.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/values/Dict.h"

#include <charconv>
#include <mutex>
#include <variant>

namespace engine::Preferences {
namespace {

using Value = std::variant<int32_t, Text>;

// Each entry is a line: "i" or "t" for its type, the key, "=" and the value.
std::string Escape(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        // The key a=b becomes a\=b, so the first bare "=" ends the key. Line breaks are replaced,
        // because each entry must stay on one line.
        if (c == '\\' || c == '=') escaped += '\\';
        if (c == '\n') escaped += "\\n";
        else escaped += c;
    }
    return escaped;
}

// Reads text up to the mark or the end of the line.
std::string Unescape(std::string_view& rest, char mark) {
    std::string text;
    size_t i = 0;
    for (; i < rest.size() && rest[i] != mark; ++i) {
        // A backslash at the very end has nothing to escape and is kept as it is.
        if (rest[i] != '\\' || i + 1 == rest.size()) text += rest[i];
        else text += rest[++i] == 'n' ? '\n' : rest[i];
    }
    // The mark itself stays in the rest, so the caller can tell whether it was found.
    rest.remove_prefix(i);
    return text;
}

struct Store {
    std::mutex Lock;
    Text Path;
    Dict<Text, Value> Entries;
    bool Changed = false;

    // Reads the file again if the folders have changed, as they do between tests.
    void Open() {
        const Text path = Files::Join(Folders::Device(), "preferences");
        if (path == Path) return;
        // Unsaved changes belong to the old folder and are dropped. After Folders::DeleteAll, this
        // keeps old values from being written to the new one.
        Entries = Dict<Text, Value>::Empty();
        Changed = false;
        bool damaged = false;
        const Text content = Files::IsMissing(path) ? Text() : Files::ReadText(path);
        for (std::string_view rest = content; !rest.empty();) {
            const size_t end = std::min(rest.find('\n'), rest.size());
            // Written ends each line with a line break, so a last line without one was cut off.
            // Its entry is still used if it can be read.
            damaged |= !Read(rest.substr(0, end)) || end == rest.size();
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
        if (damaged) {
            // The copy must be made now, since the next Flush replaces the file with only the
            // entries that could be read.
            Files::Copy(path, path + ".damaged");
            Log::Error(path.Str() + " is damaged; a copy is kept beside it");
        }
        // Set last, so that an error while reading makes the next call try again.
        Path = path;
    }

    bool Read(std::string_view line) {
        if (line.empty()) return false;
        const char kind = line[0];
        line.remove_prefix(1);
        const Text key = Unescape(line, '=');
        // Nothing is left if the line has no "=".
        if (line.empty()) return false;
        line.remove_prefix(1);
        if (kind == 't') {
            Entries.Put(key, Text(Unescape(line, '\n')));
            return true;
        }
        int32_t number = 0;
        const auto [end, error] = std::from_chars(line.data(), line.data() + line.size(), number);
        // The number must fill the rest of the line: "iVolume=80" is read, "iVolume=8x" is
        // damaged.
        if (kind != 'i' || error != std::errc() || end != line.data() + line.size()) return false;
        Entries.Put(key, number);
        return true;
    }

    std::string Written() const {
        std::string lines;
        for (const auto& [key, value] : Entries) {
            const int32_t* number = std::get_if<int32_t>(&value);
            lines += number ? 'i' : 't';
            lines += Escape(key) + "=" + (number ? std::to_string(*number) : Escape(std::get<Text>(value))) + "\n";
        }
        return lines;
    }
};

// Locks the store during a call.
class Use {
public:
    // The lock comes before Open, which changes the store. The mutex isn't recursive, so a thread
    // must not create a second Use while it has one.
    Use() : m_Lock(Get().Lock) { Get().Open(); }
    Store* operator->() const { return &Get(); }

    static Store& Get() {
        static Store& store = *new Store;
        return store;
    }

private:
    std::lock_guard<std::mutex> m_Lock;
};

template <class T>
T Read(std::string_view key, T otherwise) {
    const Use store;
    const Value* value = store->Entries.Find(key);
    // Null if the entry holds the other type, which then counts as missing.
    const T* held = value ? std::get_if<T>(value) : nullptr;
    return held ? *held : otherwise;
}

void Write(std::string_view key, Value value) {
    const Use store;
    const Value* present = store->Entries.Find(key);
    // An equal value doesn't mark the store as changed, which spares a write. A value of the other
    // type is never equal and replaces the entry.
    if (present && *present == value) return;
    store->Entries.Put(key, std::move(value));
    store->Changed = true;
}

} // namespace

int32_t GetInt(std::string_view key, int32_t otherwise) { return Read<int32_t>(key, otherwise); }
Text GetText(std::string_view key, std::string_view otherwise) { return Read<Text>(key, otherwise); }
void SetInt(std::string_view key, int32_t value) { Write(key, value); }
void SetText(std::string_view key, std::string_view value) { Write(key, Text(value)); }

bool Contains(std::string_view key) {
    const Use store;
    return store->Entries.Contains(key);
}

void Delete(std::string_view key) {
    const Use store;
    if (store->Entries.Remove(key)) store->Changed = true;
}

void DeleteAll() {
    const Use store;
    store->Entries.Clear();
    store->Changed = true;
}

void Flush() {
    {
        // Takes the lock without Use, whose Open would ask for the device folder.
        const std::lock_guard lock(Use::Get().Lock);
        if (!Use::Get().Changed) return; // don't create the folder without a reason
    }
    const Use store;
    // Checked again, because another thread may have flushed between the two locks, or Open may
    // have dropped the changes of an old folder.
    if (!store->Changed) return;
    try {
        Files::Write(store->Path, store->Written());
        // Skipped if writing throws, so the next Flush tries again.
        store->Changed = false;
    } catch (const Error& error) {
        Log::Error(error.what());
    }
}

} // namespace engine::Preferences
