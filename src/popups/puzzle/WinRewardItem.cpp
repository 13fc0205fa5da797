/*
 * Displays one gained item as an icon or an animated companion, with its amount and a line of
 * text. Show copies the entry, fills the view and leaves it at scale zero, so nothing is visible
 * until Appear is run. Appear pops it up and plays the growth of the amount and the counting of
 * pieces from that copy. Arrange is independent of a single item and fits the whole grid to the
 * number of items.
 */
#include "popups/puzzle/WinRewardItem.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/items/ItemHelper.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(WinRewardItem, FIELD(Icon), FIELD(Glow), FIELD(Rays), FIELD(Num), FIELD(Why), FIELD(Campaign),
          FIELD(Companion));

namespace {

// Null means that there is no reason to tell; Show then hides the line unless it is needed for a
// name or for pieces.
const char* KeyOf(WinEntry::Mark why) {
    using Mark = WinEntry::Mark;
    switch (why) {
        case Mark::Monster: return "PUZZLEWIN_MONSTER";
        case Mark::Repel: return "PUZZLEWIN_REPEL";
        case Mark::FirstTime: return "PUZZLEWIN_FIRSTTIME";
        case Mark::BestEater: return "EATINGCONTEST_REWARD_MVP";
        case Mark::None: break;
    }
    return nullptr;
}

// Every type except Mewkin is looked up as an environment creature, so call it for companions
// only. An unknown id gives an empty name.
Text NameOf(const WinEntry& entry) {
    if (entry.Type == WinEntry::ItemType::Mewkin) {
        const auto info = MewkinData::Find(entry.ItemId);
        return info ? info->LocalizeMewkinName() : "";
    }
    const auto info = EnvironmentBiologyData::Find(entry.ItemId);
    return info ? info->LocalizeName() : "";
}

// Returns false for unique items and for friend presents, whose contents are drawn later.
bool HasNumber(const WinEntry& entry) {
    return entry.Num >= 0 && !ItemHelper::IsUniqueItem(entry.ItemId, entry.Type) &&
           static_cast<Define::Item::Id>(entry.ItemId) != Define::Item::Id::FriendPresent;
}

void ShowCompanion(const WinEntry& entry, const Ref<SceneObject>& view) {
    if (entry.Type == WinEntry::ItemType::Mewkin) {
        if (const auto info = MewkinData::Find(entry.ItemId))
            UiHooks::ShowMewkin(view, entry.ItemId, info->chanceresultanimation);
    } else if (const auto info = EnvironmentBiologyData::Find(entry.ItemId)) {
        UiHooks::ShowEnvironmentBiology(view, entry.ItemId, info->waitanimation);
    }
}

} // namespace

Ref<Transform> WinRewardItem::IconTransform() const { return Icon->GetTransform(); }

void WinRewardItem::SetValue(int32_t n) { Num->SetText("x" + ToText(n)); }

void WinRewardItem::SetCampaignEffect(float effect) {
    Campaign->GetSceneObject()->SetActive(effect > 0);
    if (effect > 0) Campaign->SetText("x" + ToText(effect));
}

void WinRewardItem::Arrange(const Ref<Transform>& grid, int32_t items) {
    constexpr int32_t MostInRow = 6;
    // Three items get scale 1.2 and five get 0.9, in one row. Seven get 0.66 and (7 + 1) / 2 = 4
    // columns, which makes rows of 4 and 3; rounding up prevents a third row.
    const float scale = items <= 3 ? 1.2f : items <= MostInRow ? 0.9f : 0.66f;
    grid->SetLocalScale({scale, scale, 1});
    grid->GetSceneObject()->GetComponent<GridLayoutGroup>()->SetConstraint(
        GridConstraint::FixedColumnCount, items <= MostInRow ? MostInRow : (items + 1) / 2);
}

