#include "popups/puzzle/StagePlayHearts.h"

#include "analytics/ItemLogs.h"
#include "app/StageContext.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"

COMPONENT(StagePlayHearts, FIELD(Heart), FIELD(Infinity), FIELD(Balloon), FIELD(BalloonText));

namespace {

using Define::Item::Id;

Data::User::Item& Items() { return *Data::UserData::Instance()->mItem; }

void EndPeriod() {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::ActiionLogSaves& logs = *data->mActionLogSaves;
    if (const auto plays = logs.GetInfinitePlayLog(Id::infiniteLife_15)) {
        const int32_t played = std::max(plays->PlayCount, plays->WinCount);
        ActionLog::Send_item_end_infiniteheart({.time = Items().GetInfinityHeartEffectTime(),
                                                .play_cnt = played,
                                                .win_cnt = plays->WinCount,
                                                .lose_cnt = played - plays->WinCount,
                                                .finish_type = Items().GetInfinityHeartEndType(),
                                                .stage_type = logs.mLastStageType,
                                                .ev_id = logs.mLastEventID,
                                                .stage_id = logs.GetLastStageID()});
        logs.ResetInfinitePlayLog(Id::infiniteLife_15);
        data->SaveActionLogs();
    }
    Items().mIsInfinityLifeState = false;
    Items().ClearInfinityLifeTime();
    data->SaveItemData();
}

} // namespace

void StagePlayHearts::Setup() {
    if (Items().mIsInfinityLifeState && !Items().IsInfinityLifeEnable()) EndPeriod();
    m_ShownSeconds = -1;
    Show();
}

void StagePlayHearts::OnUpdate() { Show(); }

void StagePlayHearts::Show() {
    const StageContext& stage = GetStageContext();
    const bool isEndless = Items().mIsInfinityLifeState && stage.mStageType != Define::Stage::StageType::Boss;
    Infinity->SetActive(isEndless);
    Balloon->SetActive(isEndless);
    Heart->SetActive(!isEndless && !stage.IsNoUseHeartStage && !stage.IsSubQuestStage);
    const int64_t seconds = isEndless ? Items().GetInfinityLifeRemineSec() : 0;
    if (!isEndless || std::exchange(m_ShownSeconds, seconds) == seconds) return;
    const Text left = DateTimeUtil::RemainTimeMsg(seconds).Message;
    BalloonText->SetText(left.IsEmpty() ? LocalizeManager::GetWording("COMMON_ITEMREC_PROC0") : left);
}
