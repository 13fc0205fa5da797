#pragma once

// True if an advert is shown between a stage and the island. That is only so while a certain offer of the server is on
// sale.
bool IsEnableInterstitial();
void PlayInterstitial();
