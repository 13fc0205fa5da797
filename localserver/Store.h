#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"

struct sqlite3;

// The server's database. It stores records as JSON, each under an owner, a kind and a name.
//     store.Put(player, "request", friendId, request);
//     for (const auto& [name, request] : store.All<Request>(player, "request")) ...
class Store {
public:
    // Opens the file, or a database in memory if the path is empty. A damaged file is renamed and replaced by a new
    // one.
    explicit Store(const Text& path = {});
    ~Store();
    Store(const Store&) = delete;

    struct Entry {
        Text Name, Json;
    };

    void PutText(const Text& owner, const Text& kind, const Text& name, const Text& json);
    Text GetText(const Text& owner, const Text& kind, const Text& name) const; // absent if there is none
    List<Entry> AllTexts(const Text& owner, const Text& kind) const;           // in the order in which they were stored
    void Remove(const Text& owner, const Text& kind, const Text& name);
    void RemoveAll(const Text& owner, const Text& kind);
    // Removes a player, including all that other players' records and the server's lists hold about them. Only what
    // they did in contests stays, since their partners count on it.
    void RemovePlayer(const Text& player);
    // Runs the changes as a transaction: if one throws, none is stored.
    void Change(const std::function<void()>& change);

    template <class T>
    void Put(const Text& owner, const Text& kind, const Text& name, const T& record) {
        PutText(owner, kind, name, Json::Write(record));
    }
    // Returns an empty record if there is none.
    template <class T>
    T Get(const Text& owner, const Text& kind, const Text& name) const {
        const Text json = GetText(owner, kind, name);
        return json.IsAbsent() ? T() : Json::Read<T>(json.View());
    }
    template <class T>
    List<std::pair<Text, T>> All(const Text& owner, const Text& kind) const {
        List<std::pair<Text, T>> all;
        for (const Entry& entry : AllTexts(owner, kind)) all.Add({entry.Name, Json::Read<T>(entry.Json.View())});
        return all;
    }

private:
    void Open(const Text& path);
    List<Entry> Run(const char* query, std::initializer_list<Text> values) const;

    sqlite3* m_Data = nullptr;
};
