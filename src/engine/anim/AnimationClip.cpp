/*
 * Keeps the events of a clip sorted by time, both when code adds one and after the clip is read,
 * and takes the length from the motion if the clip has none.
 */
#include "engine/anim/AnimationClip.h"

#include "engine/assets/DataAsset.h"

namespace engine {

DESCRIBE(AnimationTrack, FIELD(Path), FIELD(Component), FIELD(Field), FIELD(Curves), FIELD(Assets));
DESCRIBE(AnimationClip, FIELD_AS(m_Length, "Length"), FIELD_AS(m_FrameRate, "FrameRate"), FIELD_AS(m_Motion, "Motion"),
         FIELD_AS(m_Tracks, "Tracks"), FIELD_AS(m_Events, "Events"));
DATA_ASSET(AnimationClip);

void AnimationClip::AddEvent(ClipEvent event) {
    // Searches from the end, so an event goes behind those of equal time: 2 added to 1, 2, 3 lands
    // at place 2.
    int place = m_Events.Count();
    while (place > 0 && m_Events[place - 1].Time > event.Time) --place;
    m_Events.Insert(place, std::move(event));
}

void AnimationClip::SetMotion(Shared<BodyMotion> motion) {
    m_Motion = std::move(motion);
    if (m_Motion && m_Length == 0) m_Length = m_Motion->Length();
}

void AnimationClip::AfterRead() {
    if (m_Motion) SetMotion(m_Motion);
    m_Events.Sort([](const ClipEvent& a, const ClipEvent& b) { return a.Time < b.Time; });
}

} // namespace engine
