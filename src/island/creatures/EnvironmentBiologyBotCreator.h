#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "island/sections/TemplatePlacer.h"

class EnvironmentBiologyBaseController;

// A place of the island where one of its small animals lives as soon as the player owns it. Until then a sign tells
// that somebody hides there, and a tap on it gives a hint.
class EnvironmentBiologyBotCreator : public Component {
public:
    ENUM(EnumState, int32_t, None, HintIcon, FlavorText, EnvironmentBiology);

    int32_t CreateId = 0; // of the animal
    EnumState State = EnumState::None;
    Ref<EnvironmentBiologyBaseController> Bot; // none while it is not there

    void Setup(); // as the save has it, or that of a friend
    void OnClickHint();
    void SetHidden(bool isHidden); // also one that comes meanwhile

    void OnUpdate() override;

private:
    bool IsOwned() const;
    void ShowHint();
    void Remove();
    Task<> Create(Text owner);

    Text FlavorTextWordingKey;
    Text HintDispProgressKey, HintObjectDispProgressKey; // the steps from which on there are hints
    Ref<Transform> PosObject;                            // where it lives; this may move
    Ref<SceneObject> HintIcon;
    Ref<SceneObject> HintObject, HintHideObject; // signs of it, of which the second go when it comes

    TemplatePlacer m_Placer;
    Text m_Owner = ""; // whose animal it is; the player's own is that of nobody else
    bool m_IsHidden = false;
    float m_HintSeconds = 0; // that the hint still shows
    DESCRIBED(EnvironmentBiologyBotCreator);
};
