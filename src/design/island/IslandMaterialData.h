#pragma once

#include "design/DesignTable.h"

// The materials of the island, which players find in stages.
struct IslandMaterialData : DesignTable<IslandMaterialData> {
    struct Info {
        int32_t id = 0; // item id
        Text namekey;
        Text detailkey;
        int32_t piececolorid = 0; // the kind of piece that contains it

        Text LocalizedName() const;
        Text LocalizedDetail() const;
        DESCRIBED(Info);
    };

    int32_t version = 0;
    List<Shared<Info>> infolist;
    Dict<int32_t, Shared<Info>> InfoDic = Dict<int32_t, Shared<Info>>::Empty(); // by id; made by Initialize

    void Initialize();
    void Init() {}
    Shared<Info> GetTapEventReward(int32_t id) const { return InfoDic.Get(id); }
    Shared<Info> GetData(int32_t id) const;
    DESCRIBED(IslandMaterialData);
};
