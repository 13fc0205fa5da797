#pragma once

#include "design/DesignTable.h"

// The companion cats: their looks and animations, where they appear, and how the player gets them.
struct MewkinData : DesignTable<MewkinData> {
    struct MewkinInfo {
        int32_t mewkinid = 0;
        Text mewkinnamekey;
        int32_t templateid = 0;
        int32_t conversionitemid = 0; // item that replaces a companion that the player owns already; below 0 for none
        int32_t dressupgroupid = 0;   // not used
        int32_t mewkincategory = 0;
        int32_t beforetapreactiontableid = 0; // not used
        int32_t aftertapreactiontableid = 0;  // table of the texts that it says when it is touched
        int32_t pictsortid = 0;               // position in the picture book; below 1 if it isn't in there
        int32_t pictdisptype = 0;
        int32_t pictreleasesectionid = 0;
        int32_t pictbg = 0;
        Text pictwaitanimation;
        Text waitanimation;
        Text chancewaitanimation;
        Text chanceresultanimation;
        Text walkanimation;
        float walkspeedmin = 0, walkspeedmax = 0;
        Text runanimation;
        Text spanimation1, spanimation2, spanimation3;
        Text unlocktextkey1, unlocktextkey2, unlocktextkey3;
        int32_t activatetimeid = 0; // not used
        // These companions replace another one for a limited time. The start and end times are included.
        Text periodreleasecondition;
        int32_t periodalternativemewkinid = 0;
        int64_t periodstarttime = 0, periodendtime = 0;

        Text LocalizeMewkinName() const;
        Text LocalizeUnlockTextKey1() const;
        Text LocalizeUnlockTextKey2() const;
        Text LocalizeUnlockTextKey3() const;
        Text GetRandomSpAnimationName() const; // empty if there is none
        DESCRIBED(MewkinInfo);
    };

    int32_t version = 0;
    List<Shared<MewkinInfo>> mewkininfolist;

    // Made by Initialize. If several companions have the same position in the picture book, it contains the first one.
    Dict<int32_t, Shared<MewkinInfo>> MewkinIdDict = Dict<int32_t, Shared<MewkinInfo>>::Empty();
    Dict<int32_t, List<Shared<MewkinInfo>>> MewkinCategoryDict = Dict<int32_t, List<Shared<MewkinInfo>>>::Empty();
    List<Shared<MewkinInfo>> MewkinPictBookList = List<Shared<MewkinInfo>>::Empty();

    void Initialize();
    // Finds a companion in the loaded table. Returns null if this version of the game doesn't have it.
    static Shared<MewkinInfo> Find(int32_t mewkinId);
    Shared<MewkinInfo> GetMewkinInfo(int32_t mewkinId) const;
    Shared<MewkinInfo> GetMewkinInfoFromIndex(int32_t index) const;
    Shared<MewkinInfo> GetMewkinInfoFromDictWithId(int32_t mewkinId) const { return MewkinIdDict.Get(mewkinId); }
    Shared<MewkinInfo> GetMewkinInfoFromDictWithNameKey(const Text& nameKey, int32_t mewkinCategory) const;
    DESCRIBED(MewkinData);
};
