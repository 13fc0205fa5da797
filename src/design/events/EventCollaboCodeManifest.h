#pragma once

#include "core/Prelude.h"

namespace tavro_App_API {
struct Schedule;
}
namespace Data::User {
class EventCollaboCodeSave;
}

// A campaign that gives players who have cleared its missions a code for a partner's product. Its texts hold all
// languages.
struct EventCollaboCodeManifest {
    struct MissionInfo {
        int32_t orderid = 0;
        int32_t stagetype = 0; // as in MissionDatas, like the next two
        int32_t kind = 0;
        List<int32_t> values;
        DESCRIBED(MissionInfo);
    };
    struct Region {
        Text projectId; // where the server has the codes
        int32_t regionIdx = 0;
        int32_t isRefil = 0;
        DESCRIBED(Region);
    };
    struct CodeGroup {
        int32_t platformId = 0;
        List<Shared<Region>> region;
        Text attentionUrl;

        Text LocalizeAttentionUrl() const;
        DESCRIBED(CodeGroup);
    };

    int32_t platform = 0; // not 0 when players choose a platform, a region and a country for their code
    int32_t eventid = 0;
    Text projectid;            // where the server has the codes when there is nothing to choose
    int32_t replenishment = 0; // 0 when the codes can run out for good
    List<Shared<MissionInfo>> missions;
    List<Shared<CodeGroup>> codeGroup;
    Text image;
    Text title;
    Text missionmsg;
    Text codemsg;
    Text clearmsg;
    // What the player has chosen; 0 for nothing.
    int32_t selectedPlatformId = 0;
    int32_t selectedRegion = 0;
    int32_t selectedCountry = 0;

    Shared<tavro_App_API::Schedule> schedule; // whoever reads the manifest sets it

    Text BannerURL() const;
    Text Title() const;
    Text MissionMsg() const;
    Text CodeMsg() const;
    Text ClearMsg() const;

    bool IsEnable() const;
    Text GetRemainTime() const; // empty when that is not worth showing
    Text GetPriodString() const;

    int32_t GetMissionGroupId() const { return eventid + 2000; }
    Shared<Data::User::EventCollaboCodeSave> GetSave() const; // none without a schedule in force
    bool IsCleared() const;
    bool IsCodeIssued() const;
    bool NeedNotice() const; // the code waits

    bool NeedPlatformSelection() const { return platform != 0; }
    void ResetSelect();
    Shared<CodeGroup> CurrentCodeGroup() const;
    Text GetProjectId(int32_t platformId, int32_t regionIdx) const;
    // Once a code has been issued, both go back to what was chosen for it.
    Text GetCurrentProjectId();
    Text SelectPlatformFormatText(); // for the player to confirm
    Text PlatformName() const;
    Text RegionName() const;
    Text CountryName() const;

    DESCRIBED(EventCollaboCodeManifest);

private:
    void RestoreSelect();
};
