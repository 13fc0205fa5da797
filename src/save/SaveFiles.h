#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

// The files of the save. No frame waits for the disk: what is written goes to a journal, which outlives the process
// from that moment on, and a worker brings it from there into its files. What one call writes is there as a whole or
// not at all, even after a power cut, which may cost the calls of the last moments.
//     SaveFiles::Write({{"Save/d1050.dat", bytes}});
namespace Data::SaveFiles {

// Below the data folder.
inline constexpr std::string_view Folder = "Save", MirrorFolder = "MSave", KeptFolder = "OldSaves",
                                  Journal = "save.journal";

struct File {
    Text Name;
    Bytes Content;
    DESCRIBED(File);
};
void Write(const List<File>& files);
Bytes Read(const Text& name);

// Makes the mirror folder a copy of the save folder, soon.
void Mirror();
// Moves the save to a folder of its own among the kept ones, which nothing in the game changes.
void Keep();
// Deletes the save, but neither the mirror nor what was kept.
void Clear();

} // namespace Data::SaveFiles
