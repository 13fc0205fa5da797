#pragma once

// True if an advert is ready to be shown between a stage and the island, and a certain offer of the server is on sale.
bool IsEnableInterstitial();
void PlayInterstitial();
