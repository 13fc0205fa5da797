/*
 * Keeps a material's number and plays two animators: one slides the counter in and out, the other
 * plays an effect on the icon when the number grows. RequestOpen starts a countdown that OnUpdate
 * runs down before sliding the counter out. SetValue doesn't open the counter; that takes a
 * RequestOpen.
 */
#include "puzzle/hud/PuzzleGetMaterial.h"

#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/hud/HudPop.h"
#include "puzzle/hud/NNRTimer.h"
#include "session/StageContext.h"

COMPONENT(PuzzleGetMaterial, FIELD(m_AnimatorBase), FIELD(m_AnimatorEf), FIELD(m_ImageIcon), FIELD(m_ImageIconEf),
          FIELD(m_NumText), FIELD(m_IconGO), FIELD(m_UnitCampaignTwice));

namespace {

void Play(const Ref<Animator>& animator, const char* state) {
    if (animator) animator->Play(state, 0, 0);
}

} // namespace

void PuzzleGetMaterial::Init() {
    Play(m_AnimatorBase, "PuzzleGetMaterial_OutKeep");
    Play(m_AnimatorEf, "PuzzleGetMaterialEf_Idle");
    // The number and the text must be reset together, since SetValue only writes the text when the
    // number changes.
    mNum = 0;
    mWaitTime = 0;
    m_NumText->SetText("0");
    const StageContext& stage = GetStageContext();
    const bool hasCampaign = stage.PuzzleCampaignValidStage && stage.PuzzleCampaignMaterialUpRatio > 0;
    if (!m_UnitCampaignTwice) return;
    m_UnitCampaignTwice->GetSceneObject()->SetActive(hasCampaign);
    if (hasCampaign) m_UnitCampaignTwice->CampaignEffect->SetText("x" + ToText(stage.PuzzleCampaignMaterialUpRatio));
}

void PuzzleGetMaterial::SetIcon(int32_t itemId) {
    m_ItemId = itemId;
    if (itemId == 0) return;
    // The id is padded to four digits, so item 7 uses "piece_material_0007".
    const Shared<Sprite> icon = PuzzleUtil::GetPuzzleSprite(Format("piece_material_{0:D4}", itemId));
    for (const Ref<Image>& image : {m_ImageIcon, m_ImageIconEf})
        if (image) image->SetSprite(icon);
}

void PuzzleGetMaterial::SetValue(int32_t num) {
    // Compares with the old number, so it has to come before the exchange below.
    if (num > mNum) {
        Play(m_AnimatorEf, "PuzzleGetMaterialEf_Get");
        Pop(m_NumText->GetTransform());
    }
    if (std::exchange(mNum, num) != num) m_NumText->SetText(ToText(num));
}

void PuzzleGetMaterial::RequestOpen() {
    constexpr float OPEN_WAIT_TIME = 2.4f;
    // A request while the counter is out doesn't slide it in again, but restarts the 2.4 seconds.
    if (mWaitTime <= 0) Play(m_AnimatorBase, "PuzzleGetMaterial_In");
    mWaitTime = OPEN_WAIT_TIME;
}

void PuzzleGetMaterial::OnUpdate() {
    // The first test keeps a hidden counter from counting down. The second subtracts the time and
    // goes on only in the frame in which the wait runs out, so the counter slides out once.
    if (mWaitTime <= 0 || (mWaitTime -= GetStageContext().PuzzleDeltaTime) > 0) return;
    mWaitTime = 0;
    Play(m_AnimatorBase, "PuzzleGetMaterial_Out");
}
