#pragma once

#include "design/DesignTable.h"
#include "engine/async/Callback.h"

struct PuzzleStage;

struct Stage {
    int32_t stageid = 0;
    int32_t orderid = 0;   // position in the city
    int32_t displayid = 0; // the number that the player sees
    Shared<PuzzleStage> puzzlestage;

    Stage();
    DESCRIBED(Stage);
};

// The stages of one city.
struct StageDatas : DesignTable<StageDatas> {
    static constexpr std::string_view ADDRESS_FORMAT = "CityStageData{0:D3}",
                                      BLTIN_ADDRESS_FORMAT = "BLTIN_CityStageData{0:D3}";

    int32_t version = 0;
    int32_t cityid = 0;
    Dict<int32_t, Shared<Stage>> stages = Dict<int32_t, Shared<Stage>>::Empty();
    // The first stage that uses a definition, by the id of the definition. Only available after InitializeForTool.
    Dict<int32_t, int32_t> PuzzleStageIdToStageIdDic;

    // These load a table on first use and keep it. One of the callbacks is always called, immediately if the table is
    // already loaded.
    static void Load(int32_t _cityid, const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb);
    static void LoadSubQuest(const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb);
    static void LoadMaterialTour(const Callback<Shared<StageDatas>>& _finishcb, const Callback<>& _errorcb);

    void AddStages(const Shared<Stage>& stage); // if the id exists, the old stage remains
    Shared<Stage> GetStage(int32_t _stageid) const { return stages.Get(_stageid); }
    Shared<PuzzleStage> GetPuzzleStage(int32_t _stageid) const;
    // These return the first and the last stage by their order, or null if the table is empty.
    Shared<Stage> GetFirstStage();
    Shared<Stage> GetFinalStage();
    void InitializeForTool();

private:
    Shared<Stage> mFirstStage;
    Shared<Stage> mFinalStage;
    DESCRIBED(StageDatas);
};
