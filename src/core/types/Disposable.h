#pragma once

#include "core/Prelude.h"
#include "engine/async/Subject.h"

namespace Types {

// Base of plain objects that can be disposed once, by Dispose() or by their destructor, and notify subscribers.
class Disposable {
public:
    Disposable() = default;
    virtual ~Disposable() { End(false); }
    Disposable(const Disposable&) = delete;
    Disposable& operator=(const Disposable&) = delete;

    virtual void Dispose() { End(true); }

    // OnDisposeManaged fires only for Dispose(), and OnDisposeUnManaged also for the destructor. Both return null once
    // the object is disposed.
    Observable<> OnDisposeManaged() const { return m_Disposed ? Observable<>() : Observable<>(m_OnDisposeManaged); }
    Observable<> OnDisposeUnManaged() const { return m_Disposed ? Observable<>() : Observable<>(m_OnDisposeUnManaged); }

private:
    void End(bool disposing);

    bool m_Disposed = false;
    Subject<> m_OnDisposeManaged;
    Subject<> m_OnDisposeUnManaged;
};

} // namespace Types
