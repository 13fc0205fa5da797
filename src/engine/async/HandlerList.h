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
    // Stops further calls. The captures are destroyed as soon as the handler isn't running.
    void Silence();
    // Runs call(handler). An error in it is logged and not passed on.
    template <class F>
    void Run(const F& call) {
        Run([](const void* context, Handler& handler) { (*static_cast<const F*>(context))(handler); }, &call);
    }
    void Run(void (*call)(const void* context, Handler& handler), const void* context);

    Owner Belongs;
    Closure Code;
    std::function<void()> WhenOver; // called once, when the handler has been silenced
    uint16_t Running = 0;
    bool Once;
    bool Silenced = false;
};

// Handlers in the order in which they were added. A call goes to the handlers that existed when it began, whatever they
// do to the list or its owner. Copies share their entries until one of them changes.
class HandlerList {
public:
    void Add(std::shared_ptr<Handler> handler);
    Subscription Add(const Owner& owner, Closure&& code, bool once = false);
    void AddAll(const HandlerList& more);
    // Removes the newest handler that is this method of this object.
    bool Remove(const Owner& owner, const Closure& method);
    bool Contains(const Owner& owner, const Closure& method) const { return Find(owner, method) >= 0; }
    void Clear() { m_Entries.reset(); }
    bool IsEmpty() const;
    // Returns the owner of the first handler that still has one, or null.
    Ref<Object> FirstOwner() const;

    // Runs call(handler) for each handler.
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
    // Returns the entries for a change. Copies them first if another list or a running call uses them.
    std::vector<std::shared_ptr<Handler>>& Change();

    std::shared_ptr<Entries> m_Entries;
};

} // namespace engine::detail
