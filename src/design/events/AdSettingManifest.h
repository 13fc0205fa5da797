#pragma once

#include "core/define/Ad.h"

// Where an advert market finds the adverts of the game. The server plans several; which are in force changes with its
// schedules.
struct AdSettingManifest {
    ENUM(Kind, int32_t, UnitInfo, ChildInfo);

    // The units that are tried in turn for one use. The first one's id names the use.
    struct AdUnitInfo {
        ENUM(ADTYPE, int32_t, Interstitial, Rewarded);

        Define::Ad::UseType useType{};
        ADTYPE adtype = ADTYPE::Rewarded;
        List<Text> UnitID = List<Text>::Empty();
        DESCRIBED(AdUnitInfo);
    };
    // Units that may take the place of those, each with the dollars that a thousand showings must bring.
    struct AdChildUnitInfo {
        Define::Ad::UseType useType{};
        List<double> cmp = List<double>::Empty();
        List<Text> UnitID = List<Text>::Empty();
        DESCRIBED(AdChildUnitInfo);
    };

    Text market, os;
    Kind kind{};
    List<Shared<AdUnitInfo>> adMobUnitInfos = List<Shared<AdUnitInfo>>::Empty();
    List<Shared<AdChildUnitInfo>> childUnitInfos = List<Shared<AdChildUnitInfo>>::Empty();

    // The first one in force for this market, or none.
    static Shared<AdSettingManifest> Find(const Text& market, Kind kind);
    DESCRIBED(AdSettingManifest);
};
