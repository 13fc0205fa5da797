/*
 * Loads assets from the package's resources folder and keeps them in one map by path, so that
 * later requests get the same object. LoadAny finds the file, takes a reader from its type, loads
 * what the content refers to by calling itself, and only then decodes and finishes the asset. The
 * delayed variant runs the same function from the main queue. An entry stays until DropUnused
 * finds that nothing else holds it.
 */
#include "engine/assets/Resources.h"

#include "engine/assets/AssetReader.h"
#include "engine/async/Subject.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"
#include "engine/values/Static.h"

namespace engine {

namespace {

Static<Dict<Text, Shared<Asset>>> s_Loaded;

// Returns the file with this name and an extension of a known type.
Text FindFile(const Text& path) {
    const Text file = Files::Join(Folders::Package() + "/resources", path);
    const Text folder = Files::FolderOf(file);
    if (!Files::FolderExists(folder)) return nullptr;
    // A file whose extension belongs to no type is passed over, so such files may share an asset's
    // name.
    for (const Text& found : Files::FindFiles(folder, Files::NameOf(file) + ".*"))
        if (AssetType::ForFile(found)) return found;
    return nullptr;
}

} // namespace

Shared<Asset> Resources::LoadAny(const Text& path) {
    if (const Shared<Asset>* loaded = s_Loaded.Find(path)) return *loaded;
    const Text file = FindFile(path);
    if (file.IsAbsent()) return nullptr;
    const AssetType& type = *AssetType::ForFile(file);
    const std::unique_ptr<AssetReader> reader = type.MakeReader();
    s_Loaded.Put(path, reader->Begin()); // stored before it is complete, because its references may lead back to it
    try {
        Bytes content = Files::Read(file);
        Dict<Text, Shared<Asset>> links;
        // A reference that can't be found becomes a null link; it doesn't make this asset fail.
        for (const Text& reference : type.References(content)) links.Put(reference, LoadAny(reference));
        reader->Decode(std::move(content));
        const Shared<Asset> asset = reader->Finish(AssetLinks(std::move(links)));
        asset->SetName(Files::NameOf(path));
        return s_Loaded.Put(path, asset);
    } catch (...) {
        Log::Error("The resource " + file.Str() + " cannot be loaded: " + DescribeError(std::current_exception()));
        // Takes out the unfinished object, so that the next call tries again.
        s_Loaded.Remove(path);
        return nullptr;
    }
}

Observable<Shared<Asset>> Resources::LoadAnyLater(const Text& path) {
    const auto answer = std::make_shared<Result<Shared<Asset>>>();
    PostToMain([answer, path] { answer->Next(LoadAny(path)); });
    return *answer;
}

bool Resources::DropUnused() {
    bool dropped = false;
    // A count of 1 is the map's own share.
    for (const Text& path : s_Loaded.Keys())
        if (s_Loaded[path].Pointer().use_count() == 1) dropped |= s_Loaded.Remove(path);
    return dropped;
}

} // namespace engine
