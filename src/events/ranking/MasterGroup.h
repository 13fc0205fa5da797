#pragma once

#include "events/ranking/RankingGroup.h"
#include "save/player/Player.h"

// Those of the master ranking. It has terms of its own, which the player's record keeps, and the design knows its
// prizes.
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
