/*
 * Shows the stage number in one of four windows, and a title in stages of the beginner event.
 * SetStage takes its number from the caller and the kind of stage from the global stage context,
 * which the static lookups read too, so they work without an instance. For event stages, SetStage
 * goes on to PaintForEvent, which sets a plain sprite at once and may swap it when an atlas has
 * loaded.
 */
#include "puzzle/hud/StageSign.h"

#include "assets/AddressCatalog.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "design/events/EventBeginnerEventData.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/StageEvent.h"
#include "save/UserData.h"
#include "save/events/EventStageSave.h"
#include "save/player/PlayerMasterQuestData.h"
#include "session/StageContext.h"

COMPONENT(StageSign, FIELD(m_StageNumber), FIELD(m_BeginnerEventTitleText), FIELD(m_WindowNormal), FIELD(m_WindowHard),
          FIELD(m_WindowMaster), FIELD(m_WindowEvent), FIELD(m_PlainEvent));

namespace {

using Kind = Define::Stage::StageType;
using SubQuestType = SubQuestData::Set::SubQuestType;

// The tour types count only together with IsSubQuestStage, so a tour value in SubQuestType alone
// doesn't hide the number.
bool HasNumber(const StageContext& stage) {
    const auto tour = static_cast<SubQuestType>(stage.SubQuestType);
    const bool isTour = tour == SubQuestType::MaterialTour || tour == SubQuestType::LimitedTour;
    return !stage.PuzzleEmergencyValidStage && stage.mStageType != Kind::Boss && !(stage.IsSubQuestStage && isTour);
}

} // namespace

// If several rows have this stage, the last one counts.
Text StageSign::NameOfStage() {
    const StageContext& stage = GetStageContext();
    if (!stage.IsBeginnerEventStage() || !stage.mStage || !ScheduleManager::IsExist()) return "";
    const auto event = ScheduleManager::Instance()->mCurrentSchedule_BeginnerEventData;
    // Without event data, i starts at 0 and the body doesn't run. With 3 rows, i takes the values
    // 2, 1 and 0.
    for (int32_t i = event ? event->StageDataList.Count() : 0; i-- > 0;)
        if (event->StageDataList[i]->StageID == stage.mStage->stageid)
            return LocalizeManager::GetWording(event->StageDataList[i]->StageTitle);
    return "";
}

int32_t StageSign::NumberOfStage() {
    const StageContext& stage = GetStageContext();
    // Comes before the test for events, so the master quest wins if both apply. The ID counts from
    // 0: ID 4 is shown as 5.
    if (stage.IsMasterQuestStage)
        return Data::UserData::Instance()->mPlayer->MasterQuestSaveData->CurrentMasterQuestID + 1;
    const int32_t number = stage.mStage ? stage.mStage->displayid : 0;
    // In event stages, the saved progress replaces displayid. Without a current event or a save,
    // displayid stays as the fallback.
    const StageEvent* event = stage.mStageType == Kind::Event ? StageEvent::Current() : nullptr;
    const auto save = event ? event->Reached() : nullptr;
    return save ? save->CurrentStageDispID : number;
}

// Uses the event's own sign if its atlas has one.
void StageSign::PaintForEvent() {
    // The plain sprite goes first, so that the sign has it during loading and keeps it if there is
    // no address, no catalog entry or no fitting sprite. It also removes the sprite of an earlier
    // event.
    const Ref<Image> sign = m_WindowEvent->GetComponent<Image>();
    sign->SetSprite(m_PlainEvent);
    const StageEvent* event = StageEvent::Current();
    const int32_t id = event ? event->DataId().ValueOr(0) : 0;
    const Text address = id > 0 ? Format(event->Atlas, id) : "";
    if (address.IsEmpty() || !AddressablePseudo::Instance()->GetCatalogByAddress(address)) return;
    const auto paint = [sign](const Shared<SpriteAtlas>& atlas) {
        const Shared<Sprite> own = atlas && atlas->SpriteCount() > 0 ? atlas->GetSprite("StageSign") : nullptr;
        if (own) sign->SetSprite(own);
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(address, {sign, paint}, ResManager::CachePriority::Scene);
}

void StageSign::SetStage(int32_t number) {
    const StageContext& stage = GetStageContext();
    const bool isHard =
        stage.mPuzzleStageParData && stage.mPuzzleStageParData->Difficulty == PuzzleStageData::eDifficluty::HARD;
    // A number of 0 or less counts as no number: all windows close and the label becomes empty.
    const bool hasNumber = HasNumber(stage) && number > 0, isEvent = stage.mStageType == Kind::Event;
    // The order decides when several cases apply: a hard event stage gets the event's window.
    const Ref<SceneObject> window = !hasNumber                 ? nullptr
                                    : stage.IsMasterQuestStage ? m_WindowMaster
                                    : isEvent                  ? m_WindowEvent
                                    : isHard                   ? m_WindowHard
                                                               : m_WindowNormal;
    for (const Ref<SceneObject>& each : {m_WindowNormal, m_WindowHard, m_WindowMaster, m_WindowEvent})
        if (each) each->SetActive(each == window);
    // In a master quest stage of type Event, the chosen window is the master's, so the event's
    // sign isn't painted.
    if (window && isEvent && window == m_WindowEvent) PaintForEvent();
    m_StageNumber->SetText(hasNumber ? ToText(number) : Text());
    if (m_BeginnerEventTitleText) m_BeginnerEventTitleText->SetText(NameOfStage());
}
