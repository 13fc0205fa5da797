/*
 * Runs the screen of the eating contest. Fill seats the cats and sets up cards, noodle and
 * controls from the save, and OnUpdate keeps cards and noodle in line with the field. Due picks
 * the next step: wait for the cats, tell the result, explain the rules, start the meal or offer a
 * boost. The teams reach Fill through s_Teams, and m_Lead goes from ShowCards to PlaceNoodle, so
 * the cards must be filled first.
 */
#include "events/eating/EatingContestPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/ShopItem.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/eating/EatingBoost.h"
#include "events/eating/EatingContestAvatarInfo.h"
#include "events/eating/EatingContestBoostIconController.h"
#include "events/eating/EatingContestHelpBoostPopup.h"
#include "events/eating/EatingContestHelpPopup.h"
#include "events/eating/EatingContestRenderController.h"
#include "events/eating/EatingContestRewardPopup.h"
#include "events/eating/EatingTeams.h"
#include "events/frame/EventBuyPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"

COMPONENT(EatingContestPopup, BASE(EventScreen), FIELD(FieldObjectTemplate), FIELD(avatars), FIELD(groupNameText),
          FIELD(groupPointText), FIELD(Controls), FIELD(PlayControls), FIELD(touchScreen), FIELD(TapText),
          FIELD(Noodle), FIELD(Strand), FIELD(Fishcake), FIELD(Words), FIELD(boostController),
          OPERATION(OnClick_Reward), OPERATION(OnClick_Boost), OPERATION(OnScreenTouch));

static Shared<EatingTeams> s_Teams; // the teams for the next screen that opens

EatingContestPopup::EatingContestPopup() = default;
EatingContestPopup::~EatingContestPopup() = default;

Task<GameEvent::Left> EatingContestPopup::Show(const GameEvent& event, Shared<EatingTeams> teams) {
    // Set before the screen opens, because Fill takes the teams from here.
    s_Teams = teams;
    const Left left = co_await EventScreen::Show(event);
    // Otherwise the static pointer would keep the teams alive, and a screen opened without Show
    // would get the old ones.
    s_Teams = nullptr;
    co_return left;
}

void EatingContestPopup::Fill() {
    constexpr double Latest = 5; // seconds until the screen starts without the missing cats
    m_Teams = s_Teams;
    m_Reached = ScheduleManager::Instance()->mCurrentSave_EatingContest();
    m_HasToldResult = m_IsEating = false;
    m_KnowsEnd = IsOver();
    // Due stops waiting for the cats at this time.
    m_Begins = Time::Seconds() + Latest;
    if (const Ref<SceneObject> field = Enter(FieldObjectTemplate))
        m_Field = field->GetComponent<EatingContestRenderController>();
    // The field may be missing. The screen then works without it, so each use of m_Field is
    // checked.
    if (m_Field) {
        m_Field->Seat(m_Reached->EatingContestUsers);
        m_Field->Avatars()->WaitAll();
    }
    boostController->Set(m_Reached);
    ShowCards();
    PlaceCards();
    PlaceNoodle();
    ShowControls(true);
}

void EatingContestPopup::ShowCards() {
    constexpr float Eager = 2, Calm = 400; // the first bites shouldn't move the fish cake far
    constexpr const char* Names[] = {"EATINGCONTEST_YOUR_TEAM", "EATINGCONTEST_RIVAL TEAM"};
    const auto scores = m_Reached->GetTeamScore();
    for (int32_t i = 0; i < 2; ++i) {
        groupNameText[i]->SetText(LocalizeManager::GetWording(Names[i]));
        groupPointText[i]->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_TEAM_SCORE"), scores[i]));
    }
    for (int32_t i = 0; i < avatars.Count(); ++i) {
        const auto* user = m_Reached->EatingContestUsers.Find([=](const auto& each) { return each->GroupID == i; });
        // An empty seat gets the card of a default user.
        avatars[i]->Show(user ? **user : Data::User::EventEatingContestSave::EatingContestUser());
    }
    // Negative if the player's team leads. With 300 to 100, the lead is -200 and the sum 800, so
    // m_Lead is -0.5. With 10 to 0 it is only about -0.05. The added 400 also prevents a division
    // by zero at 0 to 0.
    const auto lead = static_cast<float>(scores[1] - scores[0]), all = static_cast<float>(scores[0] + scores[1]) + Calm;
    // The factor 2 can exceed the range: 3000 to 0 gives about -1.76, which becomes -1.
    m_Lead = std::clamp(Eager * lead / all, -1.0f, 1.0f);
}

// Places each card in front of its cat.
void EatingContestPopup::PlaceCards() {
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!m_Field || !canvas) return;
    for (int32_t i = 0; i < avatars.Count(); ++i) {
        const Ref<Transform> card = avatars[i]->GetTransform();
        // The field has its own camera, so the point goes from the field to the screen, and from
        // there to the coordinates of the card's parent.
        const Vector2 seen(m_Field->View()->WorldToScreen(m_Field->CardOf(i)));
        const Vector2 at = canvas->FromScreen(seen, card->Parent());
        card->SetLocalPosition({at.x, at.y, 0});
    }
}

