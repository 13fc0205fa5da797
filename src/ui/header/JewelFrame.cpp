/*
 * Polls the displayed number of jewels and sets the label's text only when it differs from
 * m_Shown, which starts at -1 so that even zero is written the first time.
 */
#include "ui/header/JewelFrame.h"

#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "social/UserDataManager.h"

COMPONENT(JewelFrame, FIELD(JewelNum), FIELD(JewelIcon));

Ref<Transform> JewelFrame::IconTransform() const { return JewelIcon ? JewelIcon->GetTransform() : Ref<Transform>(); }

void JewelFrame::OnUpdate() {
    const int32_t jewels = UserDataManager::Instance()->DisplayJewel();
    if (std::exchange(m_Shown, jewels) != jewels) JewelNum->SetText(ToText(jewels));
}
