/*
 * Asks the player whether to fight an island monster, and reports the decision through exactly one
 * of three callbacks. Show hands the manager a function that runs InitPopup on the new dialog;
 * this registers the closing handler, fills in reward and monster from the design tables, and
 * fixes the music. The buttons don't call anything themselves: they put their callback into
 * m_Answer and close, and the closing handler then sends the answer.
 */
#include "popups/puzzle/RepelStagePlayPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandRewardData.h"
#include "design/island/IslandTapEventData.h"
#include "design/island/IslandTapEventRewardData.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(RepelStagePlayPopup, BASE(PopupBase), FIELD(ItemUnitReward), FIELD(ImageMonster), FIELD(MonsterName),
          OPERATION(OnClick_Play), OPERATION(OnClick_Skip));

void RepelStagePlayPopup::Show(const Callback<>& skipCB, const Callback<>& playCB, const Callback<>& closeCB,
                               const Callback<>& showCB, int32_t step) {
    // Captures the callbacks by value, so that they are still valid if the dialog is filled after
    // Show has returned.
    const auto fill = [=](const Ref<RepelStagePlayPopup>& popup) {
        popup->InitPopup(skipCB, playCB, closeCB, step);
        popup->OnOpend.Append(Process, [showCB] { showCB(); });
    };
    PopupManager::Instance()->Show<RepelStagePlayPopup>(AddressableKeyEnum::RepelStagePlayPopup,
                                                        PopupManager::CloseType::Close, {Process, fill}, closeCB);
}

void RepelStagePlayPopup::InitPopup(const Callback<>& skipCB, const Callback<>& playCB, const Callback<>& closeCB,
                                    int32_t step) {
    // The stage context is shared between stages, so boosters chosen for another one would
    // otherwise be carried into this stage.
    GetStageContext().mUsePuzzlePreBoosters = StageContext::Boosters::Empty();
    TweenType = PopupTween::Slide;
    SkipCB = skipCB;
    PlayCB = playCB;
    // Closing in any way other than the two buttons below leaves this value in place, and so
    // counts as the close button.
    m_Answer = closeCB;
    m_WantsToPlay = false;
    // Comes first, so that the island continues even if filling the dialog fails.
    OnClose.Append(this, [this] {
        // The music is released before the island's track is requested, the mirror image of
        // opening, where the track starts first and is then fixed.
        SoundManager::Instance()->SetFixBgm(false);
        if (!m_WantsToPlay) IslandHooks::PlayProgressMusic();
        // Empties m_Answer before the call, so the dialog no longer holds the callback while it
        // runs.
        std::exchange(m_Answer, {})();
    });
    ShowReward(step);
    ShowMonster();
    const Ref<SoundManager> sound = SoundManager::Instance();
    sound->PlayBGM("RC_BGM_019");
    sound->SetFixBgm(true);
}

// Shows the reward: for a stray monster that of its event, for all others that of the island's step.
void RepelStagePlayPopup::ShowReward(int32_t step) {
    const DesignTables& tables = GetTables();
    // Hidden first, so that each early return below leaves no empty reward on the dialog.
    ItemUnitReward->GetSceneObject()->SetActive(false);
    // Generic because the two reward tables are separate types. Only the first item of a list is
    // displayed, even if it has more.
    const auto show = [this](const auto& reward) {
        if (!reward || reward->itemlist.IsEmpty()) return;
        ItemUnitReward->GetSceneObject()->SetActive(true);
        ItemUnitReward->Show(reward->itemlist.First()->itemid, reward->itemlist.First()->itemnum);
    };
    if (GetStageContext().IsStrayRepel) {
        const auto events = tables.IslandTapEventMasterData;
        const auto event = events ? events->GetTapEventInfo(IslandHooks::RequestedTapEvent()) : nullptr;
        if (event && tables.IslandTapEventRewardMasterData)
            show(tables.IslandTapEventRewardMasterData->GetRewardData(event->rewardid));
        return;
    }
    if (!tables.IslandMasterData || !tables.IslandRewardMasterData) return;
    if (step < 0) step = Data::UserData::Instance()->mIsland->GetProgressNext();
    int32_t reward = 0;
    // The first large present of the step decides: with parameters 12 and 15 in two such events,
    // reward 12 is shown. Without one, the lookup uses 0.
    for (const IslandData::ProgressEvent& event : tables.IslandMasterData->GetProgressEventList(step)) {
        if (event.eventtypeid != IslandData::eProgressType::ReceiveLargePresent) continue;
        reward = event.param;
        break;
    }
    show(tables.IslandRewardMasterData->GetRewardData(reward));
}

void RepelStagePlayPopup::ShowMonster() {
    // Stays hidden until the face has been loaded.
    ImageMonster->GetSceneObject()->SetActive(false);
    const Shared<RepelStageDatas> table = GetTables().RepelStageMasterData;
    const auto monster = table ? table->datas.Get(GetStageContext().RepelDataId) : nullptr;
    if (!monster) return;
    MonsterName->SetText(LocalizeManager::GetWording(monster->monsterNameKey));
    const auto show = [this](const Shared<Sprite>& face) {
        ImageMonster->SetSprite(face);
        ImageMonster->GetSceneObject()->SetActive(true);
    };
    ResManager::Instance()->AddressableLoadAsset<Sprite>(monster->faceImageName, {this, show},
                                                         ResManager::CachePriority::Scene);
}

void RepelStagePlayPopup::OnClick_Play() {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_046, {.Port = Define::Common::Port::SE3});
    // Must be set before Close, because the closing handler reads both members.
    m_Answer = PlayCB;
    m_WantsToPlay = true;
    Close();
}

void RepelStagePlayPopup::OnClick_Skip() {
    // m_WantsToPlay stays false, so the island's music returns.
    m_Answer = SkipCB;
    Close();
}
