/*
 * Runs the section with the turning table. Init chooses which of two table objects shows, judging
 * by the progress of the listed objects. Each story line goes both to the fishing story and to
 * this section's own two commands, and Clear applies the results of both commands at once.
 */
#include "island/sections/IslandSection0015Controller.h"

#include "guide/stories/StoryLine.h"
#include "island/facilities/FacilityBaseController.h"

COMPONENT(IslandSection0015Controller, BASE(IslandSectionBaseController), FIELD(UniqueSectionObjectInfoList),
          FIELD(RotateTableOff2OnObject), FIELD(RotateTableOn2OffObject), FIELD_AS(m_Fishing, "Fishing"));
DESCRIBE(IslandSection0015Controller::UniqueObjectInfo0015, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));

using Step = IslandSection0015Controller::UniqueTypeStory;

void IslandSection0015Controller::Init() {
    IslandSectionBaseController::Init();
    for (const Shared<UniqueObjectInfo0015>& info : UniqueSectionObjectInfoList) StartTask(this, info->Init());
    // Once a story has let the table turn, it does so for good.
    const bool isTurning = UniqueSectionObjectInfoList.Find(
        [](const Shared<UniqueObjectInfo0015>& one) { return one->HasReachedEnd() && !one->IsExistProgress(); });
    // The two tables are always set to opposite states here, so just one of them shows.
    if (RotateTableOff2OnObject) RotateTableOff2OnObject->SetActive(isTurning);
    if (RotateTableOn2OffObject) RotateTableOn2OffObject->SetActive(!isTurning);
}

// Shows the object whose type has this number.
Task<> IslandSection0015Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*ipc*/) {
    // Only the first object of this type is shown, and a number without a match does nothing.
    const Shared<UniqueObjectInfo0015>* const info = UniqueSectionObjectInfoList.Find(
        [=](const Shared<UniqueObjectInfo0015>& one) { return static_cast<int32_t>(one->ObjectType) == param; });
    if (info) co_await (*info)->CreateCommonEvent(true);
}

Task<> IslandSection0015Controller::UniquePerformForStory(StoryLine line) {
    using enum Fishing::Catch;
    m_Story.Play(*this, m_Fishing, line, {Small, Normal, Big});
    const auto command = static_cast<Step>(line.Int(1, -1));
    if (command == Step::CHANGE_TABLE_ROTATE) ChangeTableRotate();
    if (command == Step::SAKURA_OFF) SakuraOff();
    co_return;
}

// Both calls only set states, so it makes no difference if the story has already carried out one
// of the commands.
void IslandSection0015Controller::Clear() {
    ChangeTableRotate();
    SakuraOff();
}

void IslandSection0015Controller::ChangeTableRotate() {
    // Both tables are needed. With one missing, nothing is hidden, as there would be no full
    // replacement.
    if (!RotateTableOff2OnObject || !RotateTableOn2OffObject) return;
    for (const Shared<UniqueObjectInfo0015>& info : UniqueSectionObjectInfoList)
        if (const Ref<SceneObject> object = info->UniqueObject()) object->SetActive(false);
    RotateTableOff2OnObject->SetActive(true);
    RotateTableOn2OffObject->SetActive(false);
}

void IslandSection0015Controller::SakuraOff() {
    if (!FacilityController) return;
    for (const auto& place : FacilityController->ExecutePosList) {
        // Only places with an active dummy are released; the others keep their IsUsed as it is.
        if (!place->DummyAgent || !place->DummyAgent->IsActive()) continue;
        place->IsUsed = place->IsUsedDummy = false;
        place->DummyAgent->SetActive(false);
    }
}
