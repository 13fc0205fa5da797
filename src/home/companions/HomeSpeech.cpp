/*
 * Gathers each request for a bubble into a Saying and loads the matching template. The bubble is
 * created in the load's callback, so nothing appears until the template has arrived. The list of
 * created bubbles is shared by all methods. A bubble that is gone stays in it as an empty
 * reference until the next one is created, so IsSpeaking and SetVisible test each reference first.
 */
#include "home/companions/HomeSpeech.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "home/SpeechBubble.h"

// Leaves IsCheckProgress at its default, which is true.
void HomeSpeech::SpeechMewkin(const Ref<SceneObject>& who, const Text& lines, const Text& name, bool hasVoice,
                              float seconds) {
    Show(AddressableKeyEnum::SpeechBubble,
         {.Who = who, .Lines = lines, .Name = name, .Seconds = seconds, .HasVoice = hasVoice});
}

void HomeSpeech::ShowFlavorText(const Ref<SceneObject>& place, const Text& lines, const Text& name, float seconds,
                                bool isCheckProgress, float offsetY) {
    Show(AddressableKeyEnum::FlavorText, {.Who = place,
                                          .Lines = lines,
                                          .Name = name,
                                          .Seconds = seconds,
                                          .OffsetY = offsetY,
                                          .IsCheckProgress = isCheckProgress});
}

void HomeSpeech::Show(int32_t address, const Saying& saying) {
    if (saying.Lines.IsEmpty()) return;
    // Captures a copy of the saying, because the load can finish after Show has returned and its
    // argument is gone.
    const auto say = [=, this](const Shared<Template>& original) {
        // The speaker may have disappeared during the load.
        if (!original || !saying.Who) return;
        // Has to come before the loop, which uses each bubble without a null test.
        m_Bubbles.RemoveIf([](const Ref<SpeechBubble>& bubble) { return !bubble; });
        for (const Ref<SpeechBubble>& bubble : m_Bubbles)
            if (bubble->Speaker() == saying.Who) bubble->CompleteRequest();
        const Ref<SpeechBubble> bubble = Instantiate(original->Get<SpeechBubble>(), m_Home.TalkWindowMoveArea);
        bubble->OffsetY = saying.OffsetY;
        bubble->Init(saying.Who, saying.Lines, saying.Name, saying.Seconds, saying.IsCheckProgress);
        m_Bubbles.Add(bubble);
        if (saying.HasVoice) SoundManager::Instance()->PlayRandomTabbixVoice();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {&m_Home, say}, ResManager::CachePriority::Scene);
}

// Still false while the template of a requested bubble is loading.
bool HomeSpeech::IsSpeaking(const Ref<SceneObject>& who) const {
    return m_Bubbles.Find([&](const Ref<SpeechBubble>& bubble) { return bubble && bubble->Speaker() == who; });
}

void HomeSpeech::SetVisible(bool isVisible) {
    for (const Ref<SpeechBubble>& bubble : m_Bubbles)
        if (bubble) bubble->SetVisible(isVisible);
}
