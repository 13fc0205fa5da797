/*
 * Both components hand their two lists to Show, which activates one and deactivates the other by
 * the current language. This happens in OnStart, not when the language changes later.
 */
#include "assets/ActiveObjectSetting.h"

#include "assets/LocalizeManager.h"

COMPONENT(ActiveObjectSetting, FIELD(mActiveJp), FIELD(mActiveEn));
COMPONENT(WordingSwitchGO, FIELD(mSceneObjects_JP), FIELD(mSceneObjects_EN));

namespace {

void Show(const List<Ref<SceneObject>>& japanese, const List<Ref<SceneObject>>& others) {
    const bool isJapanese = LocalizeManager::Language() == LANGUAGE::JAPANESE;
    for (const Ref<SceneObject>& object : japanese)
        if (object) object->SetActive(isJapanese);
    // Empty references are skipped. An object in both lists gets its state from this second loop,
    // so it is hidden in Japanese.
    for (const Ref<SceneObject>& object : others)
        if (object) object->SetActive(!isJapanese);
}

} // namespace

void ActiveObjectSetting::OnStart() { Show(mActiveJp, mActiveEn); }
void WordingSwitchGO::OnStart() { Show(mSceneObjects_JP, mSceneObjects_EN); }
