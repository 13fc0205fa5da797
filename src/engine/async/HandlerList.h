#pragma once

#include "engine/async/Closure.h"
#include "engine/async/Owner.h"

#include <vector>

namespace engine::detail {

struct Handler {
    Handler(Owner owner, Closure code, bool once) : Belongs(owner), Code(std::move(code)), Once(once) {}

    bool IsSilent() const { return Silenced || !Belongs.IsPresent(); }
    // It is not called again, and its captures are freed as soon as it does not run.
    void Silence();

    Owner Belongs;
    Closure Code;
    bool Once;
    bool Silenced = false;
    uint16_t Running = 0;
};

// Handlers in the order of their coming. A call goes over the ones that are there when it begins, whatever they do
// to the list or to its owner meanwhile. Copies share their entries until one of them changes.
class HandlerList {
public:
    std::shared_ptr<Handler> Add(Owner owner, Closure code, bool once = false);
    void AddAll(const HandlerList& more);
    // The newest one that is this method of this object.
    bool Remove(const Owner& owner, const Closure& method);
    bool Contains(const Owner& owner, const Closure& method) const { return Find(owner, method) >= 0; }
    void Clear() { m_Entries.reset(); }
    bool IsEmpty() const;

    // Runs call(closure) for each. An error is logged, and the next one follows.
    template <class F>
    void Call(const F& call) const {
        if (m_Entries) Run([](const void* context, Closure& code) { (*static_cast<const F*>(context))(code); }, &call);
    }

private:
    struct Entries {
        std::vector<std::shared_ptr<Handler>> All;
        int Running = 0;

        void DropSilent();
    };

    int Find(const Owner& owner, const Closure& method) const;
    void Run(void (*call)(const void* context, Closure& code), const void* context) const;
    // The entries for a change: those of this list alone, which no call walks.
    std::vector<std::shared_ptr<Handler>>& Change();

    std::shared_ptr<Entries> m_Entries;
};

} // namespace engine::detail
