/*
 * Stores handlers and calls them in order, while they may change the list they are in. Copies of a
 * list and running calls share the entries, so Change makes a new vector before altering one that
 * is in use elsewhere. The handlers themselves are shared by pointer, so silencing one ends it in
 * all copies. Silent handlers are skipped at once but taken out later, when the vector is full or
 * a call ends.
 */
#include "engine/async/HandlerList.h"

#include "engine/files/Log.h"

namespace engine::detail {

void Handler::Silence() {
    Silenced = true;
    if (Running) return;
    Code.Release();
    // Taken out before the call, so that later passes through here, from Run or the destructor,
    // don't notify twice.
    if (const auto notify = std::exchange(WhenOver, nullptr)) notify();
}

void Handler::Run(void (*call)(const void* context, Handler& handler), const void* context) {
    ++Running;
    try {
        call(context, *this);
    } catch (...) {
        Log::Error("A handler of " + Belongs.Describe() + " failed: " + DescribeError(std::current_exception()));
    }
    // Silence left the captures alone while the handler ran; the outermost run now finishes that.
    if (--Running == 0 && Silenced) Silence();
}

void HandlerList::Entries::DropSilent() {
    // The captures are destroyed last, since their destructors may call this list again.
    std::vector<std::shared_ptr<Handler>> kept;
    for (const auto& handler : All)
        if (!handler->IsSilent()) kept.push_back(handler);
    All.swap(kept);
}

void HandlerList::Add(std::shared_ptr<Handler> handler) {
    auto& all = Change();
    // Makes room by dropping silent handlers first, so that a list with short-lived owners doesn't
    // keep growing.
    if (all.size() == all.capacity()) m_Entries->DropSilent();
    all.push_back(std::move(handler));
}

Subscription HandlerList::Add(const Owner& owner, Closure&& code, bool once) {
    const auto handler = std::make_shared<Handler>(owner, std::move(code), once);
    Add(handler);
    return Subscription(handler);
}

void HandlerList::AddAll(const HandlerList& more) {
    if (!more.m_Entries) return;
    const auto added = more.m_Entries; // more may be this list
    // The extra pointer makes Change copy in that case, so insert never reads from the vector it
    // is growing.
    auto& all = Change();
    all.insert(all.end(), added->All.begin(), added->All.end());
}

bool HandlerList::Remove(const Owner& owner, const Closure& method) {
    const int index = Find(owner, method);
    if (index < 0) return false;
    auto& all = Change();
    all.erase(all.begin() + index);
    return true;
}

bool HandlerList::IsEmpty() const {
    if (!m_Entries) return true;
    for (const auto& handler : m_Entries->All)
        if (!handler->IsSilent()) return false;
    return true;
}

Ref<Object> HandlerList::FirstOwner() const {
    if (!m_Entries) return nullptr;
    for (const auto& handler : m_Entries->All)
        if (!handler->IsSilent()) return handler->Belongs.GetObject();
    return nullptr;
}

int HandlerList::Find(const Owner& owner, const Closure& method) const {
    if (!m_Entries) return -1;
    for (int i = static_cast<int>(m_Entries->All.size()) - 1; i >= 0; --i) {
        const Handler& handler = *m_Entries->All[i];
        if (!handler.IsSilent() && handler.Belongs == owner && handler.Code.IsSame(method)) return i;
    }
    return -1;
}

std::vector<std::shared_ptr<Handler>>& HandlerList::Change() {
    if (!m_Entries) m_Entries = std::make_shared<Entries>();
    else if (m_Entries.use_count() > 1) m_Entries = std::make_shared<Entries>(Entries{m_Entries->All});
    return m_Entries->All;
}

void HandlerList::Run(void (*call)(const void* context, Handler& handler), const void* context) const {
    // A handler may free this list with its owner; the entries stay until the call is over.
    const auto entries = m_Entries;
    bool silent = false;
    ++entries->Running;
    for (const auto& handler : entries->All) {
        if (!handler->IsSilent()) {
            // A handler for one call is silenced before it runs, so that a nested call skips it.
            handler->Silenced = handler->Once;
            handler->Run(call, context);
        }
        silent |= handler->IsSilent();
    }
    // Nested calls may walk the same vector, so only the last one to end drops handlers from it.
    if (--entries->Running == 0 && silent) entries->DropSilent();
}

} // namespace engine::detail
