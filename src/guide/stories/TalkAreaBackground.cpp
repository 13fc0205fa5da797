/*
 * Loads, shows and fades the picture behind a story. ChangeBg removes the old background at once
 * and sets mBg when the new one has loaded; the other methods act on mBg and do nothing to the
 * screen until then. The fades report their end through a callback, while the Skip variants set
 * the final value directly.
 */
#include "assets/ResManager.h"
#include "core/GameUtil.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "guide/stories/TalkArea.h"
#include "guide/stories/TalkBg.h"

// The background of stories.

namespace {

Color Grey(float level) { return {level, level, level, 1}; }

Ref<CanvasGroup> GroupOf(const Ref<SceneObject>& background) {
    return background ? background->GetComponent<CanvasGroup>() : nullptr;
}
Ref<Image> PictureOf(const Ref<SceneObject>& background) {
    const Ref<TalkBg> parts = background ? background->GetComponent<TalkBg>() : nullptr;
    return parts ? parts->ImageBg : nullptr;
}

} // namespace

void TalkArea::ChangeBg(const Text& address, const Callback<>& finished) {
    GameUtil::DestroyAllChildren(mBgParent);
    // Cleared before loading, so a fade in the meantime finds no background and finishes
    // immediately.
    mBg = nullptr;
    const uint32_t request = ++m_BgRequest;
    const auto show = [=, this](const Shared<Template>& background) {
        // If a second change starts while the first one loads, request is 1 but m_BgRequest is 2,
        // and the late background is dropped. Its callback still runs, or whoever waits for it
        // would hang.
        if (request == m_BgRequest) mBg = ResManager::InstantiateSceneObject(background, mBgParent->GetTransform());
        finished();
    };
    const auto fail = [finished] { finished(); };
    ResManager::Instance()->AddressableLoadAsset<Template>(address, {this, show}, ResManager::CachePriority::Scene,
                                                           {this, fail}, {this, fail});
}

void TalkArea::BgEnable(bool isShown) {
    if (mBg) mBg->SetActive(isShown);
}

void TalkArea::BgFade(float from, float to, float seconds, const Callback<>& finished) {
    const Ref<CanvasGroup> group = GroupOf(mBg);
    // The callback runs before this method returns, so callers must be ready for that.
    if (!group) return finished();
    group->SetAlpha(from);
    TweenAlpha(group, to, seconds).OnComplete(this, [finished] { finished(); });
}

void TalkArea::BgFadeSkip(float alpha) {
    if (const Ref<CanvasGroup> group = GroupOf(mBg)) group->SetAlpha(alpha);
}

void TalkArea::BgFadeColor(float from, float to, float seconds, const Callback<>& finished) {
    const Ref<Image> picture = PictureOf(mBg);
    if (!picture) return finished();
    picture->SetColor(Grey(from));
    TweenColor(picture, Grey(to), seconds).OnComplete(this, [finished] { finished(); });
}

void TalkArea::BgFadeColorSkip(float level) {
    if (const Ref<Image> picture = PictureOf(mBg)) picture->SetColor(Grey(level));
}