void WinRewardItem::Show(const WinEntry& entry) {
    m_Entry = entry;
    // If NumAtFirst is 2 and Num is 5, this shows "x2" and Appear later raises it to "x5". The
    // special texts below replace this one, so they have to come after it.
    SetValue(entry.NumAtFirst > 0 ? entry.NumAtFirst : entry.Num);
    if (ItemHelper::IsInfinityItem(entry.ItemId))
        Num->SetText(ItemHelper::ConvertInfinityAbbreviationText(entry.ItemId, entry.Num));
    if (entry.ItemId == static_cast<int32_t>(Define::Item::Id::AddMoveItem) && entry.Type == WinEntry::ItemType::Normal)
        Num->SetText(Format("+{0}", entry.Num)); // extra moves don't add up
    Num->GetSceneObject()->SetActive(HasNumber(entry));
    // Clears the factor, so SetCampaignEffect has to be called after Show to have an effect.
    SetCampaignEffect(0);
    const char* why = KeyOf(entry.Why);
    const bool isItem = entry.Type == WinEntry::ItemType::Normal;
    const bool isPiece = entry.Whole > 0;
    Why->GetSceneObject()->SetActive(why || !isItem || isPiece);
    Why->SetText(!isItem ? NameOf(entry) : why ? LocalizeManager::GetWording(why) : "");
    // Pieces take precedence over a name or reason. This is the state before the gain, such as
    // "3/10", from which PutTogether counts on.
    if (isPiece) Why->SetText(Format("{0}/{1}", entry.Before, entry.Whole));
    ShowRarity(entry.Rarity);
    // The icon stays off until its sprite has arrived, so no empty or earlier picture appears. For
    // companions it remains off.
    Icon->SetEnabled(false);
    Companion->SetActive(!isItem);
    GetTransform()->SetLocalScale({0, 0, 1});
    if (!isItem) return ShowCompanion(entry, Companion);
    const auto show = [this](const Shared<Sprite>& icon) {
        Icon->SetSprite(icon);
        Icon->SetEnabled(true);
    };
    ItemHelper::GetIconSprite(entry.ItemId, {this, show});
}

// Rarity 2 has pale blue rays and 3 golden ones; other values have none.
void WinRewardItem::ShowRarity(int32_t rarity) const {
    Rays->GetSceneObject()->SetActive(rarity == 2 || rarity == 3);
    Rays->SetColor(rarity == 3 ? Color{1, 0.78, 0.2, 1} : Color{0.7f, 0.86f, 1, 1});
}

Routine WinRewardItem::Appear() {
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_014, {.Port = Define::Common::Port::SE4, .Priority = 127});
    co_await TweenScale(GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    // Runs alongside the rest, so the pieces don't delay the amount. Appear may end before the
    // counting does.
    if (m_Entry.Whole > 0) StartRoutine(PutTogether());
    // Without a first amount, Show has already displayed the final one.
    if (m_Entry.NumAtFirst < 1) co_return;
    co_await Seconds(0.3f);
    co_await Raise(m_Entry.Num);
}

// Changes the label but not m_Entry, so Entry() keeps returning the amounts given to Show.
Routine WinRewardItem::Raise(int32_t n) {
    SetValue(n);
    co_await TweenPunchScale(Num->GetTransform(), {0.5f, 0.5f, 0}, 0.4f, 2);
}

Routine WinRewardItem::PutTogether() {
    // These are delays in seconds; m_Entry.Before is the number of pieces owned before the gain.
    constexpr float Before = 0.5f, Between = 0.08f;
    co_await Seconds(Before);
    // With 3 pieces before, 2 gained and 5 needed, the text goes from "3/5" to "4/5" and "5/5",
    // and then bounces because the set is complete.
    for (int32_t i = 1; i <= m_Entry.Num; ++i) {
        Why->SetText(Format("{0}/{1}", m_Entry.Before + i, m_Entry.Whole));
        co_await Seconds(Between);
    }
    if (m_Entry.Before + m_Entry.Num >= m_Entry.Whole) TweenPunchScale(Why->GetTransform(), {0.5f, 0.5f, 0}, 0.4f, 2);
}

void WinRewardItem::OnUpdate() {
    constexpr float DegreesASecond = 25;
    // The angle comes from the clock instead of being added up, so all items turn in step. After
    // 20 seconds, 500 degrees become 140; Glow and Rays turn in opposite directions.
    const auto angle = static_cast<float>(std::fmod(Time::Seconds() * DegreesASecond, 360));
    Glow->SetLocalEulerAngles({0, 0, angle});
    Rays->GetTransform()->SetLocalEulerAngles({0, 0, -angle});
}
