#pragma once

#include "core/SceneSingleton.h"
#include "design/island/IslandTapEventData.h"
#include "engine/async/Task.h"
#include "save/island/Island.h"

struct WinEntry;
class IslandTapEventController;
class IslandTapEventUI3D;
class IslandTapEventUnit;

// The finds of the island: places that give something when they are touched, and give it again after a while. Steps of
// the rebuilding open them. There are none without the server and on the islands of others.
class IslandTapEventManager : public SceneSingleton<IslandTapEventManager> {
public:
    using TapEventInfo = IslandTapEventData::TapEventInfo;
    using TapEventData = Data::User::Island::TapEventData;
    ENUM(TapEventBtnType, int32_t, NONE = -1, SEARCH, ALLGET); // leads to the next one, or takes all at once

    Dict<int32_t, Ref<IslandTapEventUnit>> PerAreaDict = Dict<int32_t, Ref<IslandTapEventUnit>>::Empty();
    Dict<int32_t, Ref<SceneObject>> TapEventObjectList = Dict<int32_t, Ref<SceneObject>>::Empty(); // by event
    int32_t RequestTapEventId = -1; // the one that the player has touched, until it is over

    // --- What stands there

    void Init();                // as the save has it
    void CheckUpdateTapEvent(); // after a step
    void RemoveTapEvent(int32_t id);
    void RemoveAllTapEvents();
    Ref<SceneObject> GetTapEventObject(int32_t id) const;
    Ref<IslandTapEventUnit> GetTapEventUnit(int32_t areaId) const { return PerAreaDict.Get(areaId); }

    // It gives something now. A companion's event that is over never does again.
    static bool IsAvailable(int32_t id);
    static Shared<TapEventInfo> FindInfo(int32_t id);

    // --- The way there

    int32_t GetEnableTapEventIdNearFromCamera(bool exceptBossQuest) const; // of the middle of the view; -1 for none
    void FocusTargetWithTapEventId(int32_t id, bool isZoom) const;
    void FocusNextActiveTarget(); // to one after another, from the nearest on

    int32_t GetEnableTapEventNum(bool exceptBossQuest) const;
    TapEventBtnType Button() const { return m_Button; }
    void CancelAllGetFunction() { mAllGetCancelled = true; } // the button only searches until there are more

    // --- What it gives

    // The requested one, to its end. True when the player goes to the stage of its monster.
    Task<bool> StartTapEvent();
    // What the requested one, a companion's, has given. Its story says when; one that was skipped before that, or that
    // could not be played, leaves it to its end.
    Task<> ShowPresent(Text title);
    // After its stage: what it has left behind, if anything.
    Task<> ShowBossQuestReward();
    // All at once. Monsters and companions have to be met.
    List<WinEntry> GetAllEnableTapEventRewards();
    List<WinEntry> ShowAllEnableTapEventRewards() const; // which they would be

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
    int32_t m_Round = 0; // what arrives after the island was cleared is too late
    DESCRIBED(IslandTapEventManager);
};
