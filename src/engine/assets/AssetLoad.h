#pragma once

#include "engine/assets/AssetReader.h"
#include "engine/assets/BundleFile.h"

#include <atomic>
#include <functional>

namespace engine {

class AssetLoad;

// An asset of an open bundle.
struct BundleItem {
    BundleEntry Entry;
    const AssetType* Type = nullptr;
    std::shared_ptr<BundleFile> File;
    Shared<Asset> Object;          // once it is loaded; for some classes from the beginning
    std::weak_ptr<AssetLoad> Load; // while it is being loaded
    bool IsClosed = false;
};

// Loads one asset together with all that it refers to.
class AssetLoad : public std::enable_shared_from_this<AssetLoad> {
public:
    // Finds the item that a reference in another one means, or none.
    using Finder = std::function<std::shared_ptr<BundleItem>(const Text& address, const BundleItem& from)>;

    static void Start(const std::shared_ptr<BundleItem>& item, const Finder& find);

    // In a later frame, on the main thread.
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

    std::vector<Part> m_Parts;   // each behind those that it refers to
    std::atomic<int> m_Open = 1; // parts and earlier loads that are not done
    std::vector<std::function<void()>> m_WhenDone;
};

} // namespace engine
