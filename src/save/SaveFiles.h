#pragma once

#include "core/Prelude.h"
#include "engine/values/ByteView.h"

// Reads and writes the files of the save. Writing doesn't wait for the disk: the files are appended to a journal, which
// survives the end of the process, and a worker thread copies them from there. The files of one call are written all or
// not at all, even after a power cut; only the calls of the last moments may be lost:
//     SaveFiles::Write({{"Save/d1050.dat", bytes}});
namespace Data::SaveFiles {

// Paths in the data folder.
inline constexpr std::string_view Folder = "Save", MirrorFolder = "MSave", KeptFolder = "OldSaves",
                                  Journal = "save.journal";

struct File {
    Text Name;
    Bytes Content;
    DESCRIBED(File);
};
void Write(const List<File>& files);
Bytes Read(const Text& name);

// Copies the save folder to the mirror folder, on the worker thread.
void Mirror();
// Moves the save to a new folder in KeptFolder, which the game never changes.
void Keep();
// Deletes the save. The mirror and the kept saves stay.
void Clear();

} // namespace Data::SaveFiles
