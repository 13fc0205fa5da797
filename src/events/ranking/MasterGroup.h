#pragma once

#include "events/ranking/RankingGroup.h"
#include "save/player/Player.h"

// The players of the master ranking. Its rounds are stored in the player's save, and a design table has its prizes.
class MasterGroup : public RankingGroup {
public:
    MasterGroup();

    Task<bool> Match() override;
    Task<bool> Refresh() override;
    List<Shared<Member>> Members() const override;
    const List<Prize>& Prizes() const override { return m_Prizes; }
    bool IsResultDue() const override;
    Task<bool> TakePrize(List<WinEntry>& won) override;

private:
    Task<> Introduce() const;
    void TellEnd(int32_t place) const;

    Shared<Data::User::Player::MasterQuestData> m_Term;
    List<Prize> m_Prizes;
};
