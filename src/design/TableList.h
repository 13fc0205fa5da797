#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

#include <span>

// Describes where a design table is loaded from, and how it gets into GetTables(). The downloaded table replaces the
// built-in one. A new table needs a row in TableList.cpp.
struct TableSource {
    const char* BuiltIn; // addresses; empty if there is no such table
    const char* Downloaded;
    const TypeInfo* Type;
    void (*Clear)();
    // Reads and initializes the table. Throws if the bytes are no valid table.
    void (*Take)(ByteView bytes);
};

// Returns all tables in the order in which they are loaded.
std::span<const TableSource> AllTables();
