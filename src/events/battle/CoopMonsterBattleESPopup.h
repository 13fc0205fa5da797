#pragma once

#include "engine/async/CancelToken.h"
#include "events/battle/BattleTalk.h"
#include "events/frame/HomeStageScreen.h"

namespace engine {
class Image;
class Sprite;
class Template;
} // namespace engine
namespace tavro_App_API {
struct PostRaidStatusResponse;
struct PostRaidTeamEditResponse;
} // namespace tavro_App_API
class BattleTeam;
class CoopMonsterBattleBattleField;
class CoopMonsterBattlePlayer;
class CoopMonsterBattleTalks;
class RewardBox;
class RewardBoxButton;
class RewardUnit;

// The screen of a battle, on the beach below the storm: four cats bake and throw cakes until the monster is full. Both
// kinds of battle use it.
class CoopMonsterBattleESPopup : public HomeStageScreen {
public:
    CoopMonsterBattleESPopup();
    ~CoopMonsterBattleESPopup() override;

    void OnClickTeamChange() { Do(ChangeTeam()); }
    void OnClickAddFriend() { Do(AddFriends()); }
    void OnClickAttackNow() { Do(BuyAttack()); }
    void OnClickAttackUp() { Do(BuyMore()); }
    void OnClickRewardBox() { Do(OpenBox()); }
    void OnClickMissionHelp() { Do(ExplainMission()); }
    void OnClickTimeLineSkip() { m_IsSkipping = true; }
    void OnClickTalk() { m_IsHeard = true; }

    void PushBackKey() override; // skips a running fight
    void OnUpdate() override;

protected:
    void Fill() override;
    Task<> Due() override;

private:
    using Answer = tavro_App_API::PostRaidStatusResponse;

    struct GaugeRewardObject {
        Ref<Image> Gauge;
        Ref<Label> Text;
        Ref<RewardUnit> Icon;
        Ref<SceneObject> Done;
        DESCRIBED(GaugeRewardObject);
    };

    struct Gift {
        const char* Title = nullptr;
        List<WinEntry> Items;
        bool IsOfGauge = false;
    };
    static List<Gift> GiftsOf(const MonsterBattle::Round& round);

    bool IsOfCity() const; // true if the city's stages count, instead of the event's own
    void ShowMonster(const MonsterBattle::MonsterRow& monster, int32_t hp);
    void ShowMission();
    void ShowMissionProgress(float done);
    void ShowGauges();
    void ShowTeam();
    void ShowAll();
    void ButtonShow(bool enable);
    void Tell(const GaugeRewardObject& object, MonsterBattle::Gauge gauge, const char* left, const char* full);

    Task<Shared<tavro_App_API::PostRaidTeamEditResponse>> AskForTeam();
    Task<> FormTeam();
    Task<> Welcome(List<int32_t> places);
    Task<> ChangeTeam();
    Task<Shared<Answer>> AskForNews(bool isAwaited);
    Task<Shared<Answer>> AskAt(int64_t end, bool isAwaited); // asks the server about the mission that ends at this time
    Task<> Refresh();
    Task<> ShowNews(Shared<Answer> answer);

    void ShowBox();
    Task<> OpenBox();
    Task<> TeachBox();
    void Chat();
    void Speak(const std::optional<BattleTalk::Line>& line);
    void InviteFriends();

    Task<> ShowStages(List<WinEntry> won);
    Task<> CountMission();
    Task<> ExplainMission();
    Task<> CelebrateMission();
    Task<> Fight();
    Task<> ShowFight(Shared<MonsterBattle::Fight> fight);
    Task<> ShowHit(MonsterBattle::Hit hit, Shared<MonsterBattle::MonsterRow> monster);
    Task<> ShowWin(int32_t monsters, bool isLast);
    Task<> HandOver(bool isAll);
    Task<> TellHunger(bool isDodged);
    int32_t ColorsFor(int32_t monsters) const; // the number of colours of the rainbow
    void Write(const Text& words);
    Task<> Say(Text words);
    Task<> TellOver();
    void PlayVictory() const;

    Task<> BuyAttack();
    Task<> BuyMore();

    Ref<Label> MonsterName, MonsterHp, MissionDetailText, MissionNumText, MissionRemainTimeText, StageDispIdText,
        TalkWindowText, DamageUIObject, RepelNumText; // RepelNumText counts monsters
    Ref<Image> GaugeFillImage, MissionIcon, MissionFill;
    Ref<RewardUnit> Reward;
    List<Shared<Sprite>> MissionIcons; // by the type of the mission, from 1 on
    List<Ref<CoopMonsterBattlePlayer>> MewkinList;
    GaugeRewardObject GaugeRewardKillCount, GaugeRewardClearQuestNum;
    List<Ref<SceneObject>> Board, Plans; // both are hidden during a fight; the plans stay hidden after the event
    Ref<SceneObject> StagePlayButton, AttackNowButtonObject, AttackUpButtonObject, TeamChangeCoverObject,
        AddFriendMessage, ExtraTokenObject, MissionSuccse, MissionFailure, BurpObject, WindowTalkObject,
        SkipButtonObject, Monster; // Monster tells how hungry the monster is
    Ref<RewardBoxButton> RewardBoxObject;
    Ref<CoopMonsterBattleTalks> Talks;
    Shared<Template> BattleField;

    Shared<MonsterBattle> m_Battle;
    Shared<MonsterBattle::Reached> m_Reached;
    Shared<BattleTeam> m_Team;
    Shared<BattleTalk> m_Talk;
    Shared<RewardBox> m_Box;
    Ref<CoopMonsterBattleBattleField> m_Field;
    Shared<Answer> m_News;
    Task<> m_Refreshing;
    CancelSource m_Skip;              // for the fight that is being shown
    List<Gift> m_Gifts = {};          // rewards of a fight that haven't been shown yet
    MonsterBattle::Tokens m_Gained{}; // tokens since the last remark about them
    int32_t m_Hp = 0;                 // the value shown
    float m_Quiet = 0;                // seconds since the player's last action
    bool m_HasToChat = false;
    bool m_IsSkipping = false, m_IsHeard = false, m_HasToldEnd = false;
    DESCRIBED(CoopMonsterBattleESPopup);
};
