#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Text.h"

// Files and folders by full path. What cannot be done throws an error that names the path.
namespace engine::Files {

// The folder's path with the name below it. A name that would leave the folder throws, so names from outside are safe.
Text Join(std::string_view folder, std::string_view name);
// "a/b.txt" is "b.txt" in the folder "a".
Text NameOf(std::string_view path);
Text FolderOf(std::string_view path);

// True for a file; folders have FolderExists.
bool Exists(std::string_view path);
bool FolderExists(std::string_view path);
// True when nothing is there for certain, not when a disk or a permission hides it.
bool IsMissing(std::string_view path);
int64_t Size(std::string_view path);

Bytes Read(std::string_view path);
// A byte-order mark is left out.
Text ReadText(std::string_view path);
List<Text> ReadLines(std::string_view path);

// Writes beside the file and then takes its place: after a failure or a crash the old content is still there.
// The folder must exist. Several threads may write to one path; the last one stays.
void Write(std::string_view path, ByteView content);
// The same, unless the file holds this already.
void Refresh(std::string_view path, ByteView content);
void WriteMarked(std::string_view path, std::string_view text); // with a byte-order mark in front
void Append(std::string_view path, ByteView content);
void Sync(std::string_view path); // waits until the disk has the file
// What can be copied again after a crash need not wait until the disk has it.
void Copy(std::string_view from, std::string_view to, bool isFlushed = true);
void Move(std::string_view from, std::string_view to); // within a volume, in the place of what is there
// What is missing already is no error.
void Delete(std::string_view path);

void MakeFolder(std::string_view path); // with those above it
void DeleteTree(std::string_view folder);
void EmptyFolder(std::string_view folder);

// Full paths of what lies directly in the folder, by name. In the pattern * stands for any text and ? for one byte.
List<Text> FindFiles(std::string_view folder, std::string_view pattern = "*");
List<Text> FindFolders(std::string_view folder, std::string_view pattern = "*");

// What this user may still store on the volume of the folder, in bytes.
int64_t FreeSpace(std::string_view folder);

} // namespace engine::Files
