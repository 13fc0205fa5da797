/*
 * Holds the clothes twice: as a list of rows, which is part of the described data, and as a
 * dictionary by id, which Initialize derives from that list. Look-ups use only the dictionary, so
 * they find nothing until Initialize has run.
 */
#pragma once

#include "design/DesignTable.h"

// The clothes of computer-controlled opponents in competitions.
struct EventBotDressData : DesignTable<EventBotDressData> {
    struct Data {
        int32_t id = 0;
        int32_t furid = 0;
        int32_t headid = 0;
        int32_t faceid = 0;
        int32_t bodyid = 0;
        int32_t righthandid = 0;
        int32_t lefthandid = 0;
        int32_t backid = 0;
        int32_t effectid = 0;
        int32_t motionid = 0;
        DESCRIBED(Data);
    };

    int32_t version = 0;
    List<Shared<Data>> datalist;
    Dict<int32_t, Shared<Data>> DataDict = Dict<int32_t, Shared<Data>>::Empty(); // by id; made by Initialize

    void Initialize();
    Shared<Data> GetDataListFromId(int32_t id) const { return DataDict.Get(id); }
    DESCRIBED(EventBotDressData);
};
