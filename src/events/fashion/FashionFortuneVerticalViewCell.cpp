/*
 * Fills a shelf of the list from its row, and fades out the cobwebs once the row is unlocked.
 */
#include "events/fashion/FashionFortuneVerticalViewCell.h"

#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/fashion/FashionFortuneUnitController.h"

COMPONENT(FashionFortuneVerticalViewCell, FIELD(Controllers), FIELD(Grade), FIELD(Locked));

void FashionFortuneVerticalViewCell::UpdateItemData(const Shared<FashionFortuneVerticalViewDatas>& row) {
    m_Row = row;
    Grade->SetText(ToText(row->Grade));
    Locked->SetAlpha(IsLocked() ? 1 : 0);
    for (int32_t i = 0; i < Controllers.Count(); ++i) {
        // A row may have fewer boxes than the shelf has units; the spare units are hidden and not
        // set up.
        const bool isThere = i < row->ItemDatas.Count();
        Controllers[i]->GetSceneObject()->SetActive(isThere);
        if (isThere) Controllers[i]->Setup(row->ItemDatas[i]);
    }
}

bool FashionFortuneVerticalViewCell::IsLocked() const {
    // The first box stands for the whole shelf, and an empty row counts as unlocked.
    return !m_Row->ItemDatas.IsEmpty() && !m_Row->ItemDatas.First()->IsUnlocked;
}

void FashionFortuneVerticalViewCell::OnUpdate() {
    constexpr float Seconds = 0.6f;
    // From full alpha, a frame of 0.03 seconds takes away 0.05.
    if (m_Row && !IsLocked() && Locked->Alpha() > 0)
        Locked->SetAlpha(std::max(Locked->Alpha() - Time::Delta() / Seconds, 0.0f));
}
