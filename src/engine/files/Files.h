#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Text.h"

// Files and folders by absolute path. Failures throw an error that names the path.
namespace engine::Files {

// Returns the path of a name inside the folder. Throws if the name would lead out of it, so names from outside are
// safe.
Text Join(std::string_view folder, std::string_view name);
// Returns the last part of a path: "b.txt" for "a/b.txt".
Text NameOf(std::string_view path);
Text FolderOf(std::string_view path);

// True for a file; folders have FolderExists.
bool Exists(std::string_view path);
bool FolderExists(std::string_view path);
// True only if the file certainly doesn't exist, and not if a disk or a permission hides it.
bool IsMissing(std::string_view path);
int64_t Size(std::string_view path);

Bytes Read(std::string_view path);
// A byte-order mark is removed.
Text ReadText(std::string_view path);
List<Text> ReadLines(std::string_view path);

// Writes a temporary file and then replaces the old one, whose content survives a failure or crash. The folder must
// exist. Several threads may write to the same path; the last one wins.
void Write(std::string_view path, ByteView content);
// Like Write, but does nothing if the file has this content already.
void Refresh(std::string_view path, ByteView content);
void WriteMarked(std::string_view path, std::string_view text); // with a byte-order mark
void Append(std::string_view path, ByteView content);
void Sync(std::string_view path); // waits until the file is on the disk
// Copies a file. Pass false for files that can be copied again after a crash: then it doesn't wait for the disk.
void Copy(std::string_view from, std::string_view to, bool isFlushed = true);
void Move(std::string_view from, std::string_view to); // within one volume; replaces an existing file
// Does nothing if the file doesn't exist.
void Delete(std::string_view path);

void MakeFolder(std::string_view path); // creates parent folders, too
void DeleteTree(std::string_view folder);
void EmptyFolder(std::string_view folder);

// Returns the full paths of the entries of a folder, sorted by name. In the pattern, * matches any text and ? one byte.
List<Text> FindFiles(std::string_view folder, std::string_view pattern = "*");
List<Text> FindFolders(std::string_view folder, std::string_view pattern = "*");

// Returns how many bytes this user can still store on the folder's volume.
int64_t FreeSpace(std::string_view folder);

} // namespace engine::Files
