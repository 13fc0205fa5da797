#pragma once

#include "core/SceneSingleton.h"
#include "design/island/IslandTapEventData.h"
#include "engine/async/Task.h"
#include "save/island/Island.h"

struct WinEntry;
class IslandTapEventController;
class IslandTapEventUI3D;
class IslandTapEventUnit;

// The finds of the island: places that give something when they are tapped, and again after a while. Steps of the
// rebuilding open them. Offline and on the islands of friends there are none.
class IslandTapEventManager : public SceneSingleton<IslandTapEventManager> {
public:
    using TapEventInfo = IslandTapEventData::TapEventInfo;
    using TapEventData = Data::User::Island::TapEventData;
    // The button looks for the next find, or takes all at once.
    ENUM(TapEventBtnType, int32_t, NONE = -1, SEARCH, ALLGET);

    Dict<int32_t, Ref<IslandTapEventUnit>> PerAreaDict = Dict<int32_t, Ref<IslandTapEventUnit>>::Empty();
    Dict<int32_t, Ref<SceneObject>> TapEventObjectList = Dict<int32_t, Ref<SceneObject>>::Empty(); // by event
    int32_t RequestTapEventId = -1; // the find that the player has tapped, until its event is over

    // --- What stands there

    void Init();                // places the finds as the save has them
    void CheckUpdateTapEvent(); // called after each step
    void RemoveTapEvent(int32_t id);
    void RemoveAllTapEvents();
    Ref<SceneObject> GetTapEventObject(int32_t id) const;
    Ref<IslandTapEventUnit> GetTapEventUnit(int32_t areaId) const { return PerAreaDict.Get(areaId); }

    // True if the find gives something now. The event of a companion is played only once.
    static bool IsAvailable(int32_t id);
    static Shared<TapEventInfo> FindInfo(int32_t id);

    // --- The way there

    // The id of the find nearest to the middle of the view that gives something now, or -1.
    int32_t GetEnableTapEventIdNearFromCamera(bool exceptBossQuest) const;
    void FocusTargetWithTapEventId(int32_t id, bool isZoom) const;
    void FocusNextActiveTarget(); // looks at one find after another, from the nearest on

    int32_t GetEnableTapEventNum(bool exceptBossQuest) const;
    TapEventBtnType Button() const { return m_Button; }
    void CancelAllGetFunction() { mAllGetCancelled = true; } // the button only searches until more finds are ready

    // --- What it gives

    // Plays the requested event to its end. Returns true if the player goes to the stage of its monster.
    Task<bool> StartTapEvent();
    // Shows what the requested event of a companion has given. Its story calls this. If the story was skipped before
    // that, or couldn't be played, it is called after the story.
    Task<> ShowPresent(Text title);
    // Shows what the monster of a won stage has left behind, if anything.
    Task<> ShowBossQuestReward();
    // Takes everything at once, except from monsters and companions, which have to be met.
    List<WinEntry> GetAllEnableTapEventRewards();
    List<WinEntry> ShowAllEnableTapEventRewards() const; // what that would give

    void OnUpdate() override;

private:
    static bool IsOpen();
    static bool IsCollectable(int32_t id);
    void ReleaseTapEvent();
    void Place(int32_t id, const Ref<Transform>& place);
    void Mark(int32_t id);
    Ref<IslandTapEventUI3D> MarkOf(int32_t id) const;

    TapEventBtnType GetTapEventBtnType();
    Task<bool> MeetMonster(Shared<TapEventInfo> event);
    Task<> MeetCompanion(Shared<TapEventInfo> event);
    void Collect(const TapEventInfo& event);
    void EndTapEvent();

    int32_t FocusNextIndex = -1;
    bool mAllGetCancelled = false;
    int32_t mPrevEnableNum = 0;
    TapEventBtnType m_Button = TapEventBtnType::NONE;
    bool m_HasShownPresent = false;
    int32_t m_Round = 0; // counts how often the island was cleared, so that finds that load too late are dropped
    DESCRIBED(IslandTapEventManager);
};
