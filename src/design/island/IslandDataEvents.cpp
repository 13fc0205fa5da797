/*
 * Finds steps in progressList by the kind of event they carry and gives back their ids, parameters
 * or data. The searches before or after an id first turn it into a position with
 * GetGreaderProgressIndexFromId and walk the list from there, so their results depend on the order
 * of the list. Where a number is looked up in the steps, -1 means that nothing was found. The last
 * two methods go from an object in the scene to the step it stands under.
 */
#include "core/extensions/SceneObjectExtensions.h"
#include "design/island/IslandData.h"

using ProgressData = IslandData::ProgressData;

int32_t IslandData::GetProgressIdFromStoryId(int32_t storyId) const {
    const auto* found = progressList.Find([storyId](const Shared<ProgressData>& step) {
        return step->eventlist.Find([storyId](const ProgressEvent& event) {
            // The type has to be checked along with the parameter, because the same number can
            // mean something else in another kind of event, such as the id of a reward.
            const bool isStory =
                event.eventtypeid == eProgressType::IslandStory || event.eventtypeid == eProgressType::ForceIslandStory;
            return isStory && event.param == storyId;
        });
    });
    return found ? (*found)->id : -1;
}

int32_t IslandData::GetFirstEventProgress(eProgressType kind) const {
    const auto* found = progressList.Find([kind](const Shared<ProgressData>& step) { return step->FindEvent(kind); });
    return found ? (*found)->id : -1;
}

// The step at the start position counts, too, while GetPreviousEventProgress begins one before it.
// For position 4, this method looks at 4, 5 and so on, the other at 3, 2, 1 and 0. A negative
// position skips the loop and gives -1.
int32_t IslandData::GetNextEventProgress(eProgressType kind, int32_t id) const {
    const int32_t start = GetGreaderProgressIndexFromId(id);
    for (int32_t position = start; position >= 0 && position < progressList.Count(); ++position)
        if (progressList[position]->FindEvent(kind)) return progressList[position]->id;
    return -1;
}

int32_t IslandData::GetNextEventProgressParam(eProgressType kind, int32_t id) const {
    const int32_t next = GetNextEventProgress(kind, id);
    return next == -1 ? -1 : GetCurrentEventProgressParam(kind, next);
}

int32_t IslandData::GetPreviousEventProgress(eProgressType kind, int32_t id) const {
    for (int32_t position = GetGreaderProgressIndexFromId(id) - 1; position >= 0; --position) {
        const ProgressData& step = *progressList[position];
        // Steps with a negative id are passed over, so a negative result can only mean that there
        // is no such step.
        if (step.id >= 0 && step.FindEvent(kind)) return step.id;
    }
    return -1;
}

// A result of -1 can mean that the step is missing, that it has no such event or that the
// parameter itself is -1.
int32_t IslandData::GetCurrentEventProgressParam(eProgressType kind, int32_t id) const {
    const Shared<ProgressData> step = GetProgressDataFromId(id);
    const ProgressEvent* event = step ? step->FindEvent(kind) : nullptr;
    return event ? event->param : -1;
}

List<Shared<ProgressData>> IslandData::GetEventProgressDataList(eProgressType kind) const {
    List<Shared<ProgressData>> found = progressList;
    found.RemoveIf([kind](const Shared<ProgressData>& step) { return !step->FindEvent(kind); });
    return found;
}

// Adds a step once per matching event, so a step with two events of this kind appears twice, here
// and in GetEventProgressList. The overload without ids lists it once. The step endId itself is
// left out.
List<Shared<ProgressData>> IslandData::GetEventProgressDataList(eProgressType kind, int32_t id, int32_t endId) const {
    auto found = List<Shared<ProgressData>>::Empty();
    const int32_t bound = std::min(endId, progressList.Count() - 1);
    const int32_t start = GetGreaderProgressIndexFromId(id);
    for (int32_t position = start; position >= 0 && position < progressList.Count(); ++position) {
        const Shared<ProgressData>& step = progressList[position];
        if (step->id >= bound) break;
        for (const ProgressEvent& event : step->eventlist)
            if (event.eventtypeid == kind) found.Add(step);
    }
    return found;
}

List<int32_t> IslandData::GetEventProgressList(eProgressType kind, int32_t id, int32_t endId) const {
    auto ids = List<int32_t>::Empty();
    for (const Shared<ProgressData>& step : GetEventProgressDataList(kind, id, endId)) ids.Add(step->id);
    return ids;
}

// For "Root/Progress/Step_12/House/Door", the object's own name is cut off first, then "Step_12"
// is taken from behind "Progress/". An object directly under Progress gives an empty text, because
// the cut removes the slash that the search needs. The views point into path, which must therefore
// outlive them.
Text IslandData::GetProgressObjectNameFromHierarchePath(const Ref<SceneObject>& object) {
    constexpr std::string_view Steps = "Progress/";
    const Text path = GetHierarchyName(object);
    const std::string_view above = path.View().substr(0, path.View().rfind('/'));
    const size_t start = above.find(Steps);
    if (start == std::string_view::npos) return "";
    const std::string_view below = above.substr(start + Steps.size());
    return below.substr(0, below.find('/'));
}

int32_t IslandData::GetProgressIdFromHierarchePath(const Ref<SceneObject>& object) const {
    return GetProgressIdFromObjectName(GetProgressObjectNameFromHierarchePath(object));
}
