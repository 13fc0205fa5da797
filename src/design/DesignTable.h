#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

bool ReadDesignTable(const TypeInfo& type, void* table, ByteView bytes);
Bytes WriteDesignTable(const TypeInfo& type, const void* table);

// Reads and writes single design tables, for tools and tests. The game loads its tables through TableList.h.
//     struct MonsterDatas : DesignTable<MonsterDatas> { ... };
//     const Shared<MonsterDatas> monsters = MonsterDatas::Deserialize(bytes);
template <class T>
struct DesignTable {
    static Bytes Serialize(const T& table) { return WriteDesignTable(TypeOf<T>, &table); }
    // Reads a table. Returns an empty one if the bytes are no valid table.
    static Shared<T> Deserialize(ByteView bytes) {
        const Shared<T> table = New<T>();
        return ReadDesignTable(TypeOf<T>, table.Get(), bytes) ? table : New<T>();
    }
};
