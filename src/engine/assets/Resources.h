#pragma once

#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/values/Shared.h"

namespace engine {

// Assets that ship with the program as plain files below "resources" in its package, and so are there at all times.
// A path has no ending: "Loading/Spinner" is the file resources/Loading/Spinner.png.
class Resources {
public:
    // None when it is missing, damaged or of another class. Everybody gets the same object.
    template <class T>
    static Shared<T> Load(const Text& path) {
        return LoadAny(path).As<T>();
    }
    // Answers in the next frame.
    template <class T>
    static Observable<Shared<T>> LoadLater(const Text& path) {
        return LoadAnyLater(path).Map([](const Shared<Asset>& asset) { return asset.As<T>(); });
    }

    // Lets go of those that nobody else holds. False when there were none.
    static bool DropUnused();

private:
    static Shared<Asset> LoadAny(const Text& path);
    static Observable<Shared<Asset>> LoadAnyLater(const Text& path);
};

} // namespace engine
