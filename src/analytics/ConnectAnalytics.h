#pragma once

// Gives the subsystems below the analytics the records that they tell of.
void ConnectAnalytics();
