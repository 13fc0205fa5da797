/*
 * Runs the river screen. A tap goes to Jump, which lets River decide the outcome first and then
 * plays it on the field: a plain leap, a fall into the water, or a crossing with a prize. The save
 * is shared between this screen and River, so the Show methods just redraw what it holds. The
 * field is optional; without it the game still works, but its animations are skipped.
 */
#include "events/logtrial/LogTrialPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "design/events/EventLogTrialData.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventHelpPopup.h"
#include "events/frame/EventItems.h"
#include "events/logtrial/LogTrialRender.h"
#include "events/logtrial/River.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"

COMPONENT(LogTrialPopup, BASE(EventScreen), FIELD(Curtain), FIELD(GaugeText), FIELD(TicketText), FIELD(GaugeImage),
          FIELD(TicketImage), FIELD(LevelRewardItemUnits), FIELD(CurrentLevelRewardCursor), FIELD(PlayMessageText),
          FIELD(ShortageMessageText), FIELD(FieldObjectTemplate), FIELD(LogCursorObjectList), OPERATION(OnClickTap));

namespace {

int32_t Points() { return Data::UserData::Instance()->mItem->LogTrialPoint(); }

void Check(const Ref<RewardUnit>& unit, bool isDone) {
    // A unit without such an object is simply left as it is.
    if (const Ref<Transform> mark = unit->GetTransform()->Find("Checked")) mark->GetSceneObject()->SetActive(isDone);
}

} // namespace

LogTrialPopup::LogTrialPopup() = default;
// Defined here because River is only declared in the header, and unique_ptr needs the complete
// type to destroy it.
LogTrialPopup::~LogTrialPopup() = default;

void LogTrialPopup::Fill() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    m_Design = schedules->mCurrentSchedule_LogTrialData;
    m_Reached = schedules->mCurrentSave_LogTrial();
    // The methods below read the river, so it is created before they are called.
    m_River = std::make_unique<River>(m_Design, m_Reached);
    const auto show = [this](const Shared<Sprite>& icon) { TicketImage->SetSprite(icon); };
    ItemHelper::GetIconSprite(static_cast<int32_t>(Define::Item::Id::LogTrialPoint), {this, show});
    if (const Ref<SceneObject> field = Enter(FieldObjectTemplate)) m_Field = field->GetComponent<LogTrialRender>();
    ShowPoints();
    ShowRewards();
    ShowLevel();
}

void LogTrialPopup::ShowPoints() {
    const int32_t size = m_River->GaugeSize(), points = Points();
    // With 3 of 5 points the gauge is filled to 0.6. A size of 0 gives an empty gauge and avoids a
    // division by zero.
    GaugeImage->SetFillAmount(size > 0 ? static_cast<float>(m_Reached->GaugeValue) / static_cast<float>(size) : 0);
    GaugeText->SetText(Format("{0}/{1}", m_Reached->GaugeValue, size));
    TicketText->SetText(Format("{0}", points));
    TicketText->SetColor(points > 0 ? Color::White : Color::Red);
    // The outline is remembered before it is first removed, so that it can be restored once there
    // are jumps again.
    if (!m_Rim) m_Rim = TicketText->GetMaterial();
    TicketText->SetMaterial(points > 0 ? m_Rim : nullptr); // the outline would make a red number look like an error
}

void LogTrialPopup::ShowRewards() {
    const auto& rewards = m_Design->RewardTableDataList;
    for (int32_t i = 0; i < LevelRewardItemUnits.Count(); ++i) {
        const Ref<RewardUnit>& unit = LevelRewardItemUnits[i];
        // Units beyond the design's rewards, or whose reward has no items, are hidden.
        const bool isThere = i < rewards.Count() && !rewards[i]->ItemDataList.IsEmpty();
        unit->GetSceneObject()->SetActive(isThere);
        if (!isThere) continue;
        unit->Show(EventItems::Look(EventItems::Of(rewards[i]->ItemDataList).First()));
        // Marks the levels below the current one: at level 2, units 0 and 1 are checked.
        Check(unit, i < m_River->Level());
    }
}

void LogTrialPopup::ShowLevel() {
    // The logs must be laid before the field and the marks ask where they are.
    m_River->Lay();
    if (m_Field) {
        m_Field->Init([this](int32_t line, int32_t row) { return m_River->HasLog(line, row); },
                      m_Reached->MewkinLinePosition, m_Reached->MewkinRowPosition);
        m_Field->AvatarAnimationPlay("idle01");
        m_Field->SetChestAnimator(false);
    }
    // The cursor stays where it is if the level has no unit.
    if (CurrentLevelRewardCursor && m_River->Level() < LevelRewardItemUnits.Count()) {
        const Ref<Transform> now = LevelRewardItemUnits[m_River->Level()]->GetTransform();
        CurrentLevelRewardCursor->SetParent(now, false);
        CurrentLevelRewardCursor->SetSiblingIndex(0);
    }
    ShowTargets(true);
}

void LogTrialPopup::ShowTargets(bool isShown) {
    const int32_t line = m_Reached->MewkinLinePosition;
    for (int32_t row = 0; row < LogCursorObjectList.Count(); ++row)
        LogCursorObjectList[row]->SetActive(isShown && m_River->HasLog(line, row));
    // Line -1 means that no line can be chosen.
    if (m_Field) m_Field->Choose(isShown ? line : -1);
    // While targets are shown, exactly one of the two messages is visible, depending on the jumps
    // left.
    PlayMessageText->SetActive(isShown && Points() > 0);
    ShortageMessageText->SetActive(isShown && Points() < 1);
}

