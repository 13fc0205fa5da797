#pragma once

#include "design/companions/MewkinData.h"
#include "island/IslandManager.h"
#include "island/companions/AStarWayPointList.h"
#include "save/island/Island.h"

#include <functional>

namespace engine {
class NavigationAgent;
}
class MewkinBaseController;
class MewkinTouristController;

// The cats that walk about the island.
class IslandCompanions : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    List<Ref<MewkinTouristController>> MewkinTouristList = List<Ref<MewkinTouristController>>::Empty();

    // Creates companions until there are this many, or the island is full. Those who are there already stay, unless
    // isClearList is set.
    void LoadMewkinTourist(int32_t num, bool isClearList);
    // Creates a companion somewhere in this area, or at the given place.
    void CreateMewkinTourist(int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place = {});
    // Returns the companions that come only for a limited time, if that is now.
    static List<Shared<MewkinData::MewkinInfo>> GetEnablePeriodMewkins();
    // Called after a step: cats that can be helped now appear, and new visitors come.
    void Update();
    // Lets the resident of the step's section say something about it, as soon as the home is at rest. isVisit is true
    // if the player has just come to the island.
    void Greet(int32_t progressId, bool isVisit);
    void UpdateTweet();
    void RemoveMewkinTourist(int32_t mewkinId);
    bool HasCome(int32_t mewkinId) const { return m_Present.Contains(mewkinId); } // also true while it is loading
    void RemoveMewkinTouristAll();
    bool IsHidden() const { return m_Hidings > 0; }
    // Returns how many companions the steps of the island have made room for.
    int32_t Capacity() const;

    // Loads the model of a companion and creates its record. Always calls arrived, with null if there is no such model.
    using Record = Shared<Data::User::Island::PurrletData>;
    void LoadBody(int32_t mewkinId, const Ref<Transform>& parent, const Callback<Ref<SceneObject>, Record>& arrived);
    static void SetSeen(MewkinBaseController& cat, bool isSeen);

    // Returns the way points of an area, or null if it has none.
    Ref<AStarAlgorithm::AStarWayPointList> WaysOf(int32_t areaGroup) const;
    // True if this agent may stand there. Cats keep their distance, also from places where one is about to come.
    static bool IsFreeFor(const NavigationAgent* who, Vector3 place);
    // Draws a few way points, and returns the one with the fewest characters around it. Null if none was drawn.
    static Ref<AStarAlgorithm::WayPoint> Emptiest(const std::function<Ref<AStarAlgorithm::WayPoint>()>& draw);
    // Returns a spot near this place, free if possible, from which a path leads there. Without a path, a cat between
    // hedges would be stuck for ever.
    static Vector3 Beside(Vector3 place);

    // Returns the address of a companion's template: the built-in one until everything has been downloaded.
    static Text GetMewkinAssetDataKeyName(int32_t templateId);

private:
    friend class HiddenCompanions;
    void Hide(int32_t more);
    void FindWays();
    struct Guest {
        int32_t MewkinId = -1, AreaId = 0;
    };
    Guest DrawTourist() const;
    int32_t DrawArea(float share) const;
    void LoadPeriodMewkins();
    void MakeRoom(int32_t coming);

    List<Ref<AStarAlgorithm::AStarWayPointList>> WayPointList = List<Ref<AStarAlgorithm::AStarWayPointList>>::Empty();
    struct Greeting {
        int32_t Progress = -1;
        bool IsVisit = false;
        float Seconds = 0; // how long the greeting has waited
    };
    Greeting m_Greeting;
    int32_t m_Round = 0; // counts how often the island was cleared; companions that load too late are dropped
    int32_t m_Coming = 0;
    int32_t m_Hidings = 0;                          // how many HiddenCompanions there are
    Set<int32_t> m_Present = Set<int32_t>::Empty(); // ids of companions that are here or loading
};
