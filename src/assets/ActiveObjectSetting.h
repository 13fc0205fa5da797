#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Shows some objects in Japanese alone, and others in all other languages.
class ActiveObjectSetting : public Component {
public:
    void OnStart() override;

private:
    List<Ref<SceneObject>> mActiveJp, mActiveEn;
    DESCRIBED(ActiveObjectSetting);
};

// The same for older templates.
class WordingSwitchGO : public Component {
public:
    void OnStart() override;

private:
    List<Ref<SceneObject>> mSceneObjects_JP, mSceneObjects_EN;
    DESCRIBED(WordingSwitchGO);
};
