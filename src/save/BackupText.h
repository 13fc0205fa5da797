#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

namespace Data {

// Records of the save as the server keeps them, packed and in hexadecimal digits:
//     const Text text = ToBackupText(MessagePack::Write(record));
//     record = MessagePack::Read<Record>(FromBackupText(text));
Text ToBackupText(ByteView record);
Bytes FromBackupText(const Text& text); // throws for a damaged text

} // namespace Data
