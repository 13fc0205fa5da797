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

void CoopMonsterBattleTalks::SetMewkinTalk(const CoopMonsterBattleBattleField& field, int32_t place, const Text& name,
                                           const Text& key) {
    constexpr float Reading = 3.5f, Left = 170, Right = 480;
    if (!Bubble) return;
    const bool isTall = field.View()->Aspect() < 1;
    const Ref<RectTransform> area = GetTransform()->AsRect();
    area->SetSizeDelta({isTall ? 0 : -Left - Right, 0});
    area->SetAnchoredPosition({isTall ? 0 : (Left - Right) / 2, 0});
    const Ref<SpeechBubble> bubble = Instantiate(Bubble->Get<SpeechBubble>(), area);
    bubble->View = field.View();
    bubble->Init(field.PlaceOf(place), LocalizeManager::GetWording(key), name, Reading, false);
    SoundManager::Instance()->PlayRandomTabbixVoice();
}
