/*
 * Keeps a cancel source per key for the tasks of a component, and hands out tween ids that are
 * unique across all components. A source stays in the list until its key is cancelled or replaced,
 * and the destructor cancels those that are left.
 */
#include "core/types/ComponentEx.h"

#include "core/define/Common.h"
#include "engine/values/Random.h"
#include "engine/values/Static.h"

namespace Types {

namespace {
// Ids in use. An id stays reserved until RemoveTweenId is called with it.
Static<Set<int>> s_TweenIds;
}

ComponentEx::~ComponentEx() {
    for (auto& [key, source] : m_CancelList) source.Cancel();
}

ComponentEx::KeyedToken ComponentEx::GetCancellationToken() {
    // With the keys "0" and "2" in use, this picks "1". CancelAsync frees a number for reuse.
    int number = 0;
    while (m_CancelList.Contains(Text(std::to_string(number)))) ++number;
    const Text key = std::to_string(number);
    return {key, GetCancellationToken(key)};
}

CancelToken ComponentEx::GetCancellationToken(const Text& key, bool force_replace, bool cancel_on_replace) {
    // A new token would never be cancelled.
    if (!IsLive()) return CancelToken::Cancelled();
    if (CancelSource* present = m_CancelList.Find(key)) {
        if (!force_replace) return present->Token();
        // Without this, the old source leaves the list uncancelled, and neither CancelAsync nor
        // the destructor can reach it any more.
        if (cancel_on_replace) present->Cancel();
    }
    return m_CancelList.Put(key, CancelSource()).Token();
}

void ComponentEx::CancelAsync(const Text& key) {
    // Cancels before removing, because the pointer refers to the entry in the list.
    if (CancelSource* source = m_CancelList.Find(key)) source->Cancel();
    m_CancelList.Remove(key);
}

int ComponentEx::NewTweenId() {
    int id;
    // Draws again while the id is already taken.
    do id = Random::Range(0, 2147483647);
    while (!s_TweenIds.Add(id));
    return id;
}

int ComponentEx::RemoveTweenId(int id) {
    s_TweenIds.Remove(id);
    return Define::Common::TWEEN_ID_NONE;
}

} // namespace Types
