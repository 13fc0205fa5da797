/*
 * Adapts the saved state of the star ranking to the common group interface.
 */
#pragma once

#include "events/ranking/RankingGroup.h"
#include "server/records/ContestRecords.h"

// The players of the star ranking, which is a scheduled event. The server provides its prizes.
class StarGroup : public RankingGroup {
public:
    explicit StarGroup(Shared<Data::User::EventSpRankingSave> save) : m_Save(std::move(save)) {}

    Task<bool> Match() override;
    Task<bool> Refresh() override;
    List<Shared<Member>> Members() const override { return m_Save->CompetitionRankingMatchingUsersList; }
    // Empty until the first successful Refresh(); later refreshes replace the content behind the
    // reference.
    const List<Prize>& Prizes() const override { return m_Prizes; }
    bool IsResultDue() const override { return m_Save->IsBuffer(); }
    Task<bool> TakePrize(List<WinEntry>& won) override;

    // For records that the caller already has; updates, sorts and saves the members.
    Task<bool> TakeRecords(List<tavro_App_API::CompetitionUserRecord> records);

private:
    Task<> Introduce() const;
    void TellEnd(int32_t place) const;

    Shared<Data::User::EventSpRankingSave> m_Save;
    List<Prize> m_Prizes;
};
