/*
 * Implements the handle: each call checks for a core and passes the request on to it. Copies of a
 * handle share one core, so a setting made through one applies to all. Setters return the handle
 * even when it is empty, which keeps chained calls valid.
 */
#include "engine/tween/Tween.h"

#include "engine/objects/Lifecycle.h"
#include "engine/tween/TweenCore.h"
#include "engine/tween/Tweens.h"

namespace engine {

Tween::Tween(const Owner& target, std::unique_ptr<Motion> motion, float seconds)
    : m_Core(std::make_shared<detail::TweenCore>(target, std::move(motion), seconds)) {
    // Registers the core once it is owned by a shared pointer, so the list and the handle refer to
    // the same one.
    detail::AddTween(m_Core);
}

// An empty handle is neither running nor complete, so co_await on it doesn't wait.
bool Tween::IsRunning() const { return m_Core && m_Core->IsRunning(); }
bool Tween::IsComplete() const { return m_Core && m_Core->IsComplete(); }

Tween& Tween::SetDelay(float seconds) {
    if (m_Core) m_Core->Delay = seconds;
    return *this;
}

Tween& Tween::SetEase(Ease ease) {
    if (m_Core) m_Core->EasedBy = ease;
    return *this;
}

Tween& Tween::SetEase(Curve ease) {
    if (m_Core) m_Core->EaseCurve = std::make_unique<Curve>(std::move(ease));
    return *this;
}

Tween& Tween::SetClock(Clock clock) {
    if (m_Core) m_Core->Timed = clock;
    return *this;
}

Tween& Tween::SetTimeScale(float scale) {
    if (m_Core) m_Core->TimeScale = scale;
    return *this;
}

Tween& Tween::SetLoops(int count, Loops kind) {
    if (m_Core) {
        // Zero rounds become one. Negative counts pass unchanged, as -1 means endless.
        m_Core->Count = count == 0 ? 1 : count;
        m_Core->Kind = kind;
    }
    return *this;
}

Tween& Tween::SetRelative() {
    if (m_Core) m_Core->Relative = true;
    return *this;
}

Tween& Tween::SetBySpeed() {
    if (m_Core) m_Core->BySpeed = true;
    return *this;
}

Tween& Tween::SetId(TweenKey id) {
    if (m_Core) m_Core->Id = std::move(id);
    return *this;
}

Tween& Tween::BindTo(const Owner& owner) {
    // Holds one owner besides the target; a second call replaces the first.
    if (m_Core) m_Core->Bound = std::make_unique<Owner>(owner);
    return *this;
}

Tween& Tween::CompleteOnDisable(Ref<SceneObject> object) {
    // Installs the hook on first use; later calls store the same function again.
    Lifecycle::s_WhenDeactivated = &detail::CompleteTweensWithout;
    if (m_Core) m_Core->CompletedWithout = object;
    return *this;
}

void Tween::Complete() {
    if (m_Core) m_Core->Complete();
}

void Tween::Kill() {
    if (m_Core) m_Core->Kill();
}

void Tween::Restart(float delay) {
    if (m_Core) m_Core->Restart(delay);
}

Tween& Tween::Add(Moment moment, const Owner& owner, detail::Closure&& handler) {
    // The moment is the index into Handlers, so the order of the enum matters.
    if (m_Core) m_Core->Handlers[static_cast<int>(moment)].Add(owner, std::move(handler));
    return *this;
}

} // namespace engine
