#pragma once

// The advert between a stage and the island. It comes only while the server has a certain offer on sale.
bool IsEnableInterstitial();
void PlayInterstitial();
