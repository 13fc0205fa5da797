#pragma once

#include "design/DesignTable.h"

namespace engine {
class SceneObject;
}

// How the player restores an island, step by step, and what happens at each step.
//     if (const Shared<IslandData> island = GetTables().IslandMasterData) Show(island->GetProgressDataFromId(id));
// The ids of the steps count from 0 without gaps, so the id of a step is its position as well. Look-ups by position say
// so; what is not there gives -1, an empty text or none.
struct IslandData : DesignTable<IslandData> {
    ENUM(eIconType, int32_t, Nothing, Clean, Build, Plant, Tabbix, Complete, NUM);

    // What happens at a step. Some kinds have a parameter:
    //     IslandStory, ForceIslandStory                            the story
    //     ReceiveSmallPresent, ReceiveLargePresent                 the row of the IslandRewardData
    //     CompleteSection, VisitorCapacityAdd                      for how many more the island has room
    //     DirtyToUnderConstruction, UnderConstructionToCompletion  the building's place in its section
    //     ReleaseNextSection, ClearMyst                            the section
    //     SectionUniquePeform                                      the number of the section's own performance
    //     RepelQuest, BossQuest                                    the row of the RepelStageDatas, the stage
    //     CheckKeyItemComplete, CheckAreaComplete                  the area
    //     CheckDrubboAppear                                        the thief cat
    //     BranchStart, BranchEnd                                   a condition: 1 the repel quest is cleared, 3 the
    //         area is complete, 4 the thief cat has not come yet, 5 the boss quest is cleared. What happens if it holds
    //         stands after the start, and what happens if not between the two ends. 2, the key items of the area, has
    //         three parts and ends: complete and there, complete but still to come, not complete.
    ENUM(eProgressType, int32_t, DoNothing, ObjectControl, ReleaseArea, AddMewkinNormal, IslandStory, IslandComplete,
         ChangeBgm, CompleteArea, ReceiveSmallPresent, ReceiveLargePresent, ForceIslandStory, CheckMewkinPlacement,
         CompleteSection, DirtyToUnderConstruction, UnderConstructionToCompletion, ReleaseNextSection, GaugeStart,
         GaugeEnd, RepelQuest, SectionUniquePeform, RepelQuestPrepare, BranchStart, BranchEnd, AppearDrubbo,
         CheckKeyItemComplete, CheckAreaComplete, ComingSoon, CheckDrubboAppear, ForceProgress, ReleaseNextArea,
         ForceOpenMirelArea, ClearMyst, VisitorCapacityAdd, CustomSection, BossQuest, BossQuestPrepare);

    struct ProgressEvent {
        eProgressType eventtypeid = eProgressType::DoNothing;
        int32_t param = 0;
        DESCRIBED(ProgressEvent);
    };

    struct ProgressData {
        int32_t id = 0;
        int32_t releaseversion = 0;  // of the island, from which on there is this step
        Text missionkeyword;         // of the section to which it belongs
        List<Text> unlockconditions; // keys of the steps before it; an empty one ends the list
        Text objectname;             // its key, under which the save and other tables know it
        int32_t price = 0;           // acorns
        eIconType iconid = eIconType::Nothing;
        Text textkey;
        Text mewkintextkey; // what the section's companion says about it, and how it moves
        Text mewkinanimekey;
        Text islandvisittextkey;
        Text islandvisitanimekey;
        List<ProgressEvent> eventlist;

        Text LocalizeText() const;
        Text LocalizeMewkinText() const;
        Text LocalizeIslandVisitMewkinText() const;
        const ProgressEvent* FindEvent(eProgressType kind) const; // the first one, or none
        DESCRIBED(ProgressData);
    };

    int32_t version = 0;
    int32_t islandid = 0;
    List<Shared<ProgressData>> progressList = List<Shared<ProgressData>>::Empty();

