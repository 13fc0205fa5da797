#pragma once

// Schedules the device's notifications about full hearts, the next log-in bonus and events on the island, as they
// follow from the current state of the game.
void ScheduleReminders();
