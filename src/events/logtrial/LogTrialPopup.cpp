#include "events/logtrial/LogTrialPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "design/events/EventLogTrialData.h"
#include "design/items/ItemHelper.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventHelpPopup.h"
#include "events/frame/EventItems.h"
#include "events/logtrial/LogTrialRender.h"
#include "events/logtrial/River.h"
#include "island/IslandManager.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/events/EventLogTrialSave.h"
#include "save/items/Item.h"

DESCRIBE(LogTrialPopup::LogCursorObjects, FIELD(SceneObjects));
COMPONENT(LogTrialPopup, BASE(EventScreen), FIELD(FadeAnimator), FIELD(GaugeText), FIELD(TicketText), FIELD(GaugeImage),
          FIELD(TicketImage), FIELD(LevelRewardItemUnits), FIELD(CurrentLevelRewardCursor), FIELD(PlayMessageText),
          FIELD(ShortageMessageText), FIELD(FieldObjectTemplate), FIELD(LogCursorObjectList), OPERATION(OnClickTap));

namespace {

int32_t Points() { return Data::UserData::Instance()->mItem->LogTrialPoint(); }

void Check(const Ref<RewardUnit>& unit, bool isDone) {
    if (const Ref<Transform> mark = unit->GetTransform()->Find("Checked")) mark->GetSceneObject()->SetActive(isDone);
}

} // namespace

LogTrialPopup::LogTrialPopup() = default;
LogTrialPopup::~LogTrialPopup() = default;

void LogTrialPopup::Fill() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    m_Design = schedules->mCurrentSchedule_LogTrialData;
    m_Reached = schedules->mCurrentSave_LogTrial();
    m_River = std::make_unique<River>(m_Design, m_Reached);
    const auto show = [this](const Shared<Sprite>& icon) { TicketImage->SetSprite(icon); };
    ItemHelper::GetIconSprite(static_cast<int32_t>(Define::Item::Id::LogTrialPoint), {this, show});
    if (!m_Field && FieldObjectTemplate) {
        const Ref<Transform> place = IslandManager::HasInstance() ? IslandManager::Instance()->GetTransform() : nullptr;
        m_Field = Instantiate(FieldObjectTemplate->Get<LogTrialRender>(), place);
    }
    ShowPoints();
    ShowRewards();
    ShowLevel();
}

void LogTrialPopup::Close(bool muteSe) {
    if (m_Field) Destroy(m_Field->GetSceneObject());
    m_Field = nullptr;
    EventScreen::Close(muteSe);
}

void LogTrialPopup::ShowPoints() {
    const int32_t size = m_River->GaugeSize(), points = Points();
    GaugeImage->SetFillAmount(size > 0 ? static_cast<float>(m_Reached->GaugeValue) / static_cast<float>(size) : 0);
    GaugeText->SetText(Format("{0}/{1}", m_Reached->GaugeValue, size));
    TicketText->SetText(Format("{0}", points));
    TicketText->SetColor(points > 0 ? Color::White : Color::Red);
}

void LogTrialPopup::ShowRewards() {
    const auto& rewards = m_Design->RewardTableDataList;
    for (int32_t i = 0; i < LevelRewardItemUnits.Count(); ++i) {
        const Ref<RewardUnit>& unit = LevelRewardItemUnits[i];
        const bool isThere = i < rewards.Count() && !rewards[i]->ItemDataList.IsEmpty();
        unit->GetSceneObject()->SetActive(isThere);
        if (!isThere) continue;
        unit->Show(EventItems::Look(EventItems::Of(rewards[i]->ItemDataList).First()));
        Check(unit, i < m_River->Level());
    }
}

void LogTrialPopup::ShowLevel() {
    m_River->Lay();
    for (int32_t line = 0; line < LogCursorObjectList.Count(); ++line)
        for (int32_t row = 0; row < LogCursorObjectList[line].SceneObjects.Count(); ++row)
            LogCursorObjectList[line].SceneObjects[row]->SetActive(false);
    if (m_Field) {
        m_Field->Init([this](int32_t line, int32_t row) { return m_River->HasLog(line, row); },
                      m_Reached->MewkinLinePosition, m_Reached->MewkinRowPosition);
        m_Field->AvatarAnimationPlay("idle");
        m_Field->SetChestAnimator(false);
    }
    if (CurrentLevelRewardCursor && m_River->Level() < LevelRewardItemUnits.Count())
        CurrentLevelRewardCursor->SetPosition(LevelRewardItemUnits[m_River->Level()]->GetTransform()->Position());
    ShowTargets(true);
}

