#pragma once

#include "puzzle/results/WinEntries.h"

struct EventLogTrialData;
namespace Data::User {
class EventLogTrialSave;
}

// Where the logs lie, which of them hold, and what waits on the other bank. A jump is saved before it is shown.
class River {
public:
    static constexpr int32_t Lines = 3, Rows = 3; // from bank to bank, and from left to right

    River(Shared<EventLogTrialData> design, Shared<Data::User::EventLogTrialSave> save);

    int32_t Level() const; // they repeat after the last one
    void Lay();            // draws the logs of the level, unless they lie there
    bool HasLog(int32_t line, int32_t row) const;
    int32_t GaugeSize() const; // of jewels spent, for the next jump

    enum class End { Sank, Held, Crossed };
    struct Leap {
        End How;
        List<WinEntry> Prize = {}; // from the other bank
    };
    Leap Jump(int32_t row); // to the next line, for a point

private:
    List<WinEntry> Cross();
    void Tell(int32_t step, End how, const WinEntry& prize = {}) const;

    const Shared<EventLogTrialData> m_Design;
    const Shared<Data::User::EventLogTrialSave> m_Save;
};
