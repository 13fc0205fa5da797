/*
 * Checks the labels below its object in each late update and evens out their sizes again only if a
 * label, its text or its room differs from what m_Seen recorded.
 */
#include "ui/layouts/EvenTexts.h"

#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"

COMPONENT(EvenTexts);

bool EvenTexts::HasChanged(const List<Ref<Label>>& labels) const {
    // Equal counts also keep the index into m_Seen within its range.
    if (labels.Count() != m_Seen.Count()) return true;
    for (int32_t i = 0; i < labels.Count(); ++i)
        if (labels[i] != m_Seen[i].Of || labels[i]->GetText() != m_Seen[i].Shown ||
            labels[i]->GetSceneObject()->GetRect()->Size() != m_Seen[i].Room)
            return true;
    return false;
}

void EvenTexts::OnLateUpdate() {
    const List<Ref<Label>> labels = GetSceneObject()->GetComponents<Label>(Search::Below);
    if (!HasChanged(labels)) return;
    // The original sizes must be back before measuring, or the shrunken ones would be recorded as
    // the originals.
    for (const Seen& seen : std::exchange(m_Seen, {}))
        if (seen.Of) seen.Of->SetFontSize(seen.Drawn);
    Dict<float, float> smallest; // by the original font size
    for (const Ref<Label>& label : labels) {
        const float drawn = label->FontSize(), shown = label->ShownSize();
        const float* known = smallest.Find(drawn);
        // Two labels of size 40 that show 40 and 31 both get 31.
        smallest.Put(drawn, known ? std::min(*known, shown) : shown);
        m_Seen.Add({label, label->GetText(), label->GetSceneObject()->GetRect()->Size(), drawn});
    }
    for (const Seen& seen : m_Seen) seen.Of->SetFontSize(smallest[seen.Drawn]);
}