// Moves the marks along with their logs.
void LogTrialPopup::OnUpdate() {
    EventScreen::OnUpdate();
    // ShowTargets doesn't consider the event's end and may have shown this message, so it is
    // hidden again here.
    if (Save() && IsOver()) ShortageMessageText->SetActive(false); // jewels give no more jumps
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    if (!m_Field || !canvas) return;
    for (int32_t row = 0; row < LogCursorObjectList.Count(); ++row) {
        const Ref<Transform> mark = LogCursorObjectList[row]->GetTransform();
        if (!LogCursorObjectList[row]->IsActive()) continue;
        // The log's position goes from the world to the screen, and from there to the coordinates
        // of the mark's parent, since the field and the marks are drawn in different spaces.
        const Vector3 seen = m_Field->View()->WorldToScreen(m_Field->PositionOf(m_Reached->MewkinLinePosition, row));
        const Vector2 at = canvas->FromScreen(Vector2(seen), mark->Parent());
        mark->SetLocalPosition({at.x, at.y, 0});
    }
}

Task<> LogTrialPopup::Due() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::LogTrial;
    // The lesson comes first, but not once the player has nothing left to do here.
    if (!IsThrough() && !Knows(Lesson)) return Teach(Lesson);
    if (IsForgotten()) return TellEnd("LOGTRIAL_END_DESC");
    return {};
}

// Remaining jumps can be used until the results are forgotten.
bool LogTrialPopup::IsThrough() const {
    // After the end, 0 jumps and a gauge of 3 of 5 mean that the player is through. A full gauge
    // of 5 of 5 doesn't.
    return IsForgotten() || (IsOver() && Points() < 1 && m_Reached->GaugeValue < m_River->GaugeSize());
}

Task<> LogTrialPopup::ShowHelp() { return EventHelpPopup::Show(Event()); }

void LogTrialPopup::OnClickTap(int32_t row) {
    if (Points() > 0) Do(Jump(row));
    else if (IsThrough()) Do(TellEnd("LOGTRIAL_END_DESC")); // jewels give no more jumps then
    else Do(EventHelpPopup::Show(Event(), LocalizeManager::GetWording("LOGTRIAL_HELP_TITLE2")));
}

Task<> LogTrialPopup::Jump(int32_t row) {
    const int32_t line = m_Reached->MewkinLinePosition;
    // A tap on a gap ends here, before the river is asked, so it changes nothing.
    if (!m_River->HasLog(line, row)) co_return;
    // The outcome is settled before any animation. The line was read beforehand, because the leap
    // may change the position in the save.
    const River::Leap leap = m_River->Jump(row);
    ShowPoints();
    // Hides the marks until the whole sequence has ended.
    ShowTargets(false);
    if (m_Field) {
        co_await m_Field->Jump(line + 1, row);
        // A crossing takes two leaps: to the last log, and from there to the bank.
        if (leap.How == River::End::Crossed) co_await m_Field->Jump(LogTrialRender::FarBank, 1);
    }
    if (leap.How == River::End::Sank) co_await Sink();
    if (leap.How == River::End::Crossed) co_await Celebrate(leap.Prize);
    ShowTargets(true);
}

// The cat returns to the log from which it has jumped.
Task<> LogTrialPopup::Sink() {
    if (m_Field) co_await m_Field->Sink();
    PlaySound(AddressableKeyEnum::RC_SE_205);
    co_await Fade(1);
    // The cat is put back while the curtain hides the field.
    ShowLevel();
    // ShowLevel has just shown the targets, but they must stay hidden until Jump ends.
    ShowTargets(false);
    co_await Fade(0);
    if (m_Field) co_await m_Field->SetAvatarBlink(4);
}

Task<> LogTrialPopup::Celebrate(List<WinEntry> prize) {
    // The level has already been raised, so the one just finished is the one before it. With 5
    // stages, a CurrentLevel of 5 gives 4, the last stage, and 6 gives 0, the first stage of the
    // next round. The minimum of 1 avoids a modulo by zero.
    const int32_t levels = std::max(m_Design->StageDataList.Count(), 1), done = (m_Reached->CurrentLevel - 1) % levels;
    const bool isClothes = !prize.IsEmpty() && prize.First().Rarity > 0;
    if (m_Field) {
        m_Field->AvatarAnimationPlay("dance");
        m_Field->SetChestAnimator(true);
    }
    // Clothes take precedence over the last stage when the sound is chosen.
    PlaySound(isClothes            ? AddressableKeyEnum::RC_SE_201
              : done == levels - 1 ? AddressableKeyEnum::RC_SE_202
                                   : AddressableKeyEnum::RC_SE_203);
    co_await Seconds(2);
    // Checked at once, before the prize is shown. ShowRewards redraws the whole row later, behind
    // the curtain.
    if (done < LevelRewardItemUnits.Count()) Check(LevelRewardItemUnits[done], true);
    co_await EventItems::Show(prize, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
    co_await Fade(1);
    ShowLevel();
    ShowTargets(false);
    ShowRewards();
    co_await Fade(0);
}

Task<> LogTrialPopup::Fade(float to) const {
    constexpr float Seconds = 0.3f;
    // The curtain must be active for the fade to be visible. After a fade to 0 it is switched off.
    Curtain->GetSceneObject()->SetActive(true);
    co_await TweenAlpha(Curtain, to, Seconds);
    Curtain->GetSceneObject()->SetActive(to > 0);
}

void LogTrialPopup::PlaySound(int32_t sound) const { SoundManager::Instance()->Play(sound, {.Priority = 127}); }
