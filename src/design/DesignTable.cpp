/*
 * Connects design tables of any described type to MessagePack.
 */
#include "design/DesignTable.h"

#include "engine/describe/MessagePack.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"

// Catches a std::exception from the read and returns false. The table may then be partly filled,
// so Deserialize gives back a new one.
bool ReadDesignTable(const TypeInfo& type, void* table, ByteView bytes) {
    try {
        MessagePack::Read(type, table, bytes, PackRules::Lenient);
        return true;
    } catch (const std::exception& error) {
        Log::Warning(Format("A table of {0} is unreadable and counts as empty: {1}", type.Record->Name, error.what()));
        return false;
    }
}

Bytes WriteDesignTable(const TypeInfo& type, const void* table) { return MessagePack::Write(type, table); }
