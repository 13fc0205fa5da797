#pragma once

#include "puzzle/results/WinEntries.h"

struct EventLogTrialData;
namespace Data::User {
class EventLogTrialSave;
}

// The rules of the river: where logs are, which of them are stable, and the reward on the far bank. A jump is saved
// before it is shown.
class River {
public:
    static constexpr int32_t Lines = 3, Rows = 3; // the number of lines between the banks, and of places in a line

    River(Shared<EventLogTrialData> design, Shared<Data::User::EventLogTrialSave> save);

    int32_t Level() const; // levels are repeated after the last one
    void Lay();            // draws the logs of the level, unless that was done
    bool HasLog(int32_t line, int32_t row) const;
    int32_t GaugeSize() const; // the jewels to spend for another jump

    enum class End { Sank, Held, Crossed };
    struct Leap {
        End How;
        List<WinEntry> Prize = {}; // the reward on the far bank
    };
    Leap Jump(int32_t row); // jumps to the next line; costs a point

private:
    List<WinEntry> Cross();
    void Tell(int32_t step, End how, const WinEntry& prize = {}) const;

    const Shared<EventLogTrialData> m_Design;
    const Shared<Data::User::EventLogTrialSave> m_Save;
};
