#include "Store.h"

#include "engine/files/Files.h"
#include "engine/text/Format.h"

#include <sqlite3.h>

Store::Store(const Text& path) {
    const auto fail = [&](const std::string& reason) {
        sqlite3_close(m_Data);
        throw Error(ErrorKind::Io, "can't use " + path.Str() + ": " + reason);
    };
    try {
        Open(path);
        return;
    } catch (const Error& error) {
        // A full disk or a missing permission doesn't mean that the file is damaged.
        const int code = sqlite3_errcode(m_Data);
        if (error.Kind() != ErrorKind::Format && code != SQLITE_CORRUPT && code != SQLITE_NOTADB) fail(error.what());
    }
    sqlite3_close(std::exchange(m_Data, nullptr));
    Text aside = path + ".damaged";
    for (int i = 2; Files::Exists(aside); ++i) aside = path + ".damaged" + ToText(i);
    std::fprintf(stderr, "%s is damaged. It lies in %s now, and a new one begins.\n", path.Str().c_str(),
                 aside.Str().c_str());
    for (const char* part : {"", "-wal", "-shm"})
        if (Files::Exists(path + part)) std::rename((path + part).Str().c_str(), (aside + part).Str().c_str());
    try {
        Open(path);
    } catch (const Error& error) {
        fail(error.what());
    }
}

void Store::Open(const Text& path) {
    if (sqlite3_open(path.IsAbsent() ? ":memory:" : path.Str().c_str(), &m_Data) != SQLITE_OK)
        throw Error(ErrorKind::Io, sqlite3_errmsg(m_Data));
    // Another server may be just starting, for a second game that will notice the first one.
    sqlite3_busy_timeout(m_Data, 5000);
    for (const Entry& found : Run("PRAGMA quick_check(1)", {}))
        if (found.Name != "ok") throw Error(ErrorKind::Format, found.Name.Str());
    // All data are always in this file. A second one that a crash has left would otherwise undo a newer copy of the
    // first, which the player has brought from another computer.
    try {
        Run("PRAGMA journal_mode = DELETE", {});
    } catch (const Error&) {
        // A server of an earlier version, which keeps a second file, is still running. A later start removes that.
        if (sqlite3_errcode(m_Data) != SQLITE_BUSY) throw;
    }
    Run("CREATE TABLE IF NOT EXISTS records (owner TEXT, kind TEXT, name TEXT, json TEXT, "
        "PRIMARY KEY (owner, kind, name))",
        {});
}

Store::~Store() { sqlite3_close(m_Data); }

List<Store::Entry> Store::Run(const char* query, std::initializer_list<Text> values) const {
    sqlite3_stmt* prepared = nullptr;
    const auto check = [&](int result) {
        if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return result;
        const std::string reason = sqlite3_errmsg(m_Data);
        sqlite3_finalize(prepared);
        throw Error(ErrorKind::Io, "the store failed: " + reason);
    };
    check(sqlite3_prepare_v2(m_Data, query, -1, &prepared, nullptr));
    int place = 0;
    for (const Text& value : values)
        check(sqlite3_bind_text(prepared, ++place, value.Str().data(), int(value.Str().size()), SQLITE_TRANSIENT));
    List<Entry> rows = List<Entry>::Empty();
    const auto column = [&](int number) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, number));
        return text ? Text(std::string(text, sqlite3_column_bytes(prepared, number))) : Text();
    };
    while (check(sqlite3_step(prepared)) == SQLITE_ROW) rows.Add({column(0), column(1)});
    sqlite3_finalize(prepared);
    return rows;
}

void Store::PutText(const Text& owner, const Text& kind, const Text& name, const Text& json) {
    Run("INSERT INTO records VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET json = excluded.json",
        {owner, kind, name, json});
}

Text Store::GetText(const Text& owner, const Text& kind, const Text& name) const {
    const List<Entry> found =
        Run("SELECT name, json FROM records WHERE owner = ? AND kind = ? AND name = ?", {owner, kind, name});
    return found.IsEmpty() ? Text() : found[0].Json;
}

List<Store::Entry> Store::AllTexts(const Text& owner, const Text& kind) const {
    return Run("SELECT name, json FROM records WHERE owner = ? AND kind = ? ORDER BY rowid", {owner, kind});
}

void Store::Remove(const Text& owner, const Text& kind, const Text& name) {
    Run("DELETE FROM records WHERE owner = ? AND kind = ? AND name = ?", {owner, kind, name});
}
void Store::RemoveAll(const Text& owner, const Text& kind) {
    Run("DELETE FROM records WHERE owner = ? AND kind = ?", {owner, kind});
}
void Store::RemovePlayer(const Text& player) {
    Run("DELETE FROM records WHERE (owner = ?1 OR name = ?1 OR (owner = '' AND json = ?1)) AND "
        "kind <> 'group' AND kind NOT LIKE 'ranking %'",
        {player});
}

void Store::Change(const std::function<void()>& change) {
    // Otherwise, a change that reads first would fail at once if another server writes.
    Run("BEGIN IMMEDIATE", {});
    try {
        change();
        Run("COMMIT", {});
    } catch (...) {
        Run("ROLLBACK", {});
        throw;
    }
}
