#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "design/events/EventFashionFortuneData.h"
#include "events/frame/ScreenEvent.h"
#include "save/UserData.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

// Players open boxes in grandmother's attic, some of them with clothes. Won stages of the city bring the buttons that
// they cost.

namespace {

struct FashionFortune : ScreenEvent<&ScheduleManager::mCurrentSchedule_FashionFortuneData,
                                    &ScheduleManager::mCurrentSave_FashionFortune> {
    FashionFortune() : ScreenEvent(Type::FASHIONFORTUNE, "FashionFortune", Define::Stage::EventType::FashionFortune) {}

    void Begin() const override {
        const int32_t points = Design()->BaseData->FortunePointStartNum;
        Data::User::Item& items = *Data::UserData::Instance()->mItem;
        items.SetFashionFortunePoint(points);
        items.SetFashionFortuneKey(0);
        items.SetFashionFortuneLoupe(0);
        Reached()->TotalGetFortunePointCount = points;
    }
    void Welcome() const override {
        const int32_t points = Data::UserData::Instance()->mItem->FashionFortunePoint();
        if (points < 1) return;
        ActionLog::Send_event_point_fashion({.ev_id = Reached()->GetActionLogEventID(),
                                             .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                             .type = 4, // to begin with
                                             .get_num = points,
                                             .point_num = points,
                                             .point_num_total = points},
                                            false);
        ActionLog::SendStack();
    }
};

const FashionFortune s_Event;

} // namespace
