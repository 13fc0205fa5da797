#pragma once

#include "core/Prelude.h"
#include "engine/describe/Json.h"

struct sqlite3;

// What players have sent: records as JSON, each under its owner, a kind and a name. It survives the program.
//     store.Put(player, "request", friendId, request);
//     for (const auto& [name, request] : store.All<Request>(player, "request")) ...
class Store {
public:
    // Without a path it lives in memory alone. A damaged file is set aside, and a new one begun.
    explicit Store(const Text& path = {});
    ~Store();
    Store(const Store&) = delete;

    struct Entry {
        Text Name, Json;
    };

    void PutText(const Text& owner, const Text& kind, const Text& name, const Text& json);
    Text GetText(const Text& owner, const Text& kind, const Text& name) const; // absent when there is none
    List<Entry> AllTexts(const Text& owner, const Text& kind) const;           // in the order in which they came
    void Remove(const Text& owner, const Text& kind, const Text& name);
    void RemoveAll(const Text& owner, const Text& kind);
    // A player, with all that others and the lists of the server hold about them.
    void RemovePlayer(const Text& player);
    // All of it is kept or, when it throws, nothing.
    void Change(const std::function<void()>& change);

    template <class T>
    void Put(const Text& owner, const Text& kind, const Text& name, const T& record) {
        PutText(owner, kind, name, Json::Write(record));
    }
    // An empty record when there is none.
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
