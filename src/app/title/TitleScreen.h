#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Animator;
class CanvasGroup;
class Image;
class Label;
} // namespace engine
class GameStateTitle;
class InviteCodeButton;

// What the player sees before the play begins: texts, buttons, and the questions on the way into play. The title state
// decides what happens when.
class TitleScreen : public Component {
public:
    // Writes all texts, in the present language.
    void InitForFontSet();

    void PlayFlashAnim();
    bool IsFinishFlashAnim() const;

    void InitPlayBtn(); // hides it
    void FadeInPlayBtn();
    void FadeOutPlayBtn();
    void SetActiveEmergencyButton(bool isThere);
    void OnClick_Play();

    // Asks for all that the player must agree to, and on the way into play also for codes of links and for the way of
    // downloading. True when the player may go on.
    Task<bool> SetUpAgreement(bool isAgreementOnly);
    bool IsSetUpAgreementRoutine() const { return m_IsSettingUp; }
    // Takes the codes that a link has brought. The way into play asks for them too.
    void TakeLinkedCodes(const Ref<GameStateTitle>& title);

    void OnStart() override { InitForFontSet(); }
    void OnUpdate() override;

    // The title, if a tap may act now. Otherwise the tap may lead to what must be settled first.
    Ref<GameStateTitle> Ready() const;

private:
    void OnClick_Option();
    void OnClick_Help();
    void OnClickOtherAppButton();
    void OnClick_EmergencyNotice();
    Routine GoToPlay(Ref<GameStateTitle> title);
    Routine ShowMenu();

    Task<bool> AskTerms();
    Routine TakeCodes(Ref<GameStateTitle> title);
    Task<> EnterCodes(Ref<GameStateTitle> title);
    Task<bool> ChooseDownload(Ref<GameStateTitle> title);

    void Fade(float alpha);

    Ref<Animator> Flash;
    Ref<CanvasGroup> Play;
    Ref<InviteCodeButton> Invitation;
    Ref<SceneObject> EmergencyNotice;
    Ref<Label> Version, SupportID, Rights;
    Tween m_Fading;
    Text m_ShownId;
    bool m_IsSettingUp = false;
    DESCRIBED(TitleScreen);
};
