#pragma once

// Lets the device tell the player when the hearts are full, when the next log-in bonus waits and when the island has
// something to give. What there is to tell is worked out from the present state.
void ScheduleReminders();
