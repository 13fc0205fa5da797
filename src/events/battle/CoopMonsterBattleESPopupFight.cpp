#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Label.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattlePlayer.h"
#include "events/frame/EventItems.h"
#include "server/records/ContestRecords.h"

// The fight, as the rules have decided it. Whoever skips it sees at once how it ends, and all that it has brought.

Task<> CoopMonsterBattleESPopup::CelebrateMission() {
    constexpr float Shows = 2;
    m_Battle->CompleteMission();
    MissionSuccse->SetActive(true);
    m_Field->Act(-1, "dance");
    co_await Seconds(Shows);
    MissionSuccse->SetActive(false);
    ShowMission();
}

Task<> CoopMonsterBattleESPopup::Fight() {
    if (const Shared<Answer> news = co_await AskForNews()) co_await ShowNews(news); // the last cakes count too
    const MonsterBattle::Fight fight = m_Battle->Attack();
    if (fight.Rounds.IsEmpty()) co_return ShowAll();
    m_IsSkipping = false;
    ButtonShow(false);
    const Ref<SceneObject> judgement = fight.IsDodged ? MissionSuccse : MissionFailure;
    judgement->SetActive(true);
    co_await m_Field->Strike(fight.IsDodged);
    judgement->SetActive(false);
    for (size_t place = 0; place < MonsterBattle::Places; ++place) {
        const auto i = static_cast<int32_t>(place);
        MewkinList[i]->Count(fight.After[place]);
        m_Field->ShowCakes(i, fight.After[place]);
    }
    List<WinEntry> later = List<WinEntry>::Empty();
    for (const MonsterBattle::Round& round : fight.Rounds) {
        if (!m_IsSkipping) {
            m_Field->ShowMonster(round.Monster->MonsterId);
            ShowMonster(*round.Monster, round.Hp);
        }
        for (const MonsterBattle::Hit& hit : round.Hits)
            if (!m_IsSkipping) co_await ShowHit(hit, round.Monster);
        if (round.IsWon) co_await ShowWin(round, later);
    }
    ShowAll();
    ButtonShow(true);
    co_await EventItems::Show(later, LocalizeManager::GetWording("COMMON_GET_PROGRESS_PRESENT_TITLE"));
    if (fight.IsEnd || fight.Rounds.Last().IsWon) co_return;
    const int32_t left = 100 * m_Reached->Monster->Hp / std::max(m_Battle->Standing()->MonsterHp, 1);
    const char* words = "COOPMONSTERBATTLE_MONSTERSURVIVE00MESS";
    if (left > 60)
        words = fight.IsDodged ? "COOPMONSTERBATTLE_MONSTERSURVIVE60SMESS" : "COOPMONSTERBATTLE_MONSTERSURVIVE60FMESS";
    else if (left > 30)
        words = fight.IsDodged ? "COOPMONSTERBATTLE_MONSTERSURVIVE30SMESS" : "COOPMONSTERBATTLE_MONSTERSURVIVE30FMESS";
    co_await Say(LocalizeManager::GetWording(words));
}

Task<> CoopMonsterBattleESPopup::ShowHit(MonsterBattle::Hit hit, Shared<MonsterBattle::MonsterRow> monster) {
    constexpr float Pops = 0.2f, Eats = 0.6f;
    const auto place = static_cast<int32_t>(hit.Place);
    co_await m_Field->Throw(place, hit.Damage >= m_Reached->getMaster()->BaseData->HeavyAttackValue);
    DamageUIObject->SetText(ToText(hit.Damage));
    DamageUIObject->GetSceneObject()->SetActive(true);
    TweenPunchScale(DamageUIObject->GetTransform(), {0.3f, 0.3f, 0}, Pops, 1);
    MewkinList[place]->Count(hit.TokensLeft);
    m_Field->ShowCakes(place, hit.TokensLeft);
    co_await TweenTo(
        this, static_cast<float>(hit.HpLeft), Eats, [this] { return static_cast<float>(m_Hp); },
        [this, monster](float hp) { ShowMonster(*monster, static_cast<int32_t>(std::lround(hp))); });
    DamageUIObject->GetSceneObject()->SetActive(false);
}

Task<> CoopMonsterBattleESPopup::ShowWin(MonsterBattle::Round round, List<WinEntry>& later) {
    if (m_IsSkipping) {
        for (const List<WinEntry>& prizes : {round.Prizes, round.Extra, round.OfGauge})
            for (const WinEntry& prize : prizes) EventItems::Merge(later, prize);
        co_return;
    }
    co_await m_Field->Fall();
    co_await EventItems::Show(round.Prizes, LocalizeManager::GetWording("COMMON_GET_PROGRESS_PRESENT_TITLE"));
    co_await EventItems::Show(round.Extra, LocalizeManager::GetWording("COOPMONSTERBATTLE_ADD_REWARD"));
    co_await EventItems::Show(round.OfGauge, LocalizeManager::GetWording("COOPMONSTERBATTLE_GETITEM_MEDAL"));
    ShowGauges();
    co_await m_Field->Leave();
    co_await Say(LocalizeManager::GetWording("COOPMONSTERBATTLE_NEXTMONSTERMESS"));
}
