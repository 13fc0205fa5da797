#pragma once

#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

namespace engine {

class BundleFile;
class Stream;
struct BundleItem;

// A file of assets, which is read through a stream while it is open.
//     m_Bundle = Bundle::Open(stream, crc);
//     co_await Until([this] { return !m_Bundle->IsOpening(); });
//     if (m_Bundle->IsOpen())
//         m_Bundle->Load<Texture>("Cat").Subscribe(this, [this](Shared<Texture> cat) { … });
// Worker threads read the stream, so close the bundle before the stream.
class Bundle : public std::enable_shared_from_this<Bundle> {
public:
    // Opens the bundle in a later frame. If the file isn't a bundle, or has another CRC-32, the bundle isn't open
    // afterwards; that isn't logged as an error.
    static Shared<Bundle> Open(Shared<Stream> stream, uint32_t crc);
    ~Bundle() { Close(); }
    Bundle(const Bundle&) = delete;

    bool IsOpening() const { return m_State == State::Opening; }
    bool IsOpen() const { return m_State == State::Open; }
    bool Contains(const Text& address) const { return m_Items.Contains(address); }

    // Calls back once, in a later frame. The result is null if the asset is missing, damaged or of another class, or if
    // the bundle has been closed. All callers get the same object. Referenced assets are loaded from all open bundles.
    template <class T>
    Observable<Shared<T>> Load(const Text& address) {
        return LoadAny(address).Map([](const Shared<Asset>& asset) { return asset.As<T>(); });
    }

    // Closes the bundle. Loaded assets stay valid, unless destroyLoaded marks them as destroyed. Waits for worker
    // threads that are reading.
    void Close(bool destroyLoaded = false);

    // Releases all assets that nobody uses, including those of Resources. Calls back in a later frame.
    static Observable<> UnloadUnused();

private:
    enum class State { Opening, Open, Closed };

    explicit Bundle(Shared<Stream> stream);
    void Opened(List<struct BundleEntry> entries);
    Observable<Shared<Asset>> LoadAny(const Text& address);
    // Finds the item for a reference: in the same bundle, or else in the bundle that was opened first.
    static std::shared_ptr<BundleItem> FindReferred(const Text& address, const BundleItem& from);
    // Returns false if there was nothing to release.
    bool DropUnused();

    State m_State = State::Opening;
    std::shared_ptr<BundleFile> m_File;
    Dict<Text, std::shared_ptr<BundleItem>> m_Items;
};

} // namespace engine
