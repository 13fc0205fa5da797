#pragma once

#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/values/Shared.h"

namespace engine {

// Assets that are always available: plain files in the package's folder "resources". Paths have no extension:
// "Loading/Spinner" is the file resources/Loading/Spinner.png.
class Resources {
public:
    // Returns null if the asset is missing, damaged or of another class. All callers get the same object.
    template <class T>
    static Shared<T> Load(const Text& path) {
        return LoadAny(path).As<T>();
    }
    // Calls back in the next frame.
    template <class T>
    static Observable<Shared<T>> LoadLater(const Text& path) {
        return LoadAnyLater(path).Map([](const Shared<Asset>& asset) { return asset.As<T>(); });
    }

    // Releases the assets that nobody uses. Returns false if there were none.
    static bool DropUnused();

private:
    static Shared<Asset> LoadAny(const Text& path);
    static Observable<Shared<Asset>> LoadAnyLater(const Text& path);
};

} // namespace engine
