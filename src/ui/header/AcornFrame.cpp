/*
 * Polls the number of acorns each frame, but sets the label only when it differs from the last
 * one.
 */
#include "ui/header/AcornFrame.h"

#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"

COMPONENT(AcornFrame, FIELD(AcornNum));

void AcornFrame::OnUpdate() {
    const int32_t acorns = Data::UserData::Instance()->mItem->Acorn();
    if (std::exchange(m_Shown, acorns) != acorns) AcornNum->SetText(ToText(acorns));
}
