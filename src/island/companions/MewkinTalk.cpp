/*
 * Handles the speech of a companion. A tap leads to the player's next task if the cat is in
 * trouble, and otherwise to a random line, after which the cat counts as contacted. A greeting has
 * its own timer, beside the one for taps, and borrows the animator and the emotion until
 * FinishGreeting gives them back. The icon depends on the same test as the tap, so it shows only
 * on cats that would answer.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinReactionTableData.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "engine/values/Random.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/NextProgressMarkers.h"
#include "island/companions/MewkinTouristController.h"
#include "island/companions/PurrletFacialExpressionController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/missions/SubQuest.h"
#include "save/player/Player.h"

// What a companion says: after a tap, and when the player comes home. Companions that the player hasn't talked to yet
// have an icon.

static constexpr float SpeechSeconds = 3, GreetingSeconds = 4;

static Text WithPlayer(const Text& line) {
    return line.Replace("<PLAYER>", Data::UserData::Instance()->mPlayer->UserName);
}

// Returns the section in which this companion needs help, or has needed it. Null for all others.
static IslandSectionManager::Section SectionOf(const MewkinData::MewkinInfo& companion) {
    if (!IslandManager::IsExist()) return nullptr;
    return IslandManager::Instance()->Sections->GetSectionDataFromSectionId(companion.pictreleasesectionid);
}

static bool IsInTrouble(const MewkinData::MewkinInfo& companion) {
    constexpr auto Trouble = static_cast<int32_t>(Define::Mewkin::EnumMewkinCategory::TROUBLE);
    const IslandSectionManager::Section section = SectionOf(companion);
    // Without an island there is no section, so the test for it also guards the call to Instance
    // below.
    return companion.mewkincategory == Trouble && section &&
           !IslandManager::Instance()->Sections->IsSectionClear(section->SectionId);
}

void MewkinBaseController::ShowTrouble(const Shared<MewkinData::MewkinInfo>& who) {
    if (Mud) Mud->SetActive(who && IsInTrouble(*who));
}

// Tourists pass this test, because CallTapReaction still makes them stop and react although they
// don't speak. A cat that is already speaking doesn't pass.
bool MewkinBaseController::IsEnableTapTalk() const {
    if (IsUpdateTweet || !MewkinInfo || !IslandManager::IsExist() || !IslandManager::Instance()->Focus->IsDispIcon3D())
        return false;
    if (IsOf({Category::TROUBLE})) {
        const IslandSectionManager::Section section = SectionOf(*MewkinInfo);
        // A cat in the trouble category whose section can't be found doesn't answer.
        if (!section) return false;
        // The section can be begun, or has been.
        return IslandManager::Instance()->Markers->ReleaseProgressList.Contains(section->StartProgressNo) ||
               Data::UserData::Instance()->mIsland->IsPassedProgressId(section->StartProgressNo);
    }
    return !IsOf({Category::SUPPORT, Category::BOT, Category::STORY, Category::ADMOB, Category::SURVEY,
                  Category::REPELQUEST, Category::VOTE});
}

void MewkinBaseController::CallTapReaction() {
    if (!IsEnableTapTalk()) return;
    // Comes before all the rest: a cat that still needs help says nothing here and isn't marked as
    // contacted.
    if (IsInTrouble(*MewkinInfo)) return IslandManager::Instance()->Markers->FocusNextProgressUI();
    if (const Ref<MewkinTouristController> walker = GetComponent<MewkinTouristController>();
        walker && walker->IsEnableTouristReaction()) {
        // The backup has to be made first, because ChangeTouristState overwrites the state that
        // the cat was in.
        walker->SetBackupData();
        walker->ChangeTouristState(MewkinTouristController::TouristStates::TAP_REACTION);
    }
    if (IsOf({Category::TOURIST})) return; // tourists know nobody here
    // Blocks further taps through IsEnableTapTalk, even if no line is found below.
    IsUpdateTweet = true;
    TweetTimer = 0;
    TweetTimeMax = SpeechSeconds;
    const Shared<MewkinReactionTableData> table = GetTables().MewkinReactionTableMasterData;
    const auto reaction =
        table ? table->GetMewkinReactionTableInfoFromDictWithId(MewkinInfo->aftertapreactiontableid) : nullptr;
    if (reaction && !reaction->wordkeylist.IsEmpty()) {
        // The upper bound isn't drawn: three lines give 0, 1 or 2.
        const Text key = reaction->wordkeylist[Random::Range(0, reaction->wordkeylist.Count())];
        IslandHooks::SpeechMewkin(GetSceneObject(), WithPlayer(LocalizeManager::GetWording(key)),
                                  MewkinInfo->LocalizeMewkinName(), reaction->meowFlg == 1, SpeechSeconds);
    }
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Saves only if the call reports the cat as newly added, so that repeated taps don't write the
    // data again.
    if (data->mMewkin->AddMewkinContactedIdList(MewkinInfo->mewkinid)) data->SaveMewkinData();
}

// Greeting

bool MewkinBaseController::GreetingAction(int32_t taskId, int32_t type) {
    // Returns true only if a greeting has begun. Type 1 takes the text and animation for a visit
    // to the island, lower types those of the task itself. A greeting that is still going on isn't
    // interrupted.
    if (!IsOf({Category::TROUBLE}) || type > 1 || IsUpdateGreet) return false;
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<IslandData::ProgressData> task = table ? table->GetProgressDataFromId(taskId) : nullptr;
    const Text line = !task ? Text() : type == 1 ? task->LocalizeIslandVisitMewkinText() : task->LocalizeMewkinText();
    if (line.IsEmpty()) return false;
    IslandHooks::SpeechMewkin(GetSceneObject(), WithPlayer(line), MewkinInfo->LocalizeMewkinName(), true,
                              GreetingSeconds);
    IsUpdateGreet = true;
    m_HasGreeted = false;
    GreetTimer = 0;
    GreetTimeMax = GreetingSeconds;
    // Kept for FinishGreeting, which puts this feeling back.
    GreetBeforeEmotion = CurrentEmotion.Emotion;
    greet_anim_str = type == 1 ? task->islandvisitanimekey : task->mewkinanimekey;
    IsGreetAnim = mAnimator && !greet_anim_str.IsEmpty();
    if (!IsGreetAnim) return true;
    // Has to be read before the blend below, which replaces the state.
    m_StateBeforeGreeting = mAnimator->CurrentState().FullId;
    if (FacialExpressionController) FacialExpressionController->IsGreeting = true;
    CrossFadeAnimation(greet_anim_str, 0.3f, 0, 0, true);
    return true;
}

// The greeting lasts as long as its speech, and as an animation that plays once. After such an animation, the cat goes
// on with its usual one at once.
void MewkinBaseController::GreetingUpdate() {
    if (!IsUpdateGreet) return;
    const bool playsOnce = IsGreetAnim && CheckAnimationName(greet_anim_str) && !mAnimator->CurrentState().Loops;
    const bool isOver = (GreetTimer += Time::Delta()) >= GreetTimeMax;
    // A clip of 1.5 seconds that plays once finishes the greeting at 1.5, but IsUpdateGreet stays
    // set until the speech ends at 4. A clip of 6 seconds holds both back until 6. A looping one,
    // or none, finishes at 4.
    if (playsOnce ? IsEndAnimation() : isOver && !m_HasGreeted) FinishGreeting();
    if (isOver && m_HasGreeted) IsUpdateGreet = false;
}

void MewkinBaseController::FinishGreeting() {
    m_HasGreeted = true;
    // Goes back only if the greeting's animation is still the current one. If something else has
    // taken over, that is left to run.
    if (IsGreetAnim && CheckAnimationName(greet_anim_str) && m_StateBeforeGreeting != 0)
        CrossFadeAnimation(m_StateBeforeGreeting, 0.5f, 0, 0, true);
    IsGreetAnim = false;
    // If the cat felt nothing before, this passes None, which resets the emotion.
    ChangeEmotion(std::exchange(GreetBeforeEmotion, EnumEmotion::None), true);
    if (FacialExpressionController) FacialExpressionController->IsGreeting = false;
    greet_anim_str = "";
}

// The icon

bool MewkinBaseController::IsMewkinPosNextProgressUI() const {
    if (!BasePositionTarget || !IslandManager::IsExist()) return false;
    return IslandManager::Instance()->Markers->IsMarked(BasePositionTarget->GetTransform());
}

bool MewkinBaseController::IsMewkinPosSubQuestUI() const {
    const IslandSectionManager::Section section = MewkinInfo ? SectionOf(*MewkinInfo) : nullptr;
    return section && Data::UserData::Instance()->mSubQuest->IsOpen(section->SectionId);
}

// Shows that a cat has something new to say. A cat from the trouble category gets the icon only
// after its section is clear, and only while no marker for a task or side quest belongs to its
// place. Since IsEnableTapTalk has to hold, the icon also goes while the cat speaks.
bool MewkinBaseController::IsEnableTalkIcon() const {
    if (!MewkinInfo || IsOf({Category::TOURIST, Category::DRUBBO})) return false;
    if (Data::UserData::Instance()->mMewkin->IsContactedMewkin(MewkinInfo->mewkinid) || !IsEnableTapTalk())
        return false;
    if (!IsOf({Category::TROUBLE})) return true;
    return IslandManager::Instance()->Sections->IsSectionClear(MewkinInfo->pictreleasesectionid) &&
           !IsMewkinPosNextProgressUI() && !IsMewkinPosSubQuestUI();
}

void MewkinBaseController::UpdateTalkIcon() {
    if (IsEnableTalkIcon()) ShowTalkIcon();
    else HideTalkIcon();
}

void MewkinBaseController::ShowTalkIcon() {
    if (!IsEnableTalkIcon()) return;
    if (MewkinTalkIcon) MewkinTalkIcon->SetActive(true);
    else CreateTalkIcon();
}

// The icon is only switched off, so that ShowTalkIcon can use it again without loading.
void MewkinBaseController::HideTalkIcon() {
    if (MewkinTalkIcon) MewkinTalkIcon->SetActive(false);
}

void MewkinBaseController::CreateTalkIcon() {
    // The flag also covers the time until the icon arrives. UpdateTalkIcon may be called again
    // meanwhile and would otherwise request a second one.
    if (std::exchange(IsLoadingTalkIcon, true)) return; // if the icon is missing, it isn't requested again
    const auto arrived = [this](const Shared<Template>& icon) {
        MewkinTalkIcon =
            ResManager::InstantiateSceneObject(icon, EmotionEffectParent ? EmotionEffectParent : GetTransform());
        IsLoadingTalkIcon = false;
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::MewkinTalkIcon, {this, arrived},
                                                           ResManager::CachePriority::Scene);
}
