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

    // As many as the island has room for; those who are there already stay.
    void LoadMewkinTourist(int32_t num, bool isClearList);
    // Somewhere in this area, or at the place.
    void CreateMewkinTourist(int32_t mewkinId, int32_t areaGroup, const Ref<Transform>& place = {});
    // Companions that come only for a time, which is now.
    static List<Shared<MewkinData::MewkinInfo>> GetEnablePeriodMewkins();
    // After a step: whoever can be helped now waits for it, and new visitors come.
    void Update();
    // Whoever lives there says something about this step, as soon as the home is at rest.
    void Greet(int32_t progressId, bool isVisit);
    void UpdateTweet();
    void RemoveMewkinTourist(int32_t mewkinId);
    bool HasCome(int32_t mewkinId) const { return m_Present.Contains(mewkinId); } // or is on its way
    void RemoveMewkinTouristAll();
    bool IsHidden() const { return m_Hidings > 0; }
    // How many the steps of the island have made room for.
    int32_t Capacity() const;

    // The body of a companion, with the record that it gets; none when there is none. The call comes in any case.
    using Record = Shared<Data::User::Island::PurrletData>;
    void LoadBody(int32_t mewkinId, const Ref<Transform>& parent, const Callback<Ref<SceneObject>, Record>& arrived);
    static void SetSeen(MewkinBaseController& cat, bool isSeen);

    // None for an area without ways.
    Ref<AStarAlgorithm::AStarWayPointList> WaysOf(int32_t areaGroup) const;
    // Cats keep their distance, also from those who are about to come.
    static bool IsFreeFor(const NavigationAgent* who, Vector3 place);
    // Of the places that are drawn a few times, the one with the fewest around it.
    static Ref<AStarAlgorithm::WayPoint> Emptiest(const std::function<Ref<AStarAlgorithm::WayPoint>()>& draw);
    // A free spot near this place from which one gets there. Whoever came between hedges would stay there for ever.
    static Vector3 Beside(Vector3 place);

    // The template of a companion: the built-in one until all has been downloaded.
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
        float Seconds = 0; // that it has waited for
    };
    Greeting m_Greeting;
    int32_t m_Round = 0; // whoever arrives after the island was cleared is too late
    int32_t m_Coming = 0;
    int32_t m_Hidings = 0;                          // how many HiddenCompanions there are
    Set<int32_t> m_Present = Set<int32_t>::Empty(); // by companion
};
