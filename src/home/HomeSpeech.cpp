/*
 * Lets characters speak in bubbles, whose template is loaded first. The bubbles are kept in one
 * list, through which they are hidden or ended together. Entries whose bubble is gone stay until
 * the next speech, so the loops test each one.
 */
#include "home/HomeSpeech.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "home/SpeechBubble.h"

void HomeSpeech::SpeechMewkin(const Ref<SceneObject>& who, const Text& lines, const Text& name, bool hasVoice,
                              float seconds) {
    // Captures the arguments by value, because loading may end after this method has returned.
    const auto say = [=, this](const Shared<Template>& original) {
        // By then the template may have failed to load, or the speaker may be gone.
        if (!original || !who) return;
        m_Bubbles.RemoveIf([](const Ref<SpeechBubble>& bubble) { return !bubble; });
        // Ends the speaker's older bubbles before the new one joins the list, or it would be ended
        // too.
        for (const Ref<SpeechBubble>& bubble : m_Bubbles)
            if (bubble->Speaker() == who) bubble->CompleteRequest();
        const Ref<SpeechBubble> bubble = Instantiate(original->Get<SpeechBubble>(), mHome.TalkWindowMoveArea);
        bubble->Init(who, lines, name, seconds);
        m_Bubbles.Add(bubble);
        if (hasVoice) SoundManager::Instance()->PlayRandomTabbixVoice();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::SpeechBubble, {&mHome, say},
                                                           ResManager::CachePriority::Scene);
}

void HomeSpeech::SetVisible(bool isVisible) {
    for (const Ref<SpeechBubble>& bubble : m_Bubbles)
        if (bubble) bubble->SetVisible(isVisible);
}

void HomeSpeech::EndAll() {
    for (const Ref<SpeechBubble>& bubble : m_Bubbles)
        if (bubble) bubble->CompleteRequest();
}
