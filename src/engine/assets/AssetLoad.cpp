/*
 * Loads an asset with its references in three stages: Collect walks the references and creates the
 * readers, Decode parses each file on a worker thread, and Finish builds the objects on the main
 * thread. The counter m_Open joins the stages, and whoever brings it to 0 posts Finish. Items
 * refer to the load only weakly, so the queued lambdas keep it alive.
 */
#include "engine/assets/AssetLoad.h"

#include "engine/async/WorkerPool.h"
#include "engine/files/Log.h"
#include "engine/frame/MainQueue.h"

namespace engine {

namespace {

// Limits the nesting of references, since loading and destroying assets is recursive.
constexpr int c_MostNesting = 1000;

} // namespace

void AssetLoad::Start(const std::shared_ptr<BundleItem>& item, const Finder& find) {
    const auto load = std::make_shared<AssetLoad>();
    load->Collect(item, find);
    for (Part& part : load->m_Parts) {
        if (part.Item->Entry.Size == 0) continue;
        ++load->m_Open;
        RunOnWorker([load, &part] { load->Decode(part); });
    }
    // Gives back the initial count of 1. Until then a fast worker can't bring the counter to 0
    // while parts are still being started.
    load->OneDone();
}

// Adds a part after those it refers to, so that Finish meets referenced assets first. In a circle,
// Load already points to this object, so the recursion stops there.
void AssetLoad::Collect(const std::shared_ptr<BundleItem>& item, const Finder& find, int depth) {
    Part part{item, item->Type->MakeReader(), {}, nullptr};
    item->Object = part.Reader->Begin();
    item->Load = weak_from_this();
    for (const Text& address : item->Entry.References) {
        const std::shared_ptr<BundleItem> other = find(address, *item);
        if (!other || (depth == c_MostNesting && !other->Object)) continue; // loads the asset without this reference
        part.References.Put(address, other);
        const std::shared_ptr<AssetLoad> earlier = other->Load.lock();
        if (!earlier && !other->Object) {
            Collect(other, find, depth + 1);
        } else if (earlier && earlier.get() != this) {
            // Another load already has this asset, so this one waits for it instead of decoding
            // the file twice.
            ++m_Open;
            earlier->WhenDone([self = shared_from_this()] { self->OneDone(); });
        }
    }
    m_Parts.push_back(std::move(part));
}

void AssetLoad::Decode(Part& part) {
    try {
        part.Reader->Decode(part.Item->File->Read(part.Item->Entry));
    } catch (...) {
        part.Error = std::current_exception();
    }
    OneDone();
}

void AssetLoad::OneDone() {
    if (--m_Open == 0) PostToMain([self = shared_from_this()] { self->Finish(); });
}

void AssetLoad::Finish() {
    // Moved to a local variable, because this object may be released by a worker thread, but assets must be destroyed
    // on the main thread.
    const std::vector<Part> parts = std::move(m_Parts);
    for (const Part& part : parts) FinishPart(part);
    // Cleared before the callbacks, so that they see these items as finished and not as loading.
    for (const Part& part : parts) part.Item->Load.reset();
    for (const auto& call : std::exchange(m_WhenDone, {})) call();
}

void AssetLoad::FinishPart(const Part& part) {
    BundleItem& item = *part.Item;
    if (item.IsClosed) return;
    const std::string& address = item.Entry.Address.Str();
    try {
        if (part.Error) std::rethrow_exception(part.Error);
        Dict<Text, Shared<Asset>> links;
        for (const Text& reference : item.Entry.References) {
            const std::shared_ptr<BundleItem> other = part.References.Get(reference);
            if (other && other->Object) links.Put(reference, other->Object);
            else Log::Warning("The asset " + address + " does without " + reference.Str() + ", which is not loaded");
        }
        item.Object = part.Reader->Finish(AssetLinks(std::move(links)));
        item.Object->SetName(item.Entry.Address);
    } catch (...) {
        Log::Error("The asset " + address + " cannot be loaded: " + DescribeError(std::current_exception()));
        // Also removes the empty object from Begin, so callers get null and a later request starts
        // a new load.
        item.Object = nullptr;
    }
}

} // namespace engine
