#include "puzzle/hud/EfcNNRCombo.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Ease.h"

COMPONENT(EfcNNRCombo, BASE(PuzzlePoolObject), FIELD(mComboNumText));

void EfcNNRCombo::Show(int32_t combo) {
    m_Seconds = 0;
    m_Size = std::min(1 + 0.05f * static_cast<float>(combo - 1), 1.25f);
    m_From = GetTransform()->LocalPosition();
    if (mComboNumText)
        mComboNumText->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("PUZZLE_HITVALUE"), combo));
    OnUpdate();
}

// However fast the game runs, it can be read.
void EfcNNRCombo::OnUpdate() {
    constexpr float Appearing = 0.22f, Fading = 0.3f, Length = 1, Rise = 0.7f;
    const float size = m_Size * Eased(Ease::OutBack, std::min(m_Seconds / Appearing, 1.0f));
    GetTransform()->SetLocalScale({size, size, 1});
    GetTransform()->SetLocalPosition(m_From + Vector3(0, Rise * Eased(Ease::OutCubic, m_Seconds / Length), 0));
    if (mComboNumText) {
        Color color = mComboNumText->GetColor();
        color.a = std::clamp((Length - m_Seconds) / Fading, 0.0f, 1.0f);
        mComboNumText->SetColor(color);
    }
    if (m_Seconds >= Length) return DestroyObject();
    m_Seconds = std::min(m_Seconds + Time::RealDelta(), Length);
}
