#pragma once

// Connects the hooks through which lower layers send their records.
void ConnectAnalytics();
