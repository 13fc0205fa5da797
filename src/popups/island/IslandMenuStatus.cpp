/*
 * Fills the status page of the island's menu from the first open step, the save and the island's
 * sections. Show passes the step to ShowEpisode, which sets title and picture and decides on the
 * kind of gauge; DrawTaskGauge then counts the steps of the mission and places the present marks.
 * The marks are clones that m_Marks keeps from one call to the next, so that the next drawing can
 * remove them.
 */
#include "popups/island/IslandMenuStatus.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

COMPONENT(IslandMenuStatus, FIELD(ProgressGaugeText), FIELD(TextVillageRank), FIELD(TextTask), FIELD(FriendLikeNum),
          FIELD(TextPrice), FIELD(GaugeImage), FIELD(IconMewkin), FIELD(GaugeProgressRect), FIELD(PresentLarge),
          FIELD(PresentSmall), FIELD(PresentMini), FIELD(FriendLikeDisp), FIELD(Progress));

using Kind = IslandData::eProgressType;

static const Data::UserData& Save() { return *Data::UserData::Instance(); }

// Null stands for three cases: the table isn't loaded, there is no island, or no step is open.
// Show rules out the first two before it calls this, so there null means that no step is open.
Shared<IslandData::ProgressData> IslandMenuStatus::NextStep() {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!table || !IslandManager::HasInstance()) return nullptr;
    const List<int32_t>& open = IslandManager::Instance()->Markers->ReleaseProgressList;
    return open.IsEmpty() ? nullptr : table->GetProgressDataFromId(open.First());
}

void IslandMenuStatus::Show() {
    FriendLikeDisp->SetActive(
        FunctionReleaseManager::Instance()->IsReleaseFunction(FunctionReleaseManager::eFunction::FriendIsland));
    FriendLikeNum->SetText(ToText(Save().mPlayer->mGoodSignNum));
    // Without the table or an island, the rest of the page stays as it was; just the friend
    // display above is up to date.
    if (!GetTables().IslandMasterData || !IslandManager::HasInstance()) return;
    TextVillageRank->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("ISLAND_UI_SAVED_MEWKIN_NUM"),
                                                     IslandManager::Instance()->Sections->GetNumSavedMewkin()));
    const Shared<Step> next = NextStep();
    Progress->SetActive(next != nullptr);
    TextPrice->SetText(ToText(next ? next->price : 0));
    // Switches the label's parent, so that whatever surrounds the price disappears with it when
    // the step is free.
    TextPrice->GetTransform()->Parent()->GetSceneObject()->SetActive(next && next->price > 0);
    DrawTaskGauge(next ? next->missionkeyword : Text(""), ShowEpisode(next));
}

// Shows the cat that is being helped. Between two sections, the next one isn't known yet.
IslandMenuStatus::Gauge IslandMenuStatus::ShowEpisode(const Shared<Step>& next) {
    const auto sections = IslandManager::Instance()->Sections.get();
    const auto section = next ? sections->GetSectionDataFromKeyword(next->missionkeyword) : nullptr;
    Text key = "ISLAND_EPISODE_COMPLETE";
    // A step whose keyword belongs to a section gets that episode's title. Without a section, a
    // "BossQuest" step brings its own text key, and another step asks the player to select a cat.
    // The initial key remains if there is no step at all.
    if (section) key = "ISLAND_EPISODE_" + next->missionkeyword;
    else if (next) key = next->missionkeyword == "BossQuest" ? next->textkey : Text("ISLAND_PRGS_MEWKIN_SELECT");
    ProgressGaugeText->SetText(LocalizeManager::GetWording(key));

    const bool isSpecial = key.Contains("S99"); // this episode helps no cat
    const auto show = [this](const Shared<Sprite>& icon) { IconMewkin->SetSprite(icon); };
    ItemHelper::GetIconSprite(
        section && !isSpecial
            ? ItemHelper::GetIconSpriteKeyAndName(section->DirtyMewkinIcon, false, ItemHelper::ItemType::Mewkin)
            : ItemHelper::IconKey{"HudAtlas", next ? "IconUnknown" : "icon_progress_complete"},
        {this, show});
    // Without a section there is no episode to measure, so the caller hides the gauge.
    if (!section) return Gauge::None;
    return isSpecial ? Gauge::WithoutPresent : Gauge::WithPresent;
}

