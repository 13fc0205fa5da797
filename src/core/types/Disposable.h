#pragma once

#include "core/Prelude.h"
#include "engine/async/Subject.h"

namespace Types {

// Base of plain objects that are given up once, by Dispose() or at their end, and tell others of it.
class Disposable {
public:
    Disposable() = default;
    virtual ~Disposable() { End(false); }
    Disposable(const Disposable&) = delete;
    Disposable& operator=(const Disposable&) = delete;

    virtual void Dispose() { End(true); }

    // Only for Dispose(), and for any end. Absent afterwards.
    Observable<> OnDisposeManaged() const { return m_Disposed ? Observable<>() : Observable<>(m_OnDisposeManaged); }
    Observable<> OnDisposeUnManaged() const { return m_Disposed ? Observable<>() : Observable<>(m_OnDisposeUnManaged); }

private:
    void End(bool disposing);

    bool m_Disposed = false;
    Subject<> m_OnDisposeManaged;
    Subject<> m_OnDisposeUnManaged;
};

} // namespace Types