void LogTrialPopup::ShowTargets(bool isShown) {
    for (int32_t line = 0; line < LogCursorObjectList.Count(); ++line)
        for (int32_t row = 0; row < LogCursorObjectList[line].SceneObjects.Count(); ++row)
            LogCursorObjectList[line].SceneObjects[row]->SetActive(isShown && line == m_Reached->MewkinLinePosition &&
                                                                   m_River->HasLog(line, row));
    PlayMessageText->SetActive(isShown && Points() > 0);
    ShortageMessageText->SetActive(isShown && Points() < 1 && !IsOver());
}

Task<> LogTrialPopup::Due() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::LogTrial;
    if (!Knows(Lesson)) return Teach(Lesson);
    if (IsForgotten()) return TellEnd("LOGTRIAL_END_DESC");
    return {};
}

// Jumps that are left can be used until the results are forgotten.
bool LogTrialPopup::IsThrough() const {
    return IsForgotten() || (IsOver() && Points() < 1 && m_Reached->GaugeValue < m_River->GaugeSize());
}

Task<> LogTrialPopup::ShowHelp() { return EventHelpPopup::Show(Event()); }

void LogTrialPopup::OnClickTap(int32_t row) {
    if (Points() > 0) Do(Jump(row));
    else Do(EventHelpPopup::Show(Event(), LocalizeManager::GetWording("LOGTRIAL_HELP_TITLE2")));
}

Task<> LogTrialPopup::Jump(int32_t row) {
    const int32_t line = m_Reached->MewkinLinePosition;
    if (!m_River->HasLog(line, row)) co_return;
    const River::Leap leap = m_River->Jump(row);
    ShowPoints();
    ShowTargets(false);
    if (m_Field) {
        const auto hop = [this](int32_t to, int32_t at) {
            m_Field->SetJumpAnimatorParameter(to, at, true);
            m_Field->AvatarAnimationPlay("jump", "idle");
        };
        const auto landed = [this] { return m_Field->IsJumpAnimationFinished(); };
        hop(line + 1, row);
        co_await Frame();
        co_await Until(landed);
        if (leap.How == River::End::Crossed) {
            hop(LogTrialRender::FarBank, 1);
            co_await Frame();
            co_await Until(landed);
        }
    }
    if (leap.How == River::End::Sank) co_await Sink();
    if (leap.How == River::End::Crossed) co_await Celebrate(leap.Prize);
    ShowTargets(true);
}

Task<> LogTrialPopup::Sink() {
    constexpr float Seconds = 2;
    if (m_Field) {
        m_Field->SetBallecAnimation("Sink");
        m_Field->AvatarAnimationPlay("miss");
    }
    co_await engine::Seconds(Seconds);
    PlaySound(AddressableKeyEnum::RC_SE_205);
    co_await Fade("FadeOut");
    ShowLevel();
    ShowTargets(false);
    co_await Fade("FadeIn");
    if (m_Field) co_await m_Field->SetAvatarBlink(4);
}

Task<> LogTrialPopup::Celebrate(List<WinEntry> prize) {
    const int32_t levels = std::max(m_Design->StageDataList.Count(), 1), done = (m_Reached->CurrentLevel - 1) % levels;
    const bool isClothes = !prize.IsEmpty() && prize.First().Rarity > 0;
    if (m_Field) {
        m_Field->AvatarAnimationPlay("dance");
        m_Field->SetChestAnimator(true);
    }
    PlaySound(isClothes            ? AddressableKeyEnum::RC_SE_201
              : done == levels - 1 ? AddressableKeyEnum::RC_SE_202
                                   : AddressableKeyEnum::RC_SE_203);
    co_await Seconds(2);
    if (done < LevelRewardItemUnits.Count()) Check(LevelRewardItemUnits[done], true);
    co_await EventItems::Show(prize, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
    co_await Fade("FadeOut");
    ShowLevel();
    ShowTargets(false);
    ShowRewards();
    co_await Fade("FadeIn");
}

Task<> LogTrialPopup::Fade(const char* state) const {
    const Ref<Animator> fade = FadeAnimator;
    if (!fade) co_return;
    fade->GetSceneObject()->SetActive(true);
    fade->Play(state);
    co_await Frame();
    co_await Until([fade] { return fade->HasEnded(); });
    if (Text(state) == "FadeIn") fade->GetSceneObject()->SetActive(false);
}

void LogTrialPopup::PlaySound(int32_t sound) const { SoundManager::Instance()->Play(sound, {.Priority = 127}); }
