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

// The title's texts and buttons, and the questions before the player starts to play. GameStateTitle controls when each
// is shown.
class TitleScreen : public Component {
public:
    // Sets all texts in the current language.
    void InitForFontSet();

    void PlayFlashAnim();
    bool IsFinishFlashAnim() const;

    void InitPlayBtn(); // hides the play button
    void FadeInPlayBtn();
    void FadeOutPlayBtn();
    void SetActiveEmergencyButton(bool isThere);
    void OnClick_Play();

    // Asks for the required agreements. Unless isAgreementOnly is set, also asks for the codes of links and for the way
    // of downloading. Returns true if the player may continue, and false while another call is running.
    Task<bool> SetUpAgreement(bool isAgreementOnly);
    bool IsSetUpAgreementRoutine() const { return m_IsSettingUp; }
    // Opens the dialogs for codes that came with a link. SetUpAgreement also does this.
    void TakeLinkedCodes(const Ref<GameStateTitle>& title);

    void OnStart() override { InitForFontSet(); }
    void OnUpdate() override;

    // Returns the title if a tap may have its normal effect, or else null. Then the tap may have started something that
    // must be settled first.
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
