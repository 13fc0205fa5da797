#include "island/sections/IslandSection0015Controller.h"

#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryLine.h"
#include "guide/stories/StoryStage.h"
#include "island/companions/MewkinBaseController.h"
#include "island/facilities/FacilityBaseController.h"

COMPONENT(IslandSection0015Controller, BASE(IslandSectionBaseController), FIELD(UniqueSectionObjectInfoList),
          FIELD(RotateTableOff2OnObject), FIELD(RotateTableOn2OffObject), FIELD_AS(m_Fishing, "Fishing"));
DESCRIBE(IslandSection0015Controller::UniqueObjectInfo0015, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));

using Step = IslandSection0015Controller::UniqueTypeStory;

void IslandSection0015Controller::Init() {
    IslandSectionBaseController::Init();
    for (const Shared<UniqueObjectInfo0015>& info : UniqueSectionObjectInfoList) StartTask(this, info->Init());
}

// Each step brings the thing with its number.
Task<> IslandSection0015Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*ipc*/) {
    const Shared<UniqueObjectInfo0015>* const info = UniqueSectionObjectInfoList.Find(
        [=](const Shared<UniqueObjectInfo0015>& one) { return static_cast<int32_t>(one->ObjectType) == param; });
    if (info) co_await (*info)->CreateCommonEvent(true);
}

Task<> IslandSection0015Controller::UniquePerformForStory(StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<Story3DCharacterBase> character = stage ? stage->Get3DCharacter(line, 2) : nullptr;
    const auto who = character ? character->GetSceneObject()->GetComponent<MewkinBaseController>(Search::Below)
                               : Ref<MewkinBaseController>();
    const auto command = static_cast<Step>(line.Int(1, -1));
    std::exchange(NowRoutine, {}).Stop();
    switch (command) {
        case Step::FISHING_START:
        case Step::FISHING_HIT:
        case Step::FISHING_END: Fish(command, who, line.Int(3, -1)); break;
        case Step::FISHING_DELETE:
            if (m_Fishing) m_Fishing->FishAndRodDelete(who);
            break;
        case Step::CHANGE_TABLE_ROTATE: ChangeTableRotate(); break;
        case Step::SAKURA_OFF: SakuraOff(); break;
    }
    co_return;
}

void IslandSection0015Controller::Fish(Step step, const Ref<MewkinBaseController>& who, int32_t fish) {
    using Catch = Fishing::Catch;
    if (!m_Fishing || !who) return;
    const Catch caught = fish == 0 ? Catch::Small : fish == 2 ? Catch::Big : Catch::Normal;
    NowRoutine = StartRoutine(step == Step::FISHING_START ? Fishing::FishingStart(m_Fishing, who)
                              : step == Step::FISHING_HIT ? Fishing::FishingHit(m_Fishing, who)
                                                          : Fishing::FishingEnd(m_Fishing, who, caught, true));
}

void IslandSection0015Controller::ChangeTableRotate() {
    if (!RotateTableOff2OnObject || !RotateTableOn2OffObject) return;
    for (const Shared<UniqueObjectInfo0015>& info : UniqueSectionObjectInfoList)
        if (const Ref<SceneObject> object = info->UniqueObject()) object->SetActive(false);
    RotateTableOff2OnObject->SetActive(true);
    RotateTableOn2OffObject->SetActive(false);
}

void IslandSection0015Controller::SakuraOff() {
    if (!FacilityController) return;
    for (const auto& place : FacilityController->ExecutePosList) {
        if (!place->DummyAgent || !place->DummyAgent->IsActive()) continue;
        place->IsUsed = place->IsUsedDummy = false;
        place->DummyAgent->SetActive(false);
    }
}
