/*
 * Queues remarks and shows them one at a time. SetMewkinTalk() just adds to m_Waiting; OnUpdate()
 * takes the oldest remark when no bubble is left, and Show() creates its bubble, which m_Shown
 * refers to. Hush() empties the queue and ends the visible bubble.
 */
#include "events/battle/CoopMonsterBattleTalks.h"

#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "home/SpeechBubble.h"

COMPONENT(CoopMonsterBattleTalks, FIELD(Bubble));

void CoopMonsterBattleTalks::SetMewkinTalk(const Ref<CoopMonsterBattleBattleField>& field, int32_t place,
                                           const Text& name, const Text& key) {
    m_Waiting.Add({field, place, name, key});
}

void CoopMonsterBattleTalks::Hush() {
    m_Waiting.Clear();
    if (m_Shown) m_Shown->CompleteRequest();
}

void CoopMonsterBattleTalks::OnUpdate() {
    constexpr float Reading = 3.5f, WithOthers = 2;
    // The window may change its shape while a bubble is visible. The scene may be destroyed before its dialog.
    if (m_Shown && m_Shown->View) Fit(*m_Shown->View);
    if (m_Shown || m_Waiting.IsEmpty()) return;
    const Talk next = m_Waiting.First();
    m_Waiting.RemoveAt(0);
    // A remark with others behind it gets 2 seconds, the last one 3.5. If its field is gone by
    // now, the remark is dropped.
    if (next.Field) Show(next, m_Waiting.IsEmpty() ? Reading : WithOthers);
}

void CoopMonsterBattleTalks::Fit(const Camera& view) {
    constexpr float Left = 170, Right = 480;
    const bool isTall = view.Aspect() < 1;
    const Ref<RectTransform> area = GetTransform()->AsRect();
    // In a wide window, a width change of -650 and a shift of -155 leave 170 free at the left and
    // 480 at the right of a stretched area.
    area->SetSizeDelta({isTall ? 0 : -Left - Right, 0});
    area->SetAnchoredPosition({isTall ? 0 : (Left - Right) / 2, 0});
}

void CoopMonsterBattleTalks::Show(const Talk& talk, float seconds) {
    if (!Bubble) return;
    Fit(*talk.Field->View());
    m_Shown = Instantiate(Bubble->Get<SpeechBubble>(), GetTransform());
    m_Shown->View = talk.Field->View();
    m_Shown->Init(talk.Field->PlaceOf(talk.Place), LocalizeManager::GetWording(talk.Key), talk.Name, seconds, false);
    SoundManager::Instance()->PlayRandomTabbixVoice();
}
