#pragma once

#include "design/DesignTable.h"

// The small animals of the island, which players collect like companions.
struct EnvironmentBiologyData : DesignTable<EnvironmentBiologyData> {
    struct EnvironmentBiologyInfo {
        int32_t id = 0;
        Text namekey;
        int32_t templateid = 0;
        int32_t conversionitemid = 0; // item that replaces a creature that the player owns already; below 0 for none
        int32_t pictsortid = 0;       // position in the picture book; below 1 if it isn't in there
        int32_t pictdisptype = 0;
        int32_t pictbg = 0;
        Text pictwaitanimation;
        Text waitanimation;
        Text unlocktextkey1, unlocktextkey2, unlocktextkey3;
        int32_t activatetimeid = 0; // not used

        Text LocalizeName() const;
        Text LocalizeUnlockTextKey1() const;
        Text LocalizeUnlockTextKey2() const;
        Text LocalizeUnlockTextKey3() const;
        DESCRIBED(EnvironmentBiologyInfo);
    };

    int32_t version = 0;
    List<Shared<EnvironmentBiologyInfo>> environmentbiologyinfolist;

    // Made by Initialize. If several creatures have the same position in the picture book, it contains the first one.
    Dict<int32_t, Shared<EnvironmentBiologyInfo>> EnvironmentBiologyIdDict =
        Dict<int32_t, Shared<EnvironmentBiologyInfo>>::Empty();
    List<Shared<EnvironmentBiologyInfo>> EnvironmentBiologyPictBookList = List<Shared<EnvironmentBiologyInfo>>::Empty();

    void Initialize();
    // Finds a creature in the loaded table. Returns null if this version of the game doesn't have it.
    static Shared<EnvironmentBiologyInfo> Find(int32_t id);
    Shared<EnvironmentBiologyInfo> GetEnvironmentBiologyInfo(int32_t id) const;
    Shared<EnvironmentBiologyInfo> GetEnvironmentBiologyInfoFromDictWithId(int32_t id) const {
        return EnvironmentBiologyIdDict.Get(id);
    }
    Shared<EnvironmentBiologyInfo> GetEnvironmentBiologyInfoFromIndex(int32_t index) const;
    DESCRIBED(EnvironmentBiologyData);
};
