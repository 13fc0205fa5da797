#pragma once

#include "core/define/Mewkin.h"
#include "design/companions/MewkinData.h"
#include "engine/anim/AnimationId.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Rect.h"
#include "island/companions/CompanionHand.h"
#include "save/island/Island.h"

namespace engine {
class Animator;
class Renderer;
} // namespace engine
class PurrletFacialExpressionController;

// A companion cat, on the island or in a picture of a dialog: its model, what it holds, what it feels, and how it
// reacts to a tap. Derived classes decide where it goes.
//     cat->ChangeEmotion(Define::Mewkin::EnumEmotion::Heart, false);
//     cat->CrossFadeAnimation("dance", 0.3f);
class MewkinBaseController : public Component {
public:
    using EnumEmotion = Define::Mewkin::EnumEmotion;

    void OnAwake() override;
    void OnUpdate() override;
    virtual void Init(const Shared<Data::User::Island::PurrletData>& fd, int32_t areaGroup);
    // Sets it up for a picture in a dialog, whose camera sees this layer.
    virtual void InitRenderTextureMode(const Shared<Data::User::Island::PurrletData>& fd, const Text& layerName);
    virtual void InitComponent();
    // Replaces the component of a cat's template by another class of companion.
    template <class T>
    static Ref<T> As(const Ref<SceneObject>& body) {
        const Ref<MewkinBaseController> before = body->GetComponent<MewkinBaseController>();
        const Ref<T> made = body->AddComponent<T>();
        if (before) made->TakeOver(*before);
        return made;
    }

    // Whether it is drawn
    void UpdateRenderers();
    void AddRenderers(const SceneObject& thing); // adds those of an item that it holds; a hidden cat stays hidden
    void ShowMewkin();
    void HideMewkin();
    void EnableRenderer();
    void DisableRenderer();
    bool IsEnableRenderer();
    void EnableAnimator();
    void DisableAnimator();
    void CheckView(); // hides it while the island's camera does not see it
    bool IsCheckView() const { return IsInView; }
    void SetPosition(float x, float y, float z);

    // Put an item of clothes into its hand. An unknown id empties the hand.
    void SetRightHand(int32_t itemId) { RightHand.Set(itemId); }
    void SetLeftHand(int32_t itemId) { LeftHand.Set(itemId); }
    void SetEquipment(int32_t clothesType, int32_t itemId);

    // Animations. Without an animator, nothing plays, and waits last no longer than the fade.
    void PlayAnimation(AnimationId state, int32_t layer = 0, float normalizedTime = 0);
    Routine PlayAnimationRoutine(Text stateName, int32_t layer = 0, float normalizedTime = 0);
    // The duration is a share of the old state's length, and the offset one of the new state's. With isFixedTime, both
    // are in seconds.
    void CrossFadeAnimation(AnimationId state, float duration, int32_t layer = 0, float timeOffset = 0,
                            bool isFixedTime = false);
    Routine CrossFadeAnimationRoutine(int32_t state, float seconds, int32_t layer = 0, float timeOffset = 0);
    void PlayWaitAnimation(float seconds);
    void PlayWalkAnimation();
    bool IsEndAnimation(int32_t layer = 0) const;
    bool CheckAnimationName(const Text& name) const;

    // What it feels
    void ChangeEmotion(EnumEmotion emotion, bool isInfinity);
    void ChangeEmotion(const Text& emotionName, bool isInfinity);
    void ChangeEmotionForStoryCommand(EnumEmotion emotion, bool isInfinity); // until it is reset
    void ResetEmotion();
    void ShowEmotion();
    void HideEmotion();
    int32_t GetWaitAnimationHash() const;
    int32_t GetWalkAnimationHash() const;
    int32_t GetRunAnimationHash() const;
    Text GetWalkAnimationName() const;
    Text GetRunAnimationName() const;

    // Shows mud in the fur of a cat that hasn't been helped yet.
    void ShowTrouble(const Shared<MewkinData::MewkinInfo>& who);

    // What it says
    bool IsEnableTapTalk() const;
    void CallTapReaction();
    bool GreetingAction(int32_t taskId, int32_t type);
    bool IsEnableTalkIcon() const;
    void ShowTalkIcon();
    void HideTalkIcon();
    void UpdateTalkIcon();
    bool IsMewkinPosNextProgressUI() const;
    bool IsMewkinPosSubQuestUI() const;

    // Set on the template
    Ref<Animator> mAnimator;
    Ref<Transform> RootBone;
    Ref<Transform> EmotionEffectParent;
    Ref<Transform> EquipPointRightHand, EquipPointLeftHand;
    Ref<PurrletFacialExpressionController> FacialExpressionController;
    Rect ViewRect{-0.25f, -0.25f, 1.5f, 1.5f}; // the part of the screen in which it counts as seen
    float CheckNearZ = 0, CheckZ = 100;

    Define::Mewkin::EmotionData CurrentEmotion;
    CompanionHand RightHand{*this, CompanionHand::Side::Right}, LeftHand{*this, CompanionHand::Side::Left};
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    Shared<MewkinData::MewkinInfo> MewkinInfo;
    Shared<Data::User::Island::PurrletData> PurrletData;
    int32_t AreaGroup = 0;               // the area of the island to which it belongs
    Text OverrideWaitAnimName = "";      // replaces the waiting animation of its kind
    Ref<SceneObject> BasePositionTarget; // what marks its place
    bool IsCheckInCamera = true;
    Callback<> OnEnableAnimatorCallback;

protected:
    using Category = Define::Mewkin::EnumMewkinCategory;
    bool IsOf(std::initializer_list<Category> categories) const;

private:
    void TakeOver(MewkinBaseController& before);
    void BeginEmotion(EnumEmotion kind, const Define::Mewkin::EmotionData& emotion, bool isForStory);
    void GreetingUpdate();
    void FinishGreeting();
    void CreateTalkIcon();

    Ref<SceneObject> Mud; // set on the template, where it is inactive
    Ref<SceneObject> EmotionEffect;
    int32_t m_EmotionNumber = 0; // counts the changes, so that effects that load too late are dropped
    Ref<SceneObject> MewkinTalkIcon;
    bool IsLoadingTalkIcon = false;
    bool IsInView = true;

    bool IsUpdateTweet = false; // it says something after a tap
    float TweetTimer = 0, TweetTimeMax = 3;
    bool IsUpdateGreet = false;
    float GreetTimer = 0, GreetTimeMax = 4;
    bool IsGreetAnim = false;
    bool m_HasGreeted = false; // the cat has gone back to its usual animation
    Text greet_anim_str = "";
    int32_t m_StateBeforeGreeting = 0;
    EnumEmotion GreetBeforeEmotion = EnumEmotion::None;

    DESCRIBED(MewkinBaseController);
};