    // Made by Init.
    Dict<int32_t, Text> ProgressIdToObjectNameDic = Dict<int32_t, Text>::Empty();
    Dict<Text, int32_t> ProgressObjectNameToIdDic = Dict<Text, int32_t>::Empty();
    Dict<Text, List<Shared<ProgressData>>> ProgressGroupDic = Dict<Text, List<Shared<ProgressData>>>::Empty();
    List<Text> MissionKeywordList = List<Text>::Empty();
    List<int32_t> AddPurrletCapThrList = List<int32_t>::Empty(); // a step for each section that it completes
    Dict<int32_t, List<int32_t>> AddPurrletCapDic = Dict<int32_t, List<int32_t>>::Empty();

    // Makes the table ready for use. With the check, steps go that are not released for the player yet, and a release
    // that has just come is written to the save.
    void Init(bool isCheckReleaseVersion);
    // While content is built: the steps of a section have to stand together, since all from the first to the last one
    // count as its own.
    void BeforeWrite() const;
    static Shared<IslandData> Deserialize(ByteView bytes); // ready for use, with all steps
    // Others are of steps between sections, and stand anywhere.
    static bool IsKeywordOfSection(const Text& keyword);

    int32_t GetProgressIndexFromId(int32_t id) const;
    int32_t GetGreaderProgressIndexFromId(int32_t id) const; // of the first step after it
    Shared<ProgressData> GetProgressDataFromId(int32_t id) const;
    Shared<ProgressData> GetProgressDataFromObjectName(const Text& key) const;
    int32_t GetProgressIdFromObjectName(const Text& key) const;
    Text GetProgressObjectNameFromId(int32_t id) const;
    int32_t GetProgressIdFromStoryId(int32_t storyId) const;

    int32_t GetProgressPrice(int32_t position) const;
    List<ProgressEvent> GetProgressEventList(int32_t position) const;
    bool IsEnableCancel(int32_t position) const;
    bool IsIncludeEventType(int32_t position, eProgressType kind) const;

    // Steps with an event of this kind. The next one lies after the given step, the previous one may be the step
    // itself.
    int32_t GetFirstEventProgress(eProgressType kind) const;
    int32_t GetNextEventProgress(eProgressType kind, int32_t id) const;
    int32_t GetPreviousEventProgress(eProgressType kind, int32_t id) const;
    int32_t GetCurrentEventProgressParam(eProgressType kind, int32_t id) const;
    int32_t GetNextEventProgressParam(eProgressType kind, int32_t id) const;
    List<Shared<ProgressData>> GetEventProgressDataList(eProgressType kind) const;
    // Between the two steps, without them and without the last step of the table; once for each such event.
    List<Shared<ProgressData>> GetEventProgressDataList(eProgressType kind, int32_t id, int32_t endId) const;
    List<int32_t> GetEventProgressList(eProgressType kind, int32_t id, int32_t endId) const;

    // Of the step at which the island stands, and of the one after it.
    int32_t GetProgressPriceNow() const;
    int32_t GetProgressPriceNext() const;
    int32_t GetProgressPurrletCap() const; // the companions for which the island has room by now

    // What the steps that lead to this one cost, added to the total.
    int32_t GetTotalCostAcorn(int32_t id, int32_t total = 0) const;
    int32_t GetTotalCostAcorn(const Text& key, int32_t total = 0) const;

    // The step below whose object of the scene this one lies.
    static Text GetProgressObjectNameFromHierarchePath(const Ref<SceneObject>& object);
    int32_t GetProgressIdFromHierarchePath(const Ref<SceneObject>& object) const;

    int32_t GetIndexCurrentMissionKeyword(const Text& keyword) const { return MissionKeywordList.IndexOf(keyword); }
    Text GetStringCurrentMissionKeyword(const Text& keyword) const;
    int32_t GetIndexNextMissionKeyword(const Text& keyword) const;
    Text GetStringNextMissionKeyword(const Text& keyword) const;
    DESCRIBED(IslandData);

private:
    void RemoveUnreleased();
    const ProgressData* At(int32_t position) const;
};
