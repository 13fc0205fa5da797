#pragma once

#include "core/Prelude.h"

namespace Data::User {
class EventEatingContestSave;
}

// The boost of an eating contest, during which each piece counts more. It starts by itself every few hours, and can be
// bought in between.
class EatingBoost {
public:
    explicit EatingBoost(Shared<Data::User::EventEatingContestSave> save) : m_Save(std::move(save)) {}

    bool IsReady() const;
    bool SetAutoBoost() const; // returns false while a boost is running
    bool SetReBoost() const;
    static int32_t ReBoostRate();
    static int32_t ReBoostMinutes();

private:
    bool Start(int32_t rate, int32_t seconds, bool isBought) const;
    void MendClock() const;

    Shared<Data::User::EventEatingContestSave> m_Save;
};
