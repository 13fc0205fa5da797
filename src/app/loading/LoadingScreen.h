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

// Covers the game while it changes between its parts, and shows a page with a tip. The page depends on where the player
// is going.
class LoadingScreen : public Component, public ScreenCover {
public:
    // The kinds of pages.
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
    // The values of the animator's request parameter.
    enum class Motion { Close = 1, Wait, Open };

    void Request(Motion motion);
    // Closes or opens the screen, and then calls `arrived`. Calls it at once if the screen is there already. If a
    // movement is replaced by another one, only the latest callback is called.
    void MoveTo(bool isClosed, Callback<> arrived);
    void Arrive();
    void SetCharacterRandom(TipsDisplay between);
    bool SetMyMewkin();

    bool m_IsClosed = false, m_IsMoving = false; // m_IsClosed is the target while m_IsMoving is true
    int32_t m_Moves = 0;
    Text m_Told; // text key of the latest page
    Callback<> m_Arrived;
    Ref<SceneObject> GoControl;
    Ref<Transform> Sea; // the wave, scaled to cover wide windows
    Ref<engine::Animator> Animator;
    Ref<AnimationEvents> Events;
    Ref<SceneObject> TipsRoot, TextLoading;
    Ref<engine::Image> Picture;
    Ref<Label> Title, Body;
    Ref<SceneObject> Avatar; // the place of the player's own cat
    Ref<LoadingGaugeController> Gauge;
    List<Infomation> Infomations;
    List<CandidateTransition> CandidateTransitions;
    DESCRIBED(LoadingScreen);
};