void IslandMenuStatus::DrawTaskGauge(const Text& mission, Gauge kind) {
    // The list is emptied here, not just the objects destroyed, because the loop below takes an
    // empty m_Marks to mean that the first mark is still to come.
    for (const Ref<SceneObject>& mark : std::exchange(m_Marks, List<Ref<SceneObject>>::Empty())) Destroy(mark);
    // The gauge counts the steps that cost something, from the step with GaugeStart to the one with GaugeEnd.
    auto steps = List<Shared<Step>>::Empty();
    bool hasEnd = false;
    for (const Shared<Step>& step : GetTables().IslandMasterData->ProgressGroupDic.Get(mission)) {
        if (hasEnd) break;
        // GaugeStart drops the steps collected so far, before its own step is added; GaugeEnd
        // stops the loop one round later, so its step counts too. Prices of 10, 0 (start), 20, 0,
        // 5 (end), 30 leave the steps of 20 and 5. Without these events, all the paid steps of the
        // mission count.
        if (step->FindEvent(Kind::GaugeStart)) steps.Clear();
        if (step->price > 0) steps.Add(step);
        hasEnd = step->FindEvent(Kind::GaugeEnd) != nullptr;
    }
    // An empty list must not get past this point, since the code below divides by the number of
    // steps.
    const bool hasGauge = kind != Gauge::None && !steps.IsEmpty();
    GaugeProgressRect->SetActive(hasGauge);
    // Without a gauge, the title moves beside the picture.
    const Ref<RectTransform> title = ProgressGaugeText->GetTransform()->AsRect();
    // Remembers the title's height before the first move. Later calls may find the title beside
    // the picture and couldn't read its normal height any more.
    if (m_TitleHeight == 0) m_TitleHeight = title->AnchoredPosition().y;
    const float beside = IconMewkin->GetTransform()->Parent()->AsRect()->AnchoredPosition().y;
    title->SetAnchoredPosition({title->AnchoredPosition().x, hasGauge ? m_TitleHeight : beside});
    PresentLarge->SetActive(hasGauge && kind == Gauge::WithPresent);
    if (!hasGauge) return;

    int32_t paid = 0;
    // Passed steps fill the gauge, and small presents still ahead get a mark at the end of their
    // step. With four steps, the first one passed and a present on the second, the fill is 1/4 and
    // the mark stands at 2/4. The nearest present gets both PresentSmall and PresentMini, later
    // ones just PresentMini.
    for (int32_t i = 0; i < steps.Count(); ++i) {
        if (Save().mIsland->IsPassedProgressId(steps[i]->id)) {
            ++paid;
        } else if (steps[i]->FindEvent(Kind::ReceiveSmallPresent)) {
            const float place = static_cast<float>(i + 1) / static_cast<float>(steps.Count());
            if (m_Marks.IsEmpty()) Mark(PresentSmall, place);
            Mark(PresentMini, place);
        }
    }
    GaugeImage->SetFillAmount(static_cast<float>(paid) / static_cast<float>(steps.Count()));
    TextTask->SetText(Format("{0} / {1}", paid, steps.Count()));
}

// Clones the original beside itself and keeps its height. The place is a fraction of the gauge's
// width: 0.5 on a gauge 300 wide gives x = 150.
void IslandMenuStatus::Mark(const Ref<SceneObject>& original, float place) {
    const Ref<SceneObject> mark = Instantiate(original, original->GetTransform()->Parent());
    const float width = GaugeImage->GetTransform()->AsRect()->Size().x;
    mark->GetRect()->SetAnchoredPosition({width * place, original->GetRect()->AnchoredPosition().y});
    // Makes the mark visible even if the original is inactive.
    mark->SetActive(true);
    m_Marks.Add(mark);
}
