/*
 * Keeps one slot per table row and fills it with a button when that row first has something to
 * show. OnUpdate asks the rows for their looks and shows or hides the buttons, Invite does the
 * same for balloons, and a press goes through Open. Slot i belongs to row i, so both loops first
 * lengthen the list to the table's size, and the lookups rely on the same order.
 */
#include "home/HomeButtons.h"

#include "analytics/MenuLogs.h"
#include "core/DateTimeUtil.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "home/HomeButton.h"
#include "home/HomeStates.h"
#include "home/puzzle/HomeStages.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/buttons/TavroButton.h"
#include "ui/header/CockpitHeader.h"

COMPONENT(HomeButtons, FIELD(Places), FIELD(Original), FIELD(Portrait));

using HomeButtonRows::Look;
using HomeButtonRows::Place;

void HomeButtons::OnUpdate() {
    constexpr float SecondsBetween = 0.25f;
    m_UntilLook -= Time::Delta();
    // IsAllowed dereferences the HomeGame, so nothing may run without one. The timer isn't reset
    // in that case, so the first update with a home looks at once.
    if (m_UntilLook > 0 || !HomeGame::IsExist()) return;
    m_UntilLook = SecondsBetween;
    const std::span<const Row> rows = HomeButtonRows::All();
    while (m_Buttons.Count() < std::ssize(rows)) m_Buttons.Add(nullptr);
    for (size_t i = 0; i < rows.size(); ++i) {
        // A row that isn't allowed gets the default look, whose IsThere is false. It then hides an
        // existing button, but never creates one.
        const Look look = IsAllowed(rows[i]) ? rows[i].Now() : Look();
        if (look.IsThere) ButtonOf(i)->Show(rows[i], look);
        else if (const Ref<HomeButton>& button = m_Buttons[static_cast<int>(i)])
            button->GetSceneObject()->SetActive(false);
    }
}

bool HomeButtons::IsAllowed(const Row& row) const {
    const Ref<CockpitHeader>& header = HomeGame::Instance()->mHomeHeader;
    // A missing header doesn't hold the buttons back; one that shows only acorns hides them all.
    return HomeStates::Find(row.Opens) && (m_ShowsEvents || row.Stands != Place::Events) &&
           !(header && header->IsShowAcornOnly());
}

// Returns how a balloon invites the player. For events it appears once per start of the game. The full jewel box always
// has a balloon, which is animated once in two days.
static FullSpeachBubbleEffect::Type HowToInvite(HomeGame::STATE screen) {
    using enum FullSpeachBubbleEffect::Type;
    constexpr int64_t Pause = 48 * 3600;
    static Static<List<HomeGame::STATE>> s_Invited{List<HomeGame::STATE>::Empty()};
    if (screen != HomeGame::STATE::JemBox) {
        // Asking already uses up the event's one balloon, so Invite calls this only after it has
        // found an item.
        if (s_Invited.Contains(screen)) return Normal;
        s_Invited.Add(screen);
        return FullAppeal;
    }
    int32_t& last = Data::UserData::Instance()->mPlayer->JemBoxFullLastAppealTime;
    const int64_t now = DateTimeUtil::NowSeconds();
    // With a last appeal at 1000000, the balloon stays idle up to 1172800 and is animated from
    // 1172801. Because of the absolute value, a clock set back by more than two days also restarts
    // the animation instead of blocking it.
    if (std::abs(now - last) <= Pause) return FullIdle;
    last = static_cast<int32_t>(now);
    return FullAppeal;
}

void HomeButtons::Invite() {
    const std::span<const Row> rows = HomeButtonRows::All();
    while (m_Buttons.Count() < std::ssize(rows)) m_Buttons.Add(nullptr);
    for (size_t i = 0; i < rows.size(); ++i) {
        if (rows[i].Stands != Place::Events && rows[i].Opens != HomeGame::STATE::JemBox) continue;
        const int32_t item = IsAllowed(rows[i]) ? rows[i].Now().Plenty : 0;
        const auto how = item > 0 ? HowToInvite(rows[i].Opens) : FullSpeachBubbleEffect::Type::Normal;
        const bool isShown = how != FullSpeachBubbleEffect::Type::Normal;
        // Hiding a balloon needs no button, so ButtonOf, which would create one, is skipped for an
        // empty slot.
        if (isShown || m_Buttons[static_cast<int>(i)]) ButtonOf(i)->Invite(item, how);
    }
}

// Returns the row's button, which is created if necessary. Buttons are in the order of the rows.
const Ref<HomeButton>& HomeButtons::ButtonOf(size_t index) {
    // This refers to the slot itself, so the assignment below fills the list. The slot must exist
    // already, which is why callers lengthen the list first.
    Ref<HomeButton>& button = m_Buttons[static_cast<int>(index)];
    if (button) return button;
    const Row& row = HomeButtonRows::All()[index];
    int32_t before = 0;
    // Counts the existing buttons of the same place that come earlier in the table. If the first
    // and third of a place exist, the second gets index 1 and lands between them.
    for (size_t i = 0; i < index; ++i)
        before += HomeButtonRows::All()[i].Stands == row.Stands && m_Buttons[static_cast<int>(i)];
    button = Instantiate(row.Icon ? Original : Portrait, Places[static_cast<int>(row.Stands)]);
    button->GetSceneObject()->SetName(EnumName(row.Opens));
    button->GetTransform()->SetSiblingIndex(before);
    // The button may be hidden: after a stage the player can return to an event's screen.
    button->GetSceneObject()->GetComponent<TavroButton>(Search::Below, true)->OnClick.Append(this, [this, &row] {
        // The row lies in the constant table, so the captured reference stays valid for as long as
        // the button lives.
        Open(row);
    });
    return button;
}

void HomeButtons::Open(const Row& row) const {
    const Ref<HomeGame> home = HomeGame::Instance();
    // A press during a busy home is dropped before the log, so only presses that are acted on are
    // counted.
    if (home->IsBusy()) return;
    if (row.Entered > 0) ActionLog::Send_island_enter({.enter = row.Entered});
    row.Press ? row.Press(*home) : home->ChangeState(row.Opens);
}

Ref<SceneObject> HomeButtons::Find(HomeGame::STATE opens) const {
    // The list is empty before the first look or invitation, so the result is then null.
    for (int i = 0; i < m_Buttons.Count(); ++i)
        if (HomeButtonRows::All()[static_cast<size_t>(i)].Opens == opens && m_Buttons[i] &&
            m_Buttons[i]->GetSceneObject()->IsActiveInHierarchy())
            return m_Buttons[i]->GetSceneObject();
    return nullptr;
}

// ShowEventButton only sets a flag, so this number follows at the next look of OnUpdate.
int32_t HomeButtons::GetNumActiveEventButton() const {
    int32_t num = 0;
    for (int i = 0; i < m_Buttons.Count(); ++i)
        num += HomeButtonRows::All()[static_cast<size_t>(i)].Stands == Place::Events && m_Buttons[i] &&
               m_Buttons[i]->GetSceneObject()->IsActiveInHierarchy();
    return num;
}
