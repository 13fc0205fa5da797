/*
 * Loads the stage tables of cities, sub-quests and material tours. The three public functions
 * differ only in the city number and in the place in the design tables where the result is kept;
 * each passes the table found there and a function that stores a new one to LoadTable. That
 * returns a kept table at once, or else loads the asset, reads it, stores it and reports the
 * result through one of the callbacks.
 */
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/StageDatas.h"
#include "engine/assets/TextAsset.h"
#include "engine/text/Format.h"
#include "session/MasterDataLoader.h"

namespace {

constexpr int32_t SubQuestCity = 2, MaterialTourCity = 3;

using Keep = void (*)(int32_t city, const Shared<StageDatas>& table);

void LoadTable(int32_t city, const Shared<StageDatas>& loaded, Keep keep, const Callback<Shared<StageDatas>>& finished,
               const Callback<>& failed) {
    // Here the callback runs before the caller's Load returns, so callers must have their state
    // ready before they call.
    if (loaded) return finished(loaded);

    const bool isRemote = MasterDataLoader::IsRemoteDataLoaded;
    // D3 pads the number to three digits: city 2 becomes CityStageData002, or
    // BLTIN_CityStageData002 while no remote data are loaded.
    const Text address = Format(isRemote ? StageDatas::ADDRESS_FORMAT : StageDatas::BLTIN_ADDRESS_FORMAT, city);
    // Copies what it captures, since it can run after LoadTable has returned. The same holds for
    // the next lambda.
    const auto discard = [=] {
        // Deletes the damaged file, so that the next download fetches it again.
        if (isRemote) AddressablePseudo::Instance()->DeleteRemoteAssetInDevice(address);
        failed();
    };
    const auto take = [=](const Shared<TextAsset>& asset) {
        const auto table = New<StageDatas>();
        if (asset->Content().IsEmpty() || !ReadDesignTable(TypeOf<StageDatas>, table.Get(), asset->Content()))
            return discard();
        // Stored before the callback runs, so that code called from there already finds the table
        // in the design tables.
        keep(city, table);
        finished(table);
    };
    // Of the two failure callbacks, the first only reports, while the second also discards the
    // file on the device.
    ResManager::Instance()->AddressableLoadAsset<TextAsset>(address, {Process, take}, ResManager::CachePriority::Scene,
                                                            {Process, [=] { failed(); }}, {Process, discard});
}

} // namespace

void StageDatas::Load(int32_t _cityid, const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb) {
    const auto keep = [](int32_t city, const Shared<StageDatas>& table) {
        GetTables().mCityStageDatasDict.Put(city, table);
    };
    LoadTable(_cityid, GetTables().mCityStageDatasDict.Get(_cityid), keep, _finishcb, _errorcb);
}

void StageDatas::LoadSubQuest(const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb) {
    const auto keep = [](int32_t, const Shared<StageDatas>& table) { GetTables().mSubQuestStageDatas = table; };
    LoadTable(SubQuestCity, GetTables().mSubQuestStageDatas, keep, _finishcb, _errorcb);
}

void StageDatas::LoadMaterialTour(const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb) {
    const auto keep = [](int32_t, const Shared<StageDatas>& table) { GetTables().mMaterialTourStageDatas = table; };
    LoadTable(MaterialTourCity, GetTables().mMaterialTourStageDatas, keep, _finishcb, _errorcb);
}
