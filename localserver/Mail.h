#pragma once

#include "Call.h"
#include "save/items/RestorePresentData.h"
#include "server/records/GoodsRecords.h"

// What the operator gives to a player or takes away. data/mail.json holds all letters; each reaches a player once.
struct Letter {
    Text Id;
    Text To; // a support ID, or "everybody"
    Shared<tavro_App_API::Present> Present;
    Shared<RestorePresentData> Restoration;
    Shared<tavro_App_API::Confiscate> Confiscation;
    DESCRIBED(Letter);
};

void Deliver(Store& data, const Text& player, const List<Letter>& letters, int64_t now);
