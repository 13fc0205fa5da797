#pragma once

#include "engine/assets/AssetReader.h"
#include "engine/assets/BundleFile.h"

#include <atomic>
#include <functional>

namespace engine {

class AssetLoad;

// An asset in an open bundle.
struct BundleItem {
    BundleEntry Entry;
    const AssetType* Type = nullptr;
    std::shared_ptr<BundleFile> File;
    Shared<Asset> Object;          // set once it is loaded; for some classes from the start
    std::weak_ptr<AssetLoad> Load; // set while it is being loaded
    bool IsClosed = false;
};

// Loads an asset together with everything that it refers to.
class AssetLoad : public std::enable_shared_from_this<AssetLoad> {
public:
    // Returns the item for a reference in another asset, or null.
    using Finder = std::function<std::shared_ptr<BundleItem>(const Text& address, const BundleItem& from)>;

    static void Start(const std::shared_ptr<BundleItem>& item, const Finder& find);

    // Calls back on the main thread, in a later frame.
    void WhenDone(std::function<void()> call) { m_WhenDone.push_back(std::move(call)); }

private:
    struct Part {
        std::shared_ptr<BundleItem> Item;
        std::unique_ptr<AssetReader> Reader;
        Dict<Text, std::shared_ptr<BundleItem>> References;
        std::exception_ptr Error;
    };

    void Collect(const std::shared_ptr<BundleItem>& item, const Finder& find, int depth = 0);
    void Decode(Part& part);
    void OneDone();
    void Finish();
    static void FinishPart(const Part& part);

    std::vector<Part> m_Parts;   // each after those that it refers to
    std::atomic<int> m_Open = 1; // the number of unfinished parts and earlier loads
    std::vector<std::function<void()>> m_WhenDone;
};

} // namespace engine
