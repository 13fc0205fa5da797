#pragma once

#include "core/Prelude.h"

namespace Data::User {
class EventEatingContestSave;
}

// For some time each piece counts more in the contest. That comes by itself every few hours, and can be bought between.
class EatingBoost {
public:
    explicit EatingBoost(Shared<Data::User::EventEatingContestSave> save) : m_Save(std::move(save)) {}

    bool IsReady() const;
    bool SetAutoBoost() const; // false while one goes on
    bool SetReBoost() const;
    static int32_t ReBoostRate();
    static int32_t ReBoostMinutes();

private:
    bool Start(int32_t rate, int32_t seconds, bool isBought) const;
    void MendClock() const;

    Shared<Data::User::EventEatingContestSave> m_Save;
};