// Teams side by side pull at the noodle. Otherwise it is drawn below them.
void EatingContestPopup::PlaceNoodle() {
    constexpr float Slice = 80;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    const bool isPulled = m_Field && canvas && !m_Field->IsTall();
    Strand->SetActive(isPulled);
    // Only the image is switched off. The object stays in use, since its size and position still
    // guide the strand and the fish cake.
    Noodle->GetSceneObject()->GetComponent<Image>()->SetEnabled(!isPulled);
    if (isPulled) {
        const auto mouth = [&](int32_t place) {
            return canvas->FromScreen(Vector2(m_Field->View()->WorldToScreen(m_Field->MouthOf(place))),
                                      Noodle->Parent());
        };
        // The noodle spans the gap between the mouths at places 1 and 2, centred between them.
        const Vector2 left = mouth(1), right = mouth(2), middle = (left + right) / 2;
        Noodle->SetLocalPosition({middle.x, middle.y, 0});
        Noodle->SetSize({right.x - left.x, Noodle->Size().y});
    }
    // With a width of 600, the fish cake can move 220 to each side, so a lead of -0.5 puts it at
    // -110. The lower bound matters for a short noodle, where a negative way would move it toward
    // the wrong side.
    const float way = std::max(Noodle->Size().x / 2 - Slice, 0.0f);
    Fishcake->SetAnchoredPosition({m_Lead * way, Fishcake->AnchoredPosition().y});
}

void EatingContestPopup::OnUpdate() {
    EventScreen::OnUpdate();
    PlaceCards();
    PlaceNoodle();
    // Makes the cats change their manner when a boost begins or ends. Before the meal has started
    // nothing happens, so a boost can't start it early.
    if (m_Reached && m_IsEating && m_IsBoosted != m_Reached->IsBoosting()) Eat();
}

void EatingContestPopup::Eat() {
    m_IsEating = true;
    m_IsBoosted = m_Reached->IsBoosting();
    if (m_Field) m_Field->Avatars()->EatAll(m_IsBoosted);
}

// Returns one step at a time, and an empty task if nothing is due. The order of the checks is the
// priority: a finished contest is never explained or started, and a boost is offered only after
// the start.
Task<> EatingContestPopup::Due() {
    if (!m_Teams) {
        if (!m_IsEating) Eat(); // the screen is being previewed alone
        return {};
    }
    // Waits until the cats are at the tables, unless one of them can't be loaded.
    if (m_Field && !m_Field->Avatars()->HaveArrived() && Time::Seconds() < m_Begins) return {};
    // The flag is set only if IsBuffer is true, because the exchange isn't evaluated otherwise.
    // The result is therefore told once per filling of the screen, however often this runs.
    if (IsOver()) return !m_Reached->IsBuffer() || std::exchange(m_HasToldResult, true) ? Task<>() : TellResult();
    if (!Knows(Define::IslandTutorialData::Id::EatingContestTutorial)) return Explain();
    if (!m_Reached->IsFirstOpened) return Start();
    // On a later visit the start is skipped, so the meal begins here.
    if (!m_IsEating) Eat();
    return EatingBoost(m_Reached).IsReady() ? EatingContestHelpBoostPopup::Offer(m_Reached) : Task<>();
}

Task<> EatingContestPopup::Explain() {
    co_await ShowHelp();
    // Marked only after the dialog has closed, so an interrupted explanation is shown again next
    // time.
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(Define::IslandTutorialData::Id::EatingContestTutorial);
    Data::UserData::Instance()->SavePlayerData();
}

Task<> EatingContestPopup::Start() {
    constexpr float Ready = 1, Go = 0.8f;
    // Here true means that the start has been shown. It is stored before the words appear, so an
    // interrupted start isn't repeated.
    m_Reached->IsFirstOpened = true;
    Data::UserData::Instance()->SaveEventData();
    ShowControls(false);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_194, {.Priority = 127});
    co_await Say(LocalizeManager::GetWording("EATINGCONTEST_READY"), Ready);
    // The cats begin between the two words, while the controls are still hidden.
    Eat();
    co_await Say(LocalizeManager::GetWording("EATINGCONTEST_GO"), Go);
    ShowControls(true);
}

Task<> EatingContestPopup::ShowHelp() { return EatingContestHelpPopup::Show(m_Reached->ScoreUpperLimit); }

void EatingContestPopup::OnClick_Reward() {
    // A screen previewed alone has no teams to show rewards for.
    if (m_Teams) Do(EatingContestRewardPopup::Show(Event(), m_Teams));
}

// Sells an additional boost.
void EatingContestPopup::OnClick_Boost() {
    if (!IsOver() && !m_Reached->IsBoosting()) Do(BuyBoost());
}

Task<> EatingContestPopup::BuyBoost() {
    // The functions below hold the save itself and not this screen, so they don't depend on its
    // lifetime.
    const auto reached = m_Reached;
    const auto begin = [reached] {
        // Checks again whether a boost is running, and plays the sound only if this one has
        // started.
        if (EatingBoost(reached).SetReBoost())
            SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_050, {.Priority = 127});
    };
    co_await EventBuyPopup::Show({.Address = "EatingContestHelpReBoostPopup",
                                  .Product = static_cast<int32_t>(Define::ShopItem::ID::EatingBoost),
                                  .Explain = Format(LocalizeManager::GetWording("EATINGCONTEST_REBOOSTRULE"),
                                                    EatingBoost::ReBoostRate(), EatingBoost::ReBoostMinutes()),
                                  .Use = Define::ActionLog::USE_SPOT::EatingBattleAddBoost,
                                  .UseId = reached->GetActionLogScheduleID(),
                                  .Store = Define::ActionLog::CHARGE_LIST_TYPE::EatingContestBooster,
                                  .MayBuy = [reached] { return reached->IsPlayEnable() && !reached->IsBoosting(); },
                                  .Also = begin});
}
