#pragma once

#include "core/Prelude.h"

template <class Map>
class JsonDictionaryOf;
// Stores a map in JSON, as {"dictionary":[{"key":3,"value":1},…]}. Shares the map that it is created from:
//     JsonDictionary<int32_t, Text> Names = New<Dict<int32_t, Text>>();
template <class K, class V>
using JsonDictionary = JsonDictionaryOf<Dict<K, V>>;

template <class Map>
class JsonDictionaryOf {
public:
    struct KeyValuePair {
        decltype(Map::Entry::Key) key{};
        decltype(Map::Entry::Value) value{};
        DESCRIBED(KeyValuePair);
    };

    JsonDictionaryOf() = default;
    JsonDictionaryOf(Shared<Map> dictionary) : m_dictionary(std::move(dictionary)) {}

    // Returns the map itself, not a copy. Null until it is set or read.
    const Shared<Map>& Dictionary() const { return m_dictionary; }

private:
    void BeforeWrite() {
        if (!m_dictionary) ThrowError(ErrorKind::Argument, "there is no map to write");
        dictionary = List<KeyValuePair>::Empty();
        for (const auto& entry : *m_dictionary) dictionary.Add({entry.Key, entry.Value});
    }
    // Throws if a key is repeated, and keeps the old map.
    void AfterRead() {
        const Shared<Map> read = New<Map>(Map::Empty());
        for (const KeyValuePair& pair : dictionary) read->Add(pair.key, pair.value);
        m_dictionary = read;
        dictionary = nullptr;
    }

    List<KeyValuePair> dictionary;
    Shared<Map> m_dictionary;
    DESCRIBED(JsonDictionaryOf);
};

template <class Map>
DESCRIBE(JsonDictionaryOf<Map>::KeyValuePair, FIELD(key), FIELD(value));
template <class Map>
DESCRIBE(JsonDictionaryOf<Map>, FIELD(dictionary), FIELD(m_dictionary, NotStored));
