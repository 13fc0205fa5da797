#include "popups/missions/AchievementUnitController.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/missions/AchievementData.h"
#include "engine/objects/Transform.h"
#include "engine/text/Parse.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "ui/missions/AchievementManager.h"

COMPONENT(AchievementUnitController, FIELD(TextDiscription), FIELD(TextProgress), FIELD(ImageProgressGauge),
          FIELD(Reward), FIELD(Stamp), FIELD(RecieveReward), OPERATION(OnClick_RecieveReward));

void AchievementUnitController::Init(int32_t type, const Chosen& receive) {
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    const AchievementData& table = *GetTables().AchievementData;
    m_Type = type;
    m_Level = achievements->GetSmallestIdDontReceivedPresentForEachType(type);
    m_Receive = receive;
    const auto level = table.AchievementDatas.Get(m_Level);
    const auto text = table.InAppDatas.Get(type);
    if (!level || !text) return;
    const int32_t target = ParseOr(level->ConditionParam.View(), 0), progress = achievements->GetProgress(type);
    const bool isOver = achievements->IsCompeleteInAppAchievementByType(type);
    TextDiscription->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording(text->DiscriptionKey), target));
    TextProgress->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording(text->ProgressKey), std::min(progress, target), target));
    const float done = target > 0 ? static_cast<float>(progress) / static_cast<float>(target) : 1;
    ImageProgressGauge->SetFillAmount(isOver ? 1 : std::min(done, 1.0f));
    Stamp->SetActive(isOver);
    RecieveReward->SetActive(!isOver && done >= 1);
    const auto reward = table.GetReward(m_Level);
    Reward->GetSceneObject()->SetActive(reward && !reward->RewardList.IsEmpty());
    if (reward && !reward->RewardList.IsEmpty())
        Reward->Show(reward->RewardList.First()->ItemId, reward->RewardList.First()->ItemNum);
}

Routine AchievementUnitController::PlayStamp() {
    RecieveReward->SetActive(false);
    Stamp->SetActive(true);
    Stamp->GetTransform()->SetLocalScale({2, 2, 1});
    co_await TweenScale(Stamp->GetTransform(), 1, 0.4f).SetEase(Ease::OutBack);
}
