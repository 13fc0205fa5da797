/*
 * Carries out an attack and plays it back. Fight() fetches the latest cakes, lets m_Battle settle
 * the whole outcome, and runs ShowFight() as a task of its own, which goes through the rounds with
 * ShowHit() and ShowWin(). The rewards wait in m_Gifts: ShowWin() hands them over monster by
 * monster, and Fight() hands over whatever is left. Because the outcome is settled before the
 * playback starts, m_Skip can cancel the playback at any point; ShowAll() then brings the screen
 * up to date.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Label.h"
#include "events/battle/CakeStorm.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattleESPopup.h"
#include "events/battle/CoopMonsterBattlePlayer.h"
#include "events/battle/CoopMonsterBattleTalks.h"
#include "events/frame/EventItems.h"
#include "server/records/ContestRecords.h"
#include "ui/dialogs/CommonPopup.h"

// Shows a fight that the rules have already decided. Skipping it shows its result and all rewards at once.

Task<> CoopMonsterBattleESPopup::ExplainMission() {
    co_await CommonPopup::Ask("CoopMonsterBattleMissionHelpPopup_00001", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COOPMONSTERBATTLE_RECIPE"),
                              LocalizeManager::GetWording("COOPMONSTERBATTLE_HELP_2"));
}

Task<> CoopMonsterBattleESPopup::CelebrateMission() {
    constexpr float Shows = 2;
    // Comes before the pause, so the mission is completed even if the screen goes away during the
    // celebration.
    m_Battle->CompleteMission();
    MissionSuccse->SetActive(true);
    m_Field->Act(-1, "dance");
    co_await Seconds(Shows);
    MissionSuccse->SetActive(false);
    ShowMission();
}

// ShowWin() calls HandOver() three times for each fed monster, so this must return exactly three
// gifts, even if some have no items. With fewer, it would take gifts of the next monster.
List<CoopMonsterBattleESPopup::Gift> CoopMonsterBattleESPopup::GiftsOf(const MonsterBattle::Round& round) {
    return {{"COMMON_GET_PROGRESS_PRESENT_TITLE", round.Prizes},
            {"COOPMONSTERBATTLE_ADD_REWARD", round.Extra},
            {"COOPMONSTERBATTLE_GETITEM_MEDAL", round.OfGauge, true}};
}

Task<> CoopMonsterBattleESPopup::Fight() {
    constexpr float Counting = 0.6f;
    co_await Until([this] { return !m_Refreshing.IsRunning(); }); // the server handles one request at a time
    // Without an answer, for example offline, the attack goes ahead with the cakes already known.
    if (const Shared<Answer> news = co_await AskForNews(true)) {  // includes the latest cakes
        co_await ShowNews(news);
        co_await Seconds(Counting);
    }
    const auto fight = New<MonsterBattle::Fight>(m_Battle->Attack());
    m_News = nullptr; // outdated: it contains the cakes that were thrown
    // The server must be told at once that the cakes are gone, or it would return them with the next team.
    if (!fight->IsEnd) m_Refreshing = StartTask(this, Refresh());
    // Clears a skip that was asked for before this fight; otherwise the wait below would end at
    // once.
    m_IsSkipping = false;
    // These tokens have just been thrown, so the cats must not remark on them after the fight.
    m_Gained = {};
    // Collected for all rounds before anything is shown, so a skipped fight still hands over every
    // reward.
    m_Gifts = {};
    for (const MonsterBattle::Round& round : fight->Rounds)
        if (round.IsWon) m_Gifts.AddAll(GiftsOf(round));
    ButtonShow(false);
    Talks->Hush();
    // The source of an earlier fight has been cancelled, even if that fight was shown to its end,
    // so each fight needs a new one.
    m_Skip = {};
    const Task<> show = StartTask(this, m_Skip.Token(), ShowFight(fight));
    co_await Until([=, this] { return !show.IsRunning() || m_IsSkipping; });
    m_Skip.Cancel();
    KillTweens(this); // stops the display of the previous monster's hunger
    m_Field->EndActs();
    // A skip can interrupt the playback while any of these is visible, before the line that would
    // hide it.
    for (const Ref<SceneObject>& part :
         {MissionSuccse, MissionFailure, WindowTalkObject, BurpObject, DamageUIObject->GetSceneObject()})
        part->SetActive(false);
    ShowAll();
    ButtonShow(true);
    // A skip can stop ShowWin() before it brings back the event's music.
    if (!fight->IsEnd) Event().PlayMusic(0.2f);
    while (!m_Gifts.IsEmpty()) co_await HandOver(true);
    // A fight without rounds counts as not fed, and the check for it must come before Last().
    const bool isFed = !fight->Rounds.IsEmpty() && fight->Rounds.Last().IsWon;
    if (!m_IsSkipping && !fight->IsEnd && !isFed) co_await TellHunger(fight->IsDodged);
}

Task<> CoopMonsterBattleESPopup::ShowFight(Shared<MonsterBattle::Fight> fight) {
    // A dodged strike borrows the sign that CelebrateMission() uses for a completed mission.
    const Ref<SceneObject> judgement = fight->IsDodged ? MissionSuccse : MissionFailure;
    judgement->SetActive(true);
    co_await m_Field->Strike(fight->IsDodged);
    judgement->SetActive(false);
    for (size_t place = 0; place < MonsterBattle::Places; ++place) {
        const auto i = static_cast<int32_t>(place);
        MewkinList[i]->Count(fight->After[place]);
        m_Field->ShowCakes(i, fight->After[place]);
    }
    // CurrentLevel already includes the wins of this fight, so they are taken off and counted up
    // again one by one. With a level of 5 and two wins, it starts at 3, and ShowWin() gets 4 and
    // then 5.
    int32_t won = m_Reached->CurrentLevel;
    for (const MonsterBattle::Round& round : fight->Rounds) won -= round.IsWon;
    for (const MonsterBattle::Round& round : fight->Rounds) {
        m_Field->ShowMonster(*round.Monster);
        ShowMonster(*round.Monster, round.Hp);
        for (const MonsterBattle::Hit& hit : round.Hits) co_await ShowHit(hit, round.Monster);
        // Compares addresses, which works only because the loop refers to the rounds in the list
        // instead of copying them.
        const bool isLast = fight->IsEnd && &round == &fight->Rounds.Last();
        if (round.IsWon) co_await ShowWin(++won, isLast);
    }
}

// Shows the next pending reward. With isAll, all pending rewards with the same title share its dialog.
Task<> CoopMonsterBattleESPopup::HandOver(bool isAll) {
    const Gift next = m_Gifts.First();
    m_Gifts.RemoveAt(0);
    List<WinEntry> items = next.Items;
    m_Gifts.RemoveIf([&](const Gift& gift) {
        // Compares the characters of the titles, not their pointers. Three fed monsters leave nine
        // gifts, which a skip turns into three dialogs.
        if (!isAll || std::string_view(gift.Title) != next.Title) return false;
        for (const WinEntry& item : gift.Items) EventItems::Merge(items, item);
        return true;
    });
    if (next.IsOfGauge && !items.IsEmpty()) SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201);
    // The dialog also gets the rewards that are still pending after this one.
    List<WinEntry> later;
    for (const Gift& gift : m_Gifts) later.AddAll(gift.Items);
    return EventItems::Show(items, LocalizeManager::GetWording(next.Title), later);
}

Task<> CoopMonsterBattleESPopup::TellHunger(bool isDodged) {
    // A whole percentage, rounded down: 605 of 1000 gives 60, which isn't above 60 and so gets the
    // message of the middle range. The lower limit of 1 prevents a division by zero.
    const int32_t left = 100 * m_Reached->Monster->Hp / std::max(m_Battle->Standing()->MonsterHp, 1);
    const char* words = "COOPMONSTERBATTLE_MONSTERSURVIVE00MESS";
    if (left > 60)
        words = isDodged ? "COOPMONSTERBATTLE_MONSTERSURVIVE60SMESS" : "COOPMONSTERBATTLE_MONSTERSURVIVE60FMESS";
    else if (left > 30)
        words = isDodged ? "COOPMONSTERBATTLE_MONSTERSURVIVE30SMESS" : "COOPMONSTERBATTLE_MONSTERSURVIVE30FMESS";
    return Say(LocalizeManager::GetWording(words));
}

Task<> CoopMonsterBattleESPopup::ShowHit(MonsterBattle::Hit hit, Shared<MonsterBattle::MonsterRow> monster) {
    constexpr float Pops = 0.2f, Eats = 0.6f;
    const auto place = static_cast<int32_t>(hit.Place);
    SoundManager& sound = *SoundManager::Instance();
    sound.PlayRandomTabbixVoice();
    co_await m_Field->Throw(place, hit.Damage >= m_Reached->getMaster()->BaseData->HeavyAttackValue);
    sound.Play(place == m_Reached->MyUserIndex ? AddressableKeyEnum::RC_SE_053 : AddressableKeyEnum::RC_SE_054);
    DamageUIObject->SetText(ToText(hit.Damage));
    DamageUIObject->GetSceneObject()->SetActive(true);
    TweenPunchScale(DamageUIObject->GetTransform(), {0.3f, 0.3f, 0}, Pops, 1);
    MewkinList[place]->Count(hit.TokensLeft);
    m_Field->ShowCakes(place, hit.TokensLeft);
    // Runs from the value on display to the one after the hit. Rounding to the nearest number
    // shows 41.7 as 42, where a plain cast would show 41.
    co_await TweenTo(
        this, static_cast<float>(hit.HpLeft), Eats, [this] { return static_cast<float>(m_Hp); },
        [this, monster](float hp) { ShowMonster(*monster, static_cast<int32_t>(std::lround(hp))); });
    DamageUIObject->GetSceneObject()->SetActive(false);
}

void CoopMonsterBattleESPopup::PlayVictory() const {
    constexpr float Volume = 90, Fade = 0.2f, Start = 0.1f;
    SoundManager& sound = *SoundManager::Instance();
    // The music is changed while it isn't fixed, and the new tune is fixed afterwards.
    sound.SetFixBgm(false);
    sound.PlayBGM(AddressableKeyEnum::RC_BGM_035, Volume, Fade, Start);
    sound.SetFixBgm(true);
}

// Fades the music out before the burp; the victory tune follows.
Task<> CoopMonsterBattleESPopup::ShowWin(int32_t monsters, bool isLast) {
    constexpr float Silence = 0.5f, Pop = 0.3f, Joy = 2;
    SoundManager::Instance()->StopBGM(Silence);
    // Runs alongside the burp and the tune. It isn't awaited until later, so it gets the skip
    // token itself.
    const Task<> fall = StartTask(m_Field, m_Skip.Token(), m_Field->Fall());
    co_await Seconds(Silence);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_175, {.Port = Define::Common::Port::SE3});
    BurpObject->SetActive(true);
    BurpObject->GetTransform()->SetLocalScale({0.2f, 0.2f, 1});
    TweenScale(BurpObject->GetTransform(), 1, Pop).SetEase(Ease::OutBack);
    PlayVictory();
    m_Field->Sky()->ShowColors(ColorsFor(monsters));
    co_await Seconds(Joy);
    BurpObject->SetActive(false);
    // The effects take 2.5 seconds, 0.5 of silence and 2 of joy; a longer fall is waited for here,
    // before a dialog opens.
    co_await fall;
    for (int i = 0; i < 3; ++i) co_await HandOver(false);
    ShowGauges();
    if (isLast) co_return; // the last monster leaves with the storm, and no other follows
    co_await m_Field->Leave();
    Event().PlayMusic(0.2f);
    co_await Say(LocalizeManager::GetWording("COOPMONSTERBATTLE_NEXTMONSTERMESS"));
}
