#pragma once

#include "app/loading/ScreenFader.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Label;
class Sprite;
} // namespace engine
class AnimationEvents;
class LoadingGaugeController;

// Closes over the game while it changes from one thing to another, and tells the player something meanwhile. What it
// tells depends on where the player goes.
class LoadingScreen : public Component, public ScreenCover {
public:
    // Kinds of pages.
    ENUM(TipsScreenType, int32_t, PersonIntroduction, SpecialPeace, BoosterTips, GrimvaleTips, AvatarOnly, Materials,
         PuzzleSystem, Quest, Field, Introduction, Collaboration);

    struct Infomation {
        TipsScreenType Page{};
        Shared<engine::Sprite> Sprite;
        Text TitleWordingKey, BodyWordingKey;
        DESCRIBED(Infomation);
    };
    struct CandidateTransition {
        TipsDisplay Between{};
        List<TipsScreenType> TipsScreenTypes;
        DESCRIBED(CandidateTransition);
    };

    void WaitAnime() override;
    void CloseAnime(TipsDisplay between, Callback<> closed) override;
    void OpenAnime(Callback<> opened) override;
    bool IsAnimePlay() const override;

    void OnAwake() override;
    void OnLateUpdate() override;

private:
    // What the animator's numbers mean.
    enum class Motion { Close = 1, Wait, Open };

    void Request(Motion motion);
    // Where it stands already it answers at once; a motion that is on its way tells the latest caller.
    void MoveTo(bool isClosed, Callback<> arrived);
    void Arrive();
    void SetCharacterRandom(TipsDisplay between);
    bool SetMyMewkin();

    bool m_IsClosed = false, m_IsMoving = false; // there, or on its way there
    int32_t m_Moves = 0;
    Text m_Told; // what the latest page said
    Callback<> m_Arrived;
    Ref<SceneObject> GoControl;
    Ref<Transform> Sea; // the wave, as large as a wide window
    Ref<engine::Animator> Animator;
    Ref<AnimationEvents> Events;
    Ref<SceneObject> TipsRoot, TextLoading;
    Ref<engine::Image> Picture;
    Ref<Label> Title, Body;
    Ref<SceneObject> Avatar; // where the player's own cat shows
    Ref<LoadingGaugeController> Gauge;
    List<Infomation> Infomations;
    List<CandidateTransition> CandidateTransitions;
    DESCRIBED(LoadingScreen);
};
