#pragma once

#include "core/define/Ad.h"

// The ad units of an advertising network. The server schedules several of these manifests.
struct AdSettingManifest {
    ENUM(Kind, int32_t, UnitInfo, ChildInfo);

    // The ad units for one purpose, which are tried one after the other. The id of the first one identifies the
    // purpose.
    struct AdUnitInfo {
        ENUM(ADTYPE, int32_t, Interstitial, Rewarded);

        Define::Ad::UseType useType{};
        ADTYPE adtype = ADTYPE::Rewarded;
        List<Text> UnitID = List<Text>::Empty();
        DESCRIBED(AdUnitInfo);
    };
    // Ad units that may replace those above, each with its minimum price in dollars per thousand impressions.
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

    // Returns the first valid manifest for this network, or null.
    static Shared<AdSettingManifest> Find(const Text& market, Kind kind);
    DESCRIBED(AdSettingManifest);
};
