#pragma once

#include "design/DesignTable.h"

namespace engine {
class SceneObject;
}

// The steps in which the player restores an island, and what happens at each step.
//     if (const Shared<IslandData> island = GetTables().IslandMasterData) Show(island->GetProgressDataFromId(id));
// The ids of the steps count from 0 without gaps, so a step's id is also its position. Functions that need a position
// have a parameter of that name. If there is no such step, they return -1, an empty text or null.
struct IslandData : DesignTable<IslandData> {
    ENUM(eIconType, int32_t, Nothing, Clean, Build, Plant, Tabbix, Complete, NUM);

    // What happens at a step. Some kinds of events have a parameter:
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
        int32_t releaseversion = 0;  // the version of the island in which this step was added
        Text missionkeyword;         // the section to which the step belongs
        List<Text> unlockconditions; // keys of the steps that must be completed before; an empty key ends the list
        Text objectname;             // the step's key in the save and in other tables
        int32_t price = 0;           // in acorns
        eIconType iconid = eIconType::Nothing;
        Text textkey;
        Text mewkintextkey; // text and animation of the section's companion for this step
        Text mewkinanimekey;
        Text islandvisittextkey;
        Text islandvisitanimekey;
        List<ProgressEvent> eventlist;

        Text LocalizeText() const;
        Text LocalizeMewkinText() const;
        Text LocalizeIslandVisitMewkinText() const;
        const ProgressEvent* FindEvent(eProgressType kind) const; // returns the first one, or null
        DESCRIBED(ProgressData);
    };

    int32_t version = 0;
    int32_t islandid = 0; // not used
    List<Shared<ProgressData>> progressList = List<Shared<ProgressData>>::Empty();

    // Made by Init.
    Dict<int32_t, Text> ProgressIdToObjectNameDic = Dict<int32_t, Text>::Empty();
    Dict<Text, int32_t> ProgressObjectNameToIdDic = Dict<Text, int32_t>::Empty();
    Dict<Text, List<Shared<ProgressData>>> ProgressGroupDic = Dict<Text, List<Shared<ProgressData>>>::Empty();
    List<Text> MissionKeywordList = List<Text>::Empty();
    List<int32_t> AddPurrletCapThrList = List<int32_t>::Empty(); // the steps that complete a section
    Dict<int32_t, List<int32_t>> AddPurrletCapDic = Dict<int32_t, List<int32_t>>::Empty();

    // Initializes the table. With isCheckReleaseVersion, removes the steps that aren't released for the player yet, and
    // saves a new release.
    void Init(bool isCheckReleaseVersion);
    // Checks the table while content is built: the steps of a section must be next to each other, since everything from
    // its first to its last step counts as part of it.
    void BeforeWrite() const;
    static Shared<IslandData> Deserialize(ByteView bytes); // initializes the table, too, and keeps all steps
    // False for keywords of steps between sections, which can be anywhere in the table.
    static bool IsKeywordOfSection(const Text& keyword);

    int32_t GetProgressIndexFromId(int32_t id) const;
    int32_t GetGreaderProgressIndexFromId(int32_t id) const; // returns the position of the first step after it
    Shared<ProgressData> GetProgressDataFromId(int32_t id) const;
    Shared<ProgressData> GetProgressDataFromObjectName(const Text& key) const;
    int32_t GetProgressIdFromObjectName(const Text& key) const;
    Text GetProgressObjectNameFromId(int32_t id) const;
    int32_t GetProgressIdFromStoryId(int32_t storyId) const;

    int32_t GetProgressPrice(int32_t position) const;
    List<ProgressEvent> GetProgressEventList(int32_t position) const;
    bool IsEnableCancel(int32_t position) const;
    bool IsIncludeEventType(int32_t position, eProgressType kind) const;

    // These find steps with an event of this kind. "Next" starts after the given step; "previous" includes it, but
    // finds nothing from the last step of the table.
    int32_t GetFirstEventProgress(eProgressType kind) const;
    int32_t GetNextEventProgress(eProgressType kind, int32_t id) const;
    int32_t GetPreviousEventProgress(eProgressType kind, int32_t id) const;
    int32_t GetCurrentEventProgressParam(eProgressType kind, int32_t id) const;
    int32_t GetNextEventProgressParam(eProgressType kind, int32_t id) const;
    List<Shared<ProgressData>> GetEventProgressDataList(eProgressType kind) const;
    // These return the steps with an event of this kind between the two given steps, without these two and without the
    // last step of the table. A step with several such events is listed several times.
    List<Shared<ProgressData>> GetEventProgressDataList(eProgressType kind, int32_t id, int32_t endId) const;
    List<int32_t> GetEventProgressList(eProgressType kind, int32_t id, int32_t endId) const;

    // These return the prices of the island's current step and of the next one.
    int32_t GetProgressPriceNow() const;
    int32_t GetProgressPriceNext() const;
    int32_t GetProgressPurrletCap() const; // the number of companions for which the island has room now

    // Returns total plus the prices of all steps that lead to this one. Of several conditions, only the first is
    // followed further back.
    int32_t GetTotalCostAcorn(int32_t id, int32_t total = 0) const;
    int32_t GetTotalCostAcorn(const Text& key, int32_t total = 0) const;

    // These return the step whose scene object contains the given object.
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

    // Includes the steps that aren't released yet. They may come while the table is in use.
    List<Shared<ProgressData>> m_AllSteps = List<Shared<ProgressData>>::Empty();
};
