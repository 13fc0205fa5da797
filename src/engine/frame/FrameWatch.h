#pragma once

#include <atomic>
#include <cstdint>
#include <memory>

namespace engine {

// While it exists, it reports frames that hang, with what they are doing. Otherwise a hang would leave no trace.
class FrameWatch {
public:
    explicit FrameWatch(double seconds = 5);
    ~FrameWatch();
    FrameWatch(const FrameWatch&) = delete;

    // Names what is running while the Mark exists. The text must be static.
    class Mark {
    public:
        Mark(const char* owner, const char* handler)
            : m_Owner(s_Owner.load(Relaxed)), m_Handler(s_Handler.load(Relaxed)) {
            s_Owner.store(owner, Relaxed);
            s_Handler.store(handler, Relaxed);
        }
        ~Mark() {
            s_Owner.store(m_Owner, Relaxed);
            s_Handler.store(m_Handler, Relaxed);
        }
        Mark(const Mark&) = delete;

    private:
        const char* m_Owner;
        const char* m_Handler;
    };

    // Created at the start of a frame and destroyed at its end.
    struct Frame {
        Frame() { ++s_Turns; }
        ~Frame() { ++s_Turns; }
        Frame(const Frame&) = delete;
    };

private:
    static constexpr std::memory_order Relaxed = std::memory_order_relaxed;
    static inline std::atomic<const char*> s_Owner = "", s_Handler = "";
    static inline std::atomic<uint64_t> s_Turns = 0; // odd during a frame

    struct Watcher;
    std::unique_ptr<Watcher> m_Watcher;
};

} // namespace engine
