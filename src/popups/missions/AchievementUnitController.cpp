/*
 * Shows one type of achievement as a row with text, gauge, reward and button. Init gets the level
 * and the progress from AchievementManager and the target from the design tables, and derives from
 * them what is visible. The row grants nothing: a press only hands the row to the callback given
 * to Init.
 */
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
#include "ui/buttons/PreviewButton.h"
#include "ui/missions/AchievementManager.h"

COMPONENT(AchievementUnitController, FIELD(TextDiscription), FIELD(TextProgress), FIELD(ImageProgressGauge),
          FIELD(FullGauge), FIELD(Reward), FIELD(MysteryBox), FIELD(Stamp), FIELD(RecieveReward),
          OPERATION(OnClick_RecieveReward));

// Shows the reward if it is a wallpaper or a medal, which players show to others. All others are a surprise.
void AchievementUnitController::ShowReward(const Shared<AchievementData::Reward>& reward) {
    constexpr int32_t FirstWallPaper = 181'000, LastWallPaper = 181'999, FirstHonor = 200, LastHonor = 299;
    // The last entry of the list decides. Without an entry, item is null and both the reward and
    // the mystery box are hidden.
    const auto item = reward && !reward->RewardList.IsEmpty() ? reward->RewardList.Last() : nullptr;
    // For example, item 181005 is shown and can be previewed, item 250 is shown without a preview,
    // and item 300 leaves only the mystery box.
    const bool isWallPaper = item && item->ItemId >= FirstWallPaper && item->ItemId <= LastWallPaper;
    const bool isOpen = isWallPaper || (item && item->ItemId >= FirstHonor && item->ItemId <= LastHonor);
    Reward->GetSceneObject()->SetActive(isOpen);
    MysteryBox->SetActive(item && !isOpen);
    if (!isOpen) return;
    Reward->Show(item->ItemId, item->ItemNum);
    const Ref<PreviewButton> preview = Reward->GetComponent<PreviewButton>();
    preview->SetItems({item->ItemId});
    preview->SetEnabled(isWallPaper);
}

void AchievementUnitController::Init(int32_t type, const Chosen& receive) {
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    const AchievementData& table = *GetTables().AchievementData;
    m_Type = type;
    m_Level = achievements->GetSmallestIdDontReceivedPresentForEachType(type);
    m_Receive = receive;
    const auto level = table.AchievementDatas.Get(m_Level);
    const auto text = table.InAppDatas.Get(type);
    // Without table data the texts and the gauge stay as they were, but Type(), Level() and the
    // callback are already set.
    if (!level || !text) return;
    const int32_t target = ParseOr(level->ConditionParam.View(), 0), progress = achievements->GetProgress(type);
    const bool isOver = achievements->IsCompeleteInAppAchievementByType(type);
    TextDiscription->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording(text->DiscriptionKey), target));
    // Progress beyond the target is cut: 12 with a target of 10 reads as 10.
    TextProgress->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording(text->ProgressKey), std::min(progress, target), target));
    // A target of 0, also the result of a parameter that isn't a number, counts as reached; this
    // avoids a division by zero.
    const float done = target > 0 ? static_cast<float>(progress) / static_cast<float>(target) : 1;
    const bool isFull = isOver || done >= 1;
    ImageProgressGauge->SetFillAmount(isFull ? 1 : done);
    FullGauge->SetActive(isFull);
    Stamp->SetActive(isOver);
    // The stamp and the button exclude each other: isOver fills the gauge but hides the button.
    RecieveReward->SetActive(!isOver && isFull);
    ShowReward(isOver ? nullptr : table.GetReward(m_Level));
}

Routine AchievementUnitController::PlayStamp() {
    RecieveReward->SetActive(false);
    Stamp->SetActive(true);
    // The stamp starts at double size and shrinks to its normal size in 0.4 seconds. OutBack
    // overshoots a little before it settles.
    Stamp->GetTransform()->SetLocalScale({2, 2, 1});
    co_await TweenScale(Stamp->GetTransform(), 1, 0.4f).SetEase(Ease::OutBack);
}
