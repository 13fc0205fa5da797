/*
 * Turns the player's island into the data that visitors get, and reads such data back from JSON.
 * OfPlayer gathers it from several parts of the save, of which the selected island gives progress
 * and companions. FromJson limits the numbers before it hands the island on.
 */
#include "design/island/VisitIslandData.h"

#include "engine/describe/Json.h"
#include "engine/files/Log.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"

DESCRIBE(VisitIslandData, FIELD(Progress), FIELD(MissionKeyword), FIELD(ProgressList), FIELD(PurrletCapacity),
         FIELD(PurrletDataList), FIELD(SelectionPerProgerssDic), FIELD(ChoiceInfoPerSectionDic),
         FIELD(PossessionMewkinIdList), FIELD(PossessionIdList));

VisitIslandData VisitIslandData::OfPlayer() {
    const Shared<Data::UserData> save = Data::UserData::Instance();
    const Data::User::Island::InfoPerIsland& info = *save->mIsland->GetInfoPerIslandSelected();
    VisitIslandData data{.Progress = info.Progress,
                         .MissionKeyword = info.MissionKeyword,
                         .ProgressList = info.ProgressList,
                         .PurrletCapacity = info.PurrletCapacity,
                         .SelectionPerProgerssDic = New<Map<int32_t>>(save->mIsland->SelectionPerProgerssDic),
                         .PossessionMewkinIdList = save->mMewkin->PossessionMewkinIdList,
                         .PossessionIdList = save->EnvironmentBiology->PossessionIdList};
    // Empty places in the save are dropped, so a companion's position here can differ from that in
    // the save.
    for (const Shared<Data::User::Island::PurrletData>& companion : info.PurrletDataList)
        if (companion) data.PurrletDataList.Add(*companion);
    // Sections without choices are left out, since the entries here are values and can't be null.
    for (const auto& [section, choices] : save->mIsland->ChoiceInfoPerSectionDic)
        if (choices)
            data.ChoiceInfoPerSectionDic.Dictionary()->Add(section, {New<Map<int32_t>>(choices->ChoiceInfoDic)});
    return data;
}

Shared<VisitIslandData> VisitIslandData::FromJson(const Text& json) {
    try {
        const auto data = New<VisitIslandData>(Json::Read<VisitIslandData>(json.View()));
        using Data::User::Island;
        // A capacity of -5 becomes 0, and one above the maximum becomes the maximum. The list is
        // limited by the maximum, not by this capacity, so it may still be longer than
        // PurrletCapacity.
        data->PurrletCapacity = std::clamp(data->PurrletCapacity, 0, Island::MaxPurrletCapacity);
        if (data->PurrletDataList.Count() > Island::MaxPurrletCapacity)
            data->PurrletDataList.Resize(Island::MaxPurrletCapacity);
        return data;
    } catch (const Error& error) {
        // An Error from reading or limiting ends here as a log entry and null; exceptions of other
        // types reach the caller.
        Log::Warning(Text("The island of another player can't be read: ") + error.what());
        return nullptr;
    }
}
