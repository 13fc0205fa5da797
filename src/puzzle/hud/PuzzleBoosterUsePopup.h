#pragma once

#include "core/define/Item.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class BoosterIcon;

// Explains how to use the selected booster, and lets the player put it back.
class PuzzleBoosterUsePopup : public Component {
public:
    using BoosterId = Define::Item::BoosterId;

    void Init(BoosterId booster, const Callback<>& used, const Callback<>& cancelled);
    void OnClick_Use() { Close(mUseCallBack); }
    void OnClick_Close();
    void Hold(bool isHeld); // in a lesson, keeps the dialog open until the booster is used

    void OnUpdate() override;

private:
    void Close(const Callback<>& told);

    Ref<Label> m_Title, m_Desc;
    Ref<BoosterIcon> m_BoosterIcon;
    Ref<SceneObject> m_Close;
    Callback<> mUseCallBack, mCloseCallBack;
    bool mTutorial = false;
    DESCRIBED(PuzzleBoosterUsePopup);
};
