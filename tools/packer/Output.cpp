/*
 * Write remembers each path, even one whose content was unchanged, so Sweep must run after the
 * last Write: it deletes the files that aren't remembered, then the folders left empty, innermost
 * first.
 */
#include "Output.h"

#include "engine/files/Files.h"
#include "engine/values/Set.h"

using namespace engine;

static Set<Text> s_Written;

void Output::Write(const Text& path, ByteView content) {
    if (!Files::Exists(path)) Files::MakeFolder(Files::FolderOf(path));
    Files::Refresh(path, content);
    s_Written.Add(path);
}

void Output::Sweep(const Text& folder) {
    for (const Text& file : Files::FindFiles(folder))
        if (!s_Written.Contains(file)) Files::Delete(file);
    for (const Text& inner : Files::FindFolders(folder)) {
        Sweep(inner);
        if (Files::FindFiles(inner).IsEmpty() && Files::FindFolders(inner).IsEmpty()) Files::DeleteTree(inner);
    }
}
