#pragma once

#include <memory>

namespace engine {

// Tells tasks and waits that they should end. A token made without a source never cancels.
class CancelToken {
public:
    CancelToken() = default;
    // Returns a token that is already cancelled, for owners that are gone.
    static CancelToken Cancelled() { return CancelToken(std::make_shared<const bool>(true)); }

    bool IsCancelled() const { return m_Cancelled && *m_Cancelled; }

private:
    friend class CancelSource;
    explicit CancelToken(std::shared_ptr<const bool> cancelled) : m_Cancelled(std::move(cancelled)) {}

    std::shared_ptr<const bool> m_Cancelled;
};

// Cancels its tokens, once. If it is disposed before that, they are never cancelled.
class CancelSource {
public:
    void Cancel() {
        if (!m_Disposed) *m_Cancelled = true;
    }
    void Dispose() { m_Disposed = true; }
    bool IsCancelled() const { return *m_Cancelled; }
    CancelToken Token() const { return CancelToken(m_Cancelled); }

private:
    std::shared_ptr<bool> m_Cancelled = std::make_shared<bool>(false);
    bool m_Disposed = false;
};

} // namespace engine
