#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "engine/text/Format.h"
#include "events/GameEvent.h"
#include "events/frame/EventStartPopup.h"
#include "events/frame/FirstSight.h"
#include "events/ranking/MasterGroup.h"
#include "events/ranking/RankingScreen.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/PlayerMasterQuestData.h"

// Players who have won all stages replay them, and compete within a group for the most cups. One round follows another.

namespace {

using enum Data::User::Player::MasterQuestData::FlagBit;

Data::UserData& TheSave() { return *Data::UserData::Instance(); }
Data::User::Player::MasterQuestData& Term() { return *TheSave().mPlayer->MasterQuestSaveData; }

struct MasterRanking : GameEvent {
    MasterRanking() : GameEvent(Masters, "MastersRanking", {}) {}

    // All rounds use the same dialogs, and the help is that of the master quest.
    Text AddressOf(const char* dialog) const override {
        return Text(std::string_view(dialog) == "HelpPopup" ? "Masters" : Name) + dialog;
    }
    Nullable<About> Running() const override {
        return About{
            .Title = Format(LocalizeManager::GetWording("COMMON_MASTERS_QUEST_TITLE"), Term().MasterQuestTotalCount),
            .Detail = LocalizeManager::GetWording("MASTERSRANKING_DETAIL")};
    }
    // Provides the times of the round for code that expects an event's save.
    Shared<Data::User::IEventSave> Save() const override {
        const auto times = New<Data::User::IEventSave>();
        times->ValidAt = Term().ValidAt;
        times->InValidAt = Term().InvalidAt;
        times->BufferedAt = Term().BufferedAt;
        return times;
    }

    // If the invitation was interrupted, the player gets it next time.
    Task<bool> Invite() const override {
        MasterGroup group;
        if (!co_await group.Match() || Term().IsOn(WatchedStartPopup)) co_return false;
        {
            const Data::UserData::Together together;
            ++Term().MasterQuestTotalCount;
            Term().Set(WatchedStartPopup, true);
            Welcome();
            TheSave().SavePlayerData();
        }
        FirstSight::Tell(Define::IslandTutorialData::Id::MasterQuestOpen,
                         Define::ActionLog::STEP::ISLAND_MASTER_RANKING);
        co_return co_await EventStartPopup::Show(*this);
    }
    Task<Left> Show() const override {
        const auto group = New<MasterGroup>();
        if (!co_await group->Refresh()) co_return Left::Unseen;
        co_return co_await RankingScreen::Show(*this, group);
    }

    // The very first round gives tickets for the clothes of masters.
    void Welcome() const override {
        using Define::Item::Id;
        constexpr int32_t Tickets = 10;
        auto& flags = TheSave().mPlayer->OtherFlag;
        if (flags.IsOn(Define::OtherFlag::Id::GetMasterQuestRankingFirstReward)) return;
        flags.On(Define::OtherFlag::Id::GetMasterQuestRankingFirstReward);
        EventItems::Give({{static_cast<int32_t>(Id::IslandMaterial_MasterTicket), Tickets}},
                         Define::ActionLog::GET_SPOT::CompetitionJoinReward,
                         std::atoi(Term().CurrentMasterQuestVersion.Str().c_str()));
        TheSave().mItem->AddMasterTicketDressLineupNoticeRequest = true;
        EventItems::Keep();
    }
};

const MasterRanking s_Event;

} // namespace
