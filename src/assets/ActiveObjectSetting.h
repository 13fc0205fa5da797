#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Shows some objects only in Japanese, and others only in all other languages.
class ActiveObjectSetting : public Component {
public:
    void OnStart() override;

private:
    List<Ref<SceneObject>> mActiveJp, mActiveEn;
    DESCRIBED(ActiveObjectSetting);
};

// Has the same purpose in older templates.
class WordingSwitchGO : public Component {
public:
    void OnStart() override;

private:
    List<Ref<SceneObject>> mSceneObjects_JP, mSceneObjects_EN;
    DESCRIBED(WordingSwitchGO);
};
