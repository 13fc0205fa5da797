/*
 * Reads the inputs of two requests from the player's save and passes them to ordinary ApiCall
 * constants, so the usual rules for running requests apply. Both return false without a callback
 * if there is no user data.
 */
#include "design/puzzle/StageIDHelper.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "server/records/ProfileRecords.h"
#include "session/MasterDataLoader.h"

// Requests whose data come from the save.
namespace tavro_App_API::ApiRequest {

bool GetGamedataVerify(const Callback<const Shared<VerifyGameDataResponse>&>& succeeded, const Failed& failed,
                       const CallOptions& options) {
    constexpr ApiCall<VerifyGameDataResponse, int32_t, int32_t, int64_t> Verify{
        {"GetGamedataVerify", API::GetGamedataVerify}};
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // One loaded set of tables is enough, the built-in or the downloaded one.
    if (!data || !(MasterDataLoader::IsBuiltInDataLoaded || MasterDataLoader::IsRemoteDataLoaded)) return false;
    const int32_t stage = data->mPlayer->mLatestClearStageID;
    // A stage below 1 is sent as 0 and isn't converted to a display id.
    return Verify(stage < 1 ? 0 : StageIDHelper::StageIDToDisplayID(stage), data->mPlayer->CurrentMasterQuestID(),
                  data->mItem->CumulativeFreeJewel(), succeeded, failed, options);
}

// Always shows the connecting indicator. False can also mean that an earlier update is still
// running.
bool PutMeCountry(const Callback<const Shared<ResponseBase>&>& succeeded, const Failed& failed) {
    constexpr ApiCall<ResponseBase, CountryUpdateRequest> Put{{"PutMeCountry", API::PutMeCountry, Kind::Always}};
    const Shared<Data::UserData> data = Data::UserData::Instance();
    return data && Put({.Cc = data->mPlayer->CountryCode(), .CountryID = data->mPlayer->Country}, succeeded, failed);
}

} // namespace tavro_App_API::ApiRequest
