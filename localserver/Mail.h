#pragma once

#include "Call.h"
#include "save/items/RestorePresentData.h"
#include "server/records/GoodsRecords.h"

// A letter with which the operator gives items to a player or takes them away. data/mail.json holds all letters, and
// each player receives a letter once.
struct Letter {
    Text Id;
    Text To; // a support ID, or "everybody"
    Shared<tavro_App_API::Present> Present;
    Shared<RestorePresentData> Restoration;
    Shared<tavro_App_API::Confiscate> Confiscation;
    DESCRIBED(Letter);

    void AfterRead() { Required(Id, "Id"); } // letters without an id would count as one
};

void Deliver(Store& data, const Text& player, const List<Letter>& letters, int64_t now);
