#include "island/celebrations/IslandMist.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/async/Wait.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "island/IslandSectionManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace IslandMist {
namespace {

Ref<Transform> MistOver(const IslandSectionBaseController& section) {
    const Ref<SceneObject> root = IslandManager::Instance()->PerformanceRoot;
    const Ref<Transform> all = root ? root->GetTransform()->Find("IslandMist") : nullptr;
    return all ? all->Find(section.MissionKeyword) : nullptr;
}

// Its first step can be made.
bool IsOpen(const IslandSectionBaseController& section) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const auto first = table ? table->GetProgressDataFromId(section.StartProgressNo) : nullptr;
    if (!first) return false;
    for (const Text& before : first->unlockconditions)
        if (!before.IsEmpty() && !Data::UserData::Instance()->mIsland->IsPassedProgressKey(before)) return false;
    return true;
}

} // namespace

void Init() {
    for (const IslandSectionManager::Section& section : IslandManager::Instance()->Sections->SectionDataList)
        if (const Ref<Transform> mist = section ? MistOver(*section) : nullptr)
            mist->GetSceneObject()->SetActive(!IsOpen(*section));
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
    co_await Seconds(Clear(mist));
    if (mist) mist->GetSceneObject()->SetActive(false);
}

} // namespace IslandMist
