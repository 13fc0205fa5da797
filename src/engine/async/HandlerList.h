#pragma once

#include "engine/async/Closure.h"
#include "engine/async/Owner.h"
#include "engine/async/Subscription.h"

#include <vector>

namespace engine::detail {

// One stored handler.
struct Handler {
    Handler(Owner owner, Closure code, bool once = false) : Belongs(owner), Code(std::move(code)), Once(once) {}
    ~Handler() { Silence(); }

    bool IsSilent() const { return Silenced || !Belongs.IsPresent(); }
    // It is not called again, and its captures are freed as soon as it does not run.
    void Silence();
    // Runs call(handler). An error is logged and goes no further.
    template <class F>
    void Run(const F& call) {
        Run([](const void* context, Handler& handler) { (*static_cast<const F*>(context))(handler); }, &call);
    }
    void Run(void (*call)(const void* context, Handler& handler), const void* context);

    Owner Belongs;
    Closure Code;
    std::function<void()> WhenOver; // called once, when it is silent
    uint16_t Running = 0;
    bool Once;
    bool Silenced = false;
};

// Handlers in the order of their coming. A call goes over the ones that are there when it begins, whatever they do
// to the list or to its owner meanwhile. Copies share their entries until one of them changes.
class HandlerList {
public:
    void Add(std::shared_ptr<Handler> handler);
    Subscription Add(const Owner& owner, Closure&& code, bool once = false);
    void AddAll(const HandlerList& more);
    // The newest one that is this method of this object.
    bool Remove(const Owner& owner, const Closure& method);
    bool Contains(const Owner& owner, const Closure& method) const { return Find(owner, method) >= 0; }
    void Clear() { m_Entries.reset(); }
    bool IsEmpty() const;
    // Of the first handler that is left, or none.
    Ref<Object> FirstOwner() const;

    // Runs call(handler) for each.
    template <class F>
    void Call(const F& call) const {
        if (m_Entries)
            Run([](const void* context, Handler& handler) { (*static_cast<const F*>(context))(handler); }, &call);
    }

private:
    struct Entries {
        std::vector<std::shared_ptr<Handler>> All;
        int Running = 0;

        void DropSilent();
    };

    int Find(const Owner& owner, const Closure& method) const;
    void Run(void (*call)(const void* context, Handler& handler), const void* context) const;
    // The entries for a change: those of this list alone, which no call walks.
    std::vector<std::shared_ptr<Handler>>& Change();

    std::shared_ptr<Entries> m_Entries;
};

} // namespace engine::detail
