#include "island/celebrations/IslandMist.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/async/Wait.h"
#include "engine/draw/Renderer.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "island/IslandSectionManager.h"
#include "island/companions/WayPoint.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <cmath>
#include <vector>

namespace IslandMist {
namespace {

Ref<Transform> AllMist() {
    const Ref<SceneObject> root = IslandManager::Instance()->PerformanceRoot;
    return root ? root->GetTransform()->Find("IslandMist") : nullptr;
}

Ref<Transform> MistOver(const IslandSectionBaseController& section) {
    const Ref<Transform> all = AllMist();
    return all ? all->Find(section.MissionKeyword) : nullptr;
}

// True if the section's first step can be made.
bool IsOpen(const IslandSectionBaseController& section) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto first = table ? table->GetProgressDataFromId(section.StartProgressNo) : nullptr;
    if (!first) return false;
    for (const Text& before : first->unlockconditions)
        if (!before.IsEmpty() && !Data::UserData::Instance()->mIsland->IsPassedProgressKey(before)) return false;
    return true;
}

// Returns the offset of this place from the middle of the ground that the mist covers. Empty if it lies outside of that
// ground, which "more" widens to the left and right.
Nullable<Vector3> WayWithin(const Ref<Transform>& mist, Vector3 place, float more = 0) {
    const auto ground = mist->GetSceneObject()->IsActive() ? mist->GetComponent<NavigationObstacle>() : nullptr;
    if (!ground) return nullptr;
    const Vector3 way = place - mist->Position() - ground->Center(), half = ground->Size() / 2;
    const bool isWithin = std::abs(way.x) < half.x + more && std::abs(way.z) < half.z;
    return isWithin ? Nullable<Vector3>(way) : nullptr;
}

// A part of the mist, with its place and size before it drifts away.
struct Puff {
    Ref<Transform> Body;
    Vector3 Place, Size;

    void PutBack() const {
        if (!Body) return;
        Body->SetLocalPosition(Place);
        Body->SetLocalScale(Size);
        Body->GetSceneObject()->SetActive(true);
    }
};

std::vector<Puff> PuffsOf(const Ref<Transform>& mist) {
    std::vector<Puff> puffs;
    for (const Ref<Transform>& body : mist->Children())
        puffs.push_back({body, body->LocalPosition(), body->LocalScale()});
    return puffs;
}

// Closes the way points under the mist, so that nobody walks there, and opens all others.
void CloseWays() {
    using AStarAlgorithm::WayPoint;
    const Ref<SceneObject> island = IslandManager::Instance()->IslandRoot;
    const Ref<Transform> all = AllMist();
    if (!island || !all) return;
    for (const Ref<WayPoint>& place : island->GetComponents<WayPoint>(Search::Below, true)) {
        if (place->TargetType == AStarAlgorithm::TargetType::Facility) continue; // the facility opens its own way point
        bool isCovered = false;
        for (const Ref<Transform>& mist : all->Children()) isCovered |= WayWithin(mist, place->Position()).HasValue();
        place->IsMove = !isCovered;
    }
}

} // namespace

bool IsOver(const IslandSectionBaseController& section) {
    const Ref<Transform> mist = MistOver(section);
    return mist && mist->GetSceneObject()->IsActive();
}

void Init() {
    for (const IslandSectionManager::Section& section : IslandManager::Instance()->Sections->SectionDataList)
        if (const Ref<Transform> mist = section ? MistOver(*section) : nullptr)
            mist->GetSceneObject()->SetActive(!IsOpen(*section));
    CloseWays();
}

float Clear(const Ref<Transform>& mist) {
    constexpr float Seconds = 1.6f, Between = 0.12f;
    float begin = 0;
    const Vector3 middle = mist->Position();
    for (const Ref<Transform>& puff : mist->Children()) {
        const Vector3 way = puff->Position() - middle;
        TweenPosition(puff, puff->Position() + way * 0.8f + Vector3(0, 1.6f, 0), Seconds).SetDelay(begin);
        TweenScale(puff, 0, Seconds).SetDelay(begin).SetEase(Ease::InQuad).OnComplete(puff, [puff] {
            puff->GetSceneObject()->SetActive(false);
        });
        begin += Between;
    }
    return begin + Seconds;
}

Task<> Clear(Ref<IslandSectionBaseController> section) {
    const Ref<Transform> mist = section && IsOpen(*section) ? MistOver(*section) : nullptr;
    if (!mist || !mist->GetSceneObject()->IsActive()) co_return;
    const std::vector<Puff> puffs = PuffsOf(mist);
    co_await Seconds(Clear(mist));
    if (mist) mist->GetSceneObject()->SetActive(false);
    for (const Puff& puff : puffs) puff.PutBack(); // the mist may be needed again for a friend's island
    CloseWays();
}

Vector3 Beside(Vector3 place) {
    constexpr float Puffs = 1.15f; // how far the mist reaches beyond its ground, nearly to that of the next part
    const Ref<Transform> all = AllMist();
    if (!all) return place;
    for (const Ref<Transform>& mist : all->Children()) {
        const Nullable<Vector3> way = WayWithin(mist, place, Puffs);
        if (!way.HasValue()) continue;
        const float edge = mist->GetComponent<NavigationObstacle>()->Size().x / 2 + Puffs;
        return place + Vector3(std::copysign(edge, way.Value().x) - way.Value().x, 0, 0);
    }
    return place;
}

void StepAside(Vector3 eye, Vector3 seen) {
    // Radius of a part of the mist, and how much wider the view gets with each unit.
    constexpr float Puff = 1.6f, Spread = 0.6f;
    const Ref<Transform> all = AllMist();
    if (!all) return;
    const float length = Distance(eye, seen);
    const Vector3 ahead = (seen - eye) * (1 / std::max(length, 0.01f));
    for (const auto& puff : all->GetSceneObject()->GetComponents<Renderer>(Search::Below)) {
        const Vector3 way = puff->GetTransform()->Position() - eye;
        const float along = Dot(way, ahead);
        const bool isInTheWay = along > -Puff && along < length + Puff / 2 &&
                                (way - ahead * along).Length() < Puff + Spread * std::max(along, 0.0f);
        if (isInTheWay) puff->SetEnabled(false);
    }
}

void ComeBack() {
    if (const Ref<Transform> all = AllMist())
        for (const auto& puff : all->GetSceneObject()->GetComponents<Renderer>(Search::Below, true))
            puff->SetEnabled(true);
}

} // namespace IslandMist
