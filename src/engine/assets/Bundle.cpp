/*
 * Opens bundles, hands out their assets and releases them. Open has a worker read the index, from
 * which Opened fills m_Items; LoadAny then starts a load for an item or joins the one that is
 * running. The list s_Open serves to resolve references across bundles and to find unused assets.
 * Running loads share the items, so Close marks each one to tell them that its bundle has gone.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/AssetLoad.h"
#include "engine/assets/Resources.h"
#include "engine/async/Subject.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

namespace {

List<Bundle*> s_Open; // oldest first

} // namespace

Bundle::Bundle(Shared<Stream> stream) : m_File(std::make_shared<BundleFile>(std::move(stream))) {}

Shared<Bundle> Bundle::Open(Shared<Stream> stream, uint32_t crc) {
    const std::shared_ptr<Bundle> bundle(new Bundle(std::move(stream)));
    const auto entries = std::make_shared<List<BundleEntry>>();
    RunOnWorker([file = bundle->m_File, entries, crc] { *entries = file->ReadIndex(crc); },
                {Process, [weak = std::weak_ptr(bundle), entries](std::exception_ptr error) {
                     // The weak pointer lets the bundle be released while it is opening. Its index
                     // is then ignored, as it is after Close.
                     const std::shared_ptr<Bundle> bundle = weak.lock();
                     if (!bundle || !bundle->IsOpening()) return;
                     if (!error) return bundle->Opened(std::move(*entries));
                     Log::Warning("A bundle cannot be opened: " + DescribeError(error));
                     bundle->Close();
                 }});
    return bundle;
}

void Bundle::Opened(List<BundleEntry> entries) {
    for (BundleEntry& entry : entries) {
        const auto item = std::make_shared<BundleItem>();
        // Null for an unknown class. The item is kept, and the error is logged only when somebody
        // loads it.
        item->Type = AssetType::Find(entry.Type);
        item->File = m_File;
        item->Entry = std::move(entry);
        m_Items.Put(item->Entry.Address, item);
    }
    m_State = State::Open;
    s_Open.Add(this);
}

std::shared_ptr<BundleItem> Bundle::FindReferred(const Text& address, const BundleItem& from) {
    std::shared_ptr<BundleItem> found;
    for (const Bundle* bundle : s_Open) {
        const std::shared_ptr<BundleItem> item = bundle->m_Items.Get(address);
        // A match in the referring asset's own file replaces an earlier one. If A and B were
        // opened in this order and both contain "Cat", an asset in B gets B's, while one in C,
        // which has none, gets A's.
        if (item && item->Type && (!found || item->File == from.File)) found = item;
    }
    return found;
}

Observable<Shared<Asset>> Bundle::LoadAny(const Text& address) {
    const std::shared_ptr<BundleItem> item = m_Items.Get(address);
    if (item && !item->Type)
        Log::Error("The asset " + address.Str() + " is of the unknown class " + item->Entry.Type.Str());
    else if (item && !item->Object && !item->Load.lock()) AssetLoad::Start(item, &FindReferred);

    const auto answer = std::make_shared<Result<Shared<Asset>>>();
    // Reads the object only when it is called, so it passes on the result of the load, or null if
    // the bundle was closed meanwhile.
    const auto tell = [answer, item] { answer->Next(item ? item->Object : nullptr); };
    const std::shared_ptr<AssetLoad> load = item ? item->Load.lock() : nullptr;
    if (load) load->WhenDone(tell);
    else PostToMain(tell);
    return *answer;
}

void Bundle::Close(bool destroyLoaded) {
    if (m_State == State::Closed) return;
    m_State = State::Closed;
    s_Open.Remove(this);
    // Waits for a read in progress. Parts that are read afterwards fail, and FinishPart skips them
    // because of IsClosed.
    m_File->Close();
    for (const auto& entry : m_Items) {
        BundleItem& item = *entry.Value;
        item.IsClosed = true;
        const Shared<Asset> object = std::exchange(item.Object, nullptr);
        if (object && destroyLoaded) object->m_Destroyed = true;
    }
    m_Items.Clear();
}

bool Bundle::DropUnused() {
    bool dropped = false;
    for (const auto& entry : m_Items) {
        // The item is still needed if it is being loaded, or if an asset being loaded refers to it.
        const std::shared_ptr<BundleItem>& item = entry.Value;
        // Counts of 1 mean that only m_Items holds the item and only the item holds the object.
        // Without an object the count is 0, which mustn't pass as a release, or UnloadUnused would
        // never end.
        if (item.use_count() != 1 || item->Object.Pointer().use_count() != 1) continue;
        item->Object = nullptr;
        dropped = true;
    }
    return dropped;
}

Observable<> Bundle::UnloadUnused() {
    const auto done = std::make_shared<Result<>>();
    PostToMain([done] {
        // Dropping an asset may release others.
        for (bool again = true; again;) {
            again = Resources::DropUnused();
            for (Bundle* bundle : s_Open) again |= bundle->DropUnused();
        }
#ifdef __GLIBC__
        malloc_trim(0); // returns the memory of large textures to the system
#endif
        done->Next();
    });
    return *done;
}

} // namespace engine
