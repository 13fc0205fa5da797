#pragma once

#include "events/battle/MonsterBattle.h"
#include "events/frame/HomeStageScreen.h"

namespace engine {
class Image;
class Sprite;
class Template;
} // namespace engine
namespace tavro_App_API {
struct PostRaidStatusResponse;
}
class BattleTeam;
class CoopMonsterBattleBattleField;
class CoopMonsterBattlePlayer;
class RewardUnit;

// The beach below the cake storm: four cats bake and throw until the monster is full. Both kinds of the event have it.
class CoopMonsterBattleESPopup : public HomeStageScreen {
public:
    CoopMonsterBattleESPopup();
    ~CoopMonsterBattleESPopup() override;

    void OnClickTeamChange() { Do(ChangeTeam()); }
    void OnClickAddFriend() { Do(AddFriends()); }
    void OnClickAttackNow() { Do(BuyAttack()); }
    void OnClickAttackUp() { Do(BuyMore()); }
    void OnClickTimeLineSkip() { m_IsSkipping = true; }
    void OnClickTalk() { m_IsHeard = true; }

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

    bool IsOfCity() const; // whose stages count then, in place of the event's own
    void ShowMonster(const MonsterBattle::MonsterRow& monster, int32_t hp);
    void ShowMission();
    void ShowGauges();
    void ShowTeam();
    void ShowAll();
    void ButtonShow(bool enable);
    void Tell(const GaugeRewardObject& object, MonsterBattle::Gauge gauge, const char* left, const char* full);

    Task<> FormTeam();
    Task<> ChangeTeam();
    Task<> AddFriends();
    Task<Shared<Answer>> AskForNews();
    Task<> Refresh();
    Task<> ShowNews(Shared<Answer> answer);

    Task<> CelebrateMission();
    Task<> Fight();
    Task<> ShowHit(MonsterBattle::Hit hit, Shared<MonsterBattle::MonsterRow> monster);
    Task<> ShowWin(MonsterBattle::Round round, List<WinEntry>& later);
    Task<> Say(Text words);
    Task<> TellOver();

    Task<> BuyAttack();
    Task<> BuyMore();

    Ref<Label> MonsterName, MonsterHp, MissionDetailText, MissionNumText, MissionRemainTimeText, StageDispIdText,
        TalkWindowText, DamageUIObject;
    Ref<Image> GaugeFillImage, MissionIcon, MissionFill;
    Ref<RewardUnit> Reward;
    List<Shared<Sprite>> MissionIcons; // by the type of the mission, from 1 on
    List<Ref<CoopMonsterBattlePlayer>> MewkinList;
    GaugeRewardObject GaugeRewardKillCount, GaugeRewardClearQuestNum;
    List<Ref<SceneObject>> Board, Plans; // both make room for a fight, and the plans end with the event
    Ref<SceneObject> StagePlayButton, AttackNowButtonObject, AttackUpButtonObject, TeamChangeCoverObject,
        AddFriendMessage, ExtraTokenObject, MissionSuccse, MissionFailure, WindowTalkObject, SkipButtonObject;
    Shared<Template> BattleField;

    Shared<MonsterBattle> m_Battle;
    Shared<MonsterBattle::Reached> m_Reached;
    Shared<BattleTeam> m_Team;
    Ref<CoopMonsterBattleBattleField> m_Field;
    Shared<Answer> m_News;
    Task<> m_Refreshing;
    int32_t m_Hp = 0; // as it shows
    bool m_IsSkipping = false, m_IsHeard = false, m_HasToldEnd = false;
    DESCRIBED(CoopMonsterBattleESPopup);
};
