#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {
struct Schedule;
}
namespace Data::User {
class EventCollaboCodeSave;
}

// A campaign in which players who have completed its missions get a code for a partner's product. Its texts contain all
// languages.
struct EventCollaboCodeManifest {
    struct MissionInfo {
        int32_t orderid = 0;
        int32_t stagetype = 0; // this and the next two have the same values as in MissionDatas
        int32_t kind = 0;
        List<int32_t> values;
        DESCRIBED(MissionInfo);
    };
    struct Region {
        Text projectId; // id of the list of codes on the server
        int32_t regionIdx = 0;
        int32_t isRefil = 0; // not used
        DESCRIBED(Region);
    };
    struct CodeGroup {
        int32_t platformId = 0;
        List<Shared<Region>> region;
        Text attentionUrl;

        Text LocalizeAttentionUrl() const;
        DESCRIBED(CodeGroup);
    };

    int32_t platform = 0; // not 0 if players choose a platform, a region and a country for their code
    int32_t eventid = 0;
    Text projectid;            // id of the list of codes if there is no choice
    int32_t replenishment = 0; // 0 if no codes are added when they run out
    List<Shared<MissionInfo>> missions;
    List<Shared<CodeGroup>> codeGroup;
    Text image;
    Text title;
    Text missionmsg;
    Text codemsg;
    Text clearmsg;
    // The player's choices; 0 for none.
    int32_t selectedPlatformId = 0;
    int32_t selectedRegion = 0;
    int32_t selectedCountry = 0;

    Shared<tavro_App_API::Schedule> schedule; // must be set by the code that reads the manifest

    Text BannerURL() const;
    Text Title() const;
    Text MissionMsg() const;
    Text CodeMsg() const;
    Text ClearMsg() const;

    bool IsEnable() const;
    Text GetRemainTime() const; // a notice once it is over; empty from ten years on
    Text GetPriodString() const;

    int32_t GetMissionGroupId() const { return eventid + 2000; }
    Shared<Data::User::EventCollaboCodeSave> GetSave() const; // null without a valid schedule
    bool IsCleared() const;
    bool IsCodeIssued() const;
    bool NeedNotice() const; // true if the player can get their code

    bool NeedPlatformSelection() const { return platform != 0; }
    void ResetSelect();
    Shared<CodeGroup> CurrentCodeGroup() const;
    Text GetProjectId(int32_t platformId, int32_t regionIdx) const;
    // These return the values for the player's choice. If a code has been issued, the first two restore the choice that
    // was made for it.
    Text GetCurrentProjectId();
    Text SelectPlatformFormatText(); // the text with which the player confirms the choice
    Text PlatformName() const;
    Text RegionName() const;
    Text CountryName() const;

    DESCRIBED(EventCollaboCodeManifest);

private:
    void RestoreSelect();
};
