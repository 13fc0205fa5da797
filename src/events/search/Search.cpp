#include "analytics/EventLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "events/frame/ScreenEvent.h"
#include "events/search/Ruins.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"

// Players dig up sleeping cats of stone together with their friends. Won stages of the city bring the pickaxes.

namespace {

struct Search
    : ScreenEvent<&ScheduleManager::mCurrentSchedule_SearchEventData, &ScheduleManager::mCurrentSave_SearchEvent> {
    Search() : ScreenEvent(Type::SEARCHEVENT, "SearchEvent", Define::Stage::EventType::SearchEvent) {}

    void Begin() const override {
        const int32_t pickaxes = Design()->BaseData->PickaxeStartCount;
        Data::UserData::Instance()->mItem->SetSearchEventFreePickaxe(pickaxes);
        Reached()->TotalGetPickaxeCount = pickaxes;
    }
    void Welcome() const override {
        const int32_t pickaxes = Data::UserData::Instance()->mItem->SearchEventFreePickaxe();
        if (pickaxes < 1) return;
        ActionLog::Send_event_point_search({.ev_id = Reached()->GetActionLogEventID(),
                                            .e_level = Data::UserData::Instance()->mPlayer->GetMaterQuestCurrentID(),
                                            .type = 4, // to begin with
                                            .get_num = pickaxes,
                                            .point_num = pickaxes,
                                            .point_num_total = pickaxes},
                                           false);
        ActionLog::SendStack();
    }
    bool MayEnd() const override {
        return Reached()->GotHonorItem || Data::UserData::Instance()->mItem->SearchEventFreePickaxe() < 1;
    }
};

const Search s_Event;

} // namespace
