#pragma once

#include "engine/assets/Asset.h"
#include "engine/async/Observable.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

namespace engine {

class BundleFile;
class Stream;
struct BundleItem;

// A file of assets, read through a stream for as long as it is open.
//     m_Bundle = Bundle::Open(stream, crc);
//     co_await Until([this] { return !m_Bundle->IsOpening(); });
//     if (m_Bundle->IsOpen())
//         m_Bundle->Load<Texture>("Cat").Subscribe(this, [this](Shared<Texture> cat) { … });
// Worker threads read the stream meanwhile: close the bundle before the stream.
class Bundle : public std::enable_shared_from_this<Bundle> {
public:
    // It opens in a later frame; not when the file is no bundle or has another CRC-32, which is no error.
    static Shared<Bundle> Open(Shared<Stream> stream, uint32_t crc);
    ~Bundle() { Close(); }
    Bundle(const Bundle&) = delete;

    bool IsOpening() const { return m_State == State::Opening; }
    bool IsOpen() const { return m_State == State::Open; }
    bool Contains(const Text& address) const { return m_Items.Contains(address); }

    // Answers once, in a later frame: with none when the asset is missing, damaged or of another class, or when the
    // bundle is closed by then. Everybody gets the same object. What it refers to comes along from all open bundles.
    template <class T>
    Observable<Shared<T>> Load(const Text& address) {
        return LoadAny(address).Map([](const Shared<Asset>& asset) { return asset.As<T>(); });
    }

    // What was loaded lives on with those who hold it, or is marked as destroyed. Waits for a thread that is reading.
    void Close(bool destroyLoaded = false);

    // Lets go of the assets, those of Resources too, that nobody else holds. Tells in a later frame that it is done.
    static Observable<> UnloadUnused();

private:
    enum class State { Opening, Open, Closed };

    explicit Bundle(Shared<Stream> stream);
    void Opened(List<struct BundleEntry> entries);
    Observable<Shared<Asset>> LoadAny(const Text& address);
    // The item that a reference means: one of its own bundle, or else of the one that was opened first.
    static std::shared_ptr<BundleItem> FindReferred(const Text& address, const BundleItem& from);
    // False when there was nothing to drop.
    bool DropUnused();

    State m_State = State::Opening;
    std::shared_ptr<BundleFile> m_File;
    Dict<Text, std::shared_ptr<BundleItem>> m_Items;
};

} // namespace engine
