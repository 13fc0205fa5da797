/*
 * Presents a RankingGroup: the first places on crates, the others on a board, and the result once
 * it is due. Show hands the group over through a static variable, which Fill copies when the
 * screen opens. Due then starts the ending at most once per filling: it refreshes the scores if
 * necessary, takes the prize, and shows the place before the items.
 */
#include "events/ranking/RankingScreen.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ranking/EfcRankFixController.h"
#include "events/ranking/RankingGroup.h"
#include "events/ranking/SPRankingRewardPopup.h"
#include "events/ranking/SPRankingVerticalViewController.h"
#include "events/ranking/SpRankingUnitController.h"
#include "home/player/HomeVisit.h"
#include "popups/items/GetRewardPopup.h"
#include "popups/player/PlayerInfoPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "save/puzzle/RirePower.h"
#include "ui/missions/AchievementManager.h"

COMPONENT(RankingScreen, BASE(EventScreen), FIELD(Crates), FIELD(PlaceText), FIELD(Where), FIELD(NoPrize),
          FIELD(BlockTimeUp), FIELD(TimeUpAnimator), FIELD(Portraits), FIELD(Players), OPERATION(OnClick_Play));

// Set only while Show is waiting; the screen holds its own reference from Fill on.
static Shared<RankingGroup> s_Group; // the group for the next screen that opens

Task<GameEvent::Left> RankingScreen::Show(const GameEvent& event, Shared<RankingGroup> group) {
    s_Group = group;
    const Left left = co_await EventScreen::Show(event);
    s_Group = nullptr;
    co_return left;
}

// The player's name and clothes may have changed meanwhile.
Shared<SPRankingVerticalViewData> RankingScreen::RowOf(int32_t index) {
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // The member belongs to the group, so the updates below change it there too, not just in this
    // row.
    const Shared<RankingGroup::Member> who = m_Group->Members()[index];
    const bool isMine = who->FriendID == player.FriendCode;
    if (isMine) {
        const ItemHelper::Ribbon ribbon = ItemHelper::GetEnableRibbonData();
        who->Name = player.UserName;
        *who->UserMewkinData = VisitMyMewkinData::OfPlayer();
        who->RibbonId = ribbon.Id;
        who->RibbonLimitedAt = ribbon.Deadline;
        who->RirePower = Data::UserData::Instance()->RirePower->TotalCurrentPoint();
    }
    // The click handler keeps a copy of the ID, so it doesn't depend on the position of the
    // member, which a refresh can change.
    return New<SPRankingVerticalViewData>(SPRankingVerticalViewData{
        .Rank = index + 1,
        .IsMine = isMine,
        .Who = who,
        .Portraits = Portraits,
        .OnClick = [this, id = who->FriendID] { Do(Meet(id)); },
    });
}

void RankingScreen::Fill() {
    m_Group = s_Group;
    m_HasToldResult = false;
    // If the result is due already, the scores that came with the group are final, and TellResult
    // needn't fetch them again.
    m_KnowsEnd = m_Group && m_Group->IsResultDue();
    BlockTimeUp->SetActive(false);
    NoPrize->SetActive(false);
    ShowPlayers();
}

// Splits the members by their position. With a podium of 3 and 20 members, the crates take indices
// 0 to 2 and the board takes 3 to 19, which are places 4 to 20. With 2 members, the third crate is
// hidden and the board stays empty.
void RankingScreen::ShowPlayers() {
    const int32_t count = m_Group ? m_Group->Members().Count() : 0;
    // A podium larger than the number of crates would leave out the players between the crates and
    // the board.
    const int32_t podium = m_Group ? std::clamp(m_Group->Podium, 0, Crates.Count()) : 0;
    for (int32_t i = 0; i < Crates.Count(); ++i) {
        Crates[i]->GetSceneObject()->SetActive(i < podium && i < count);
        if (i < podium && i < count) Crates[i]->UpdateItemData(RowOf(i));
    }
    Players->ClearData();
    for (int32_t i = podium; i < count; ++i) Players->AddData(RowOf(i));
    Players->UpdateView();
    Players->ResetScrollPosition(1);
    const int32_t place = m_Group ? m_Group->Place() : 0;
    PlaceText->SetText(place > 0 ? Format(LocalizeManager::GetWording("SPRANKING_PLACE"), place) : Text(""));
    Where->SetActive(!IsOver());
}

Task<> RankingScreen::Due() {
    // The exchange comes last, so the flag is set only when the result is really due. It stays set
    // even if TellResult gives up, until Fill resets it.
    if (!m_Group || !m_Group->IsResultDue() || std::exchange(m_HasToldResult, true)) return {};
    return TellResult();
}

// Ends early if the final scores or the prize can't be had, and then neither the place nor the
// closing animation appears.
Task<> RankingScreen::TellResult() {
    if (!m_KnowsEnd) { // the ranking has ended while the player was watching
        if (!co_await m_Group->Refresh()) co_return;
        ShowPlayers();
    }
    // Read after the refresh, which may have changed the order.
    const int32_t place = m_Group->Place();
    List<WinEntry> prize, won;
    if (!co_await m_Group->TakePrize(prize)) co_return;
    for (const WinEntry& item : prize) EventItems::Merge(won, item);
    const Ref<AchievementManager> achievements = AchievementManager::Instance();
    const int32_t trophy = Trophy();
    // Counted after TakePrize has succeeded, so that one victory can't advance the achievement
    // twice. A trophy of 0 means that this ranking has none.
    if (place == 1 && trophy > 0 && achievements)
        achievements->SetProgress(trophy, achievements->GetProgress(trophy) + 1, true);
    // Place 0 means that the player isn't in the group, so there is nothing to announce.
    if (place > 0) co_await ShowPlace(place);
    if (!won.IsEmpty())
        co_await GetRewardPopup::Show(won, LocalizeManager::GetWording("COMMON_SP_RANKING_REWARD"), place);
    NoPrize->SetActive(won.IsEmpty());
    BlockTimeUp->SetActive(true);
    if (TimeUpAnimator) TimeUpAnimator->Play("in");
}

Task<> RankingScreen::ShowPlace(int32_t place) {
    const Reply<Shared<Template>> loaded; // null on failure, since the prize must still be shown
    ResManager::Instance()->AddressableLoadAsset<Template>("EfcRankFix", loaded, ResManager::CachePriority::Scene);
    const Shared<Template> effect = co_await loaded.Get();
    if (effect) co_await EfcRankFixController::Play(effect, GetTransform(), place);
}

// The visit follows only if the popup returns true; otherwise the player stays on this screen.
Task<> RankingScreen::Meet(Text friendId) {
    if (!co_await PlayerInfoPopup::ShowFriend(friendId)) co_return;
    co_await Visit(friendId, HomeVisit::VisitType::PlayerInfoPop);
}

void RankingScreen::OnClick_Play() {
    if (m_Group) Do(SPRankingRewardPopup::Show(Event(), m_Group));
}
