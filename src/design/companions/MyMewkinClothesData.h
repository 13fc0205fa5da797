#pragma once

#include "design/DesignTable.h"

// The clothes for the player's cat: their looks, and how the player gets them.
struct MyMewkinClothesData : DesignTable<MyMewkinClothesData> {
    ENUM(EnumClothesType, int32_t, NONE = -1, FUR, HEAD, FACE, BODY, RIGHTHAND, BACK, EFFECT, LEFTHAND, MOTION,
         WALLPAPER);
    ENUM(EnumGetShopType, int32_t, DRESS_SHOP, PUZZLE_DROP, EVENT, SUBSCRIPTION, SUBQUEST, SALE_SHOP, LOGIN_BONUS,
         PRESENT, NONE);

    struct MyMewkinClothesInfo {
        int32_t itemid = 0; // 0 for an empty row
        Text itemnamekey;
        int32_t templateid = 0;    // id of the model's template, if above 0
        int32_t subtemplateid = 0; // template of the head or body below the clothes
        Text attachobjname;
        Text motionname;          // not used
        int32_t equiptype = 0;    // not used
        bool enablefur = false;   // not used
        bool enablehead = false;  // not used
        bool enableface = false;  // whether the face is visible below a helm
        bool enablehand = false;  // not used
        bool enableback = false;  // not used
        int32_t getshoptype = 0;  // an EnumGetShopType
        int32_t currencytype = 0; // item with which it is paid
        int32_t price = 0;
        int32_t pictsortid = 0;
        int32_t releasetimeid = 0; // not used
        int32_t releaselv = 0;     // display number of the stage that must be cleared first, or 0
        int32_t conversionitemid = 0;

        Text LocalizeItemNameText() const;
        bool IsCostJewel() const { return currencytype == 1 || currencytype == 2; }

        DESCRIBED(MyMewkinClothesInfo);
    };
    using Clothes = Dict<int32_t, Shared<MyMewkinClothesInfo>>; // by item id

    struct MyMewkinClothesList {
        int32_t version = 0;
        int32_t clothestype = 0;
        List<Shared<MyMewkinClothesInfo>> mymewkinclothesinfolist;
        DESCRIBED(MyMewkinClothesList);
    };

    List<Shared<MyMewkinClothesList>> mymewkinclotheslist = List<Shared<MyMewkinClothesList>>::Empty();

    // Made by Initialize().
    Dict<int32_t, Clothes> MyMewkinClothesTypeDict = Dict<int32_t, Clothes>::Empty();
    Clothes MyMewkinClothesDict = Clothes::Empty();
    Dict<int32_t, List<int32_t>> RequiredMaterialForDressUpDict = Dict<int32_t, List<int32_t>>::Empty();

    void Initialize();

    Shared<MyMewkinClothesInfo> GetMyMewkinClothesInfo(int32_t type, int32_t itemId) const;
    const Clothes* GetMyMewkinClothesInfoDict(int32_t type) const { return MyMewkinClothesTypeDict.Find(type); }
    Shared<MyMewkinClothesInfo> GetMyMewkinClothesInfoFromClothesDict(int32_t itemId) const {
        return MyMewkinClothesDict.Get(itemId);
    }
    int32_t GetMewkinClothesType(int32_t itemId) const; // -1 for unknown items
    bool IsFreeClothes(int32_t itemId) const;
    void AddFreeMyMewkinClothes() const; // adds all free clothes of the shop to the player's
    // True if the shop sells clothes for this material that the player doesn't own.
    bool IsRequiredMaterialYet(int32_t materialItemId) const;

    DESCRIBED(MyMewkinClothesData);
};
