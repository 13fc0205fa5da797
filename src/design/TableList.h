#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

#include <span>

// How a design table comes to its holder in GetTables(). One that ships with the game is replaced by the one that the
// game downloads. A new table needs a row in TableList.cpp.
struct TableSource {
    const char* BuiltIn; // addresses; empty where there is no such table
    const char* Downloaded;
    const TypeInfo* Type;
    void (*Clear)();
    // Reads the table and makes it ready for use. Throws for bytes that hold none.
    void (*Take)(ByteView bytes);
};

// In the order in which they are loaded.
std::span<const TableSource> AllTables();
