/*
 * Plays the short scene in which the player's pig overtakes the rival's, then brings in the title.
 * Show fills the popup from the duel before it opens, and the performance starts from the open
 * callback. The race scene is optional: without its template, names, scores and words still
 * appear. m_Place owns that scene and m_Field points into it, so both are used only until Close.
 */
#include "events/race/GrunbelRaceCutinPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "events/GameEvent.h"
#include "events/frame/EventPlace.h"
#include "events/race/GrunbelRaceField.h"
#include "events/race/RaceDuel.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GrunbelRaceCutinPopup, BASE(PopupBase), FIELD(TitleText), FIELD(CloseText), FIELD(Name1), FIELD(Name2),
          FIELD(Score1), FIELD(Score2), FIELD(Card1), FIELD(Card2), FIELD(FieldObjectTemplate),
          OPERATION(OnClick_Close));

// Defined here because the header only declares EventPlace, and the unique_ptr needs the whole
// type to delete it.
GrunbelRaceCutinPopup::GrunbelRaceCutinPopup() = default;
GrunbelRaceCutinPopup::~GrunbelRaceCutinPopup() = default;

Task<> GrunbelRaceCutinPopup::Show(const GameEvent& event, Shared<RaceDuel> duel) {
    // The lambda holds its own share of the duel, which therefore lives until the popup is filled.
    // The popup itself keeps no reference to it.
    const auto fill = [duel](const Ref<GrunbelRaceCutinPopup>& popup) { popup->InitPopup(*duel); };
    co_await PopupManager::Instance()->ShowAndWait<GrunbelRaceCutinPopup>(event.AddressOf("Popup_CutIn"),
                                                                          PopupManager::CloseType::Back, fill);
}

void GrunbelRaceCutinPopup::InitPopup(const RaceDuel& duel) {
    m_Place = FieldObjectTemplate ? std::make_unique<EventPlace>(FieldObjectTemplate) : nullptr;
    m_Field = m_Place ? m_Place->Root()->GetComponent<GrunbelRaceField>() : nullptr;
    PopupManager::Instance()->SetBlackFilterColor(Color::Clear);
    if (m_Field) m_Field->Dress(duel);
    Name1->SetText(Data::UserData::Instance()->mPlayer->UserName);
    Name2->SetText(duel.Rival() ? duel.Rival()->Name : Text(""));
    Score1->SetText(ToText(duel.Score()));
    Score2->SetText(ToText(duel.RivalScore()));
    TitleText->GetSceneObject()->SetActive(false);
    CloseText->GetSceneObject()->SetActive(false);
    OnOpend.Append(this, [this] { StartTask(this, OverTakePerformance()); });
}

// The words appear at the moment when the player's pig lands.
Task<> GrunbelRaceCutinPopup::OverTakePerformance() {
    // Overtake takes 1.8 s unless hurried, and only then do the sound and the words follow.
    constexpr float Lands = 0.3f, Larger = 1.5f, Pops = 0.4f;
    if (m_Field) {
        co_await m_Field->WaitForCats();
        co_await m_Field->Overtake();
    }
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_055, {.Priority = 127});
    for (const Ref<Label>& text : {TitleText, CloseText}) text->GetSceneObject()->SetActive(true);
    TitleText->GetTransform()->SetLocalScale({Larger, Larger, 1});
    TweenPunchScale(Card1, {0.15f, 0.15f, 0}, Pops, 2);
    // OutBack goes a little past its end, so the title shrinks from 1.5 to just under 1 and
    // springs back.
    co_await TweenScale(TitleText->GetTransform(), 1, Lands).SetEase(Ease::OutBack);
}

void GrunbelRaceCutinPopup::Close(bool muteSe) {
    m_Place = nullptr;
    PopupBase::Close(muteSe);
}
