#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

namespace Data {

// Converts records of the save to the form in which the server stores them: compressed, as hexadecimal digits:
//     const Text text = ToBackupText(MessagePack::Write(record));
//     record = MessagePack::Read<Record>(FromBackupText(text));
Text ToBackupText(ByteView record);
Bytes FromBackupText(const Text& text); // throws if the text is damaged

} // namespace Data
