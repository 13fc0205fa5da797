/*
 * Keeps the registered decorations by kind, with a switch for each kind that also applies to those
 * registered later, and passes shadow settings on to the renderer.
 */
#include "assets/GraphicManager.h"

#include "engine/draw/RenderSettings.h"

COMPONENT(GraphicManager);

void GraphicManager::SetGraphicOption(eType type, const Ref<Component>& option) {
    if (!GraphicOptionDic.Contains(type)) GraphicOptionDic.Put(type, {GetDefaultActivation(type), {}});
    OptionSetting& setting = *GraphicOptionDic.Find(type);
    // A decoration that registers again keeps its current activity.
    if (setting.OptionList.Contains(option)) return;
    // Removes the objects of earlier islands.
    setting.OptionList.RemoveIf([](const Ref<Component>& each) { return !each; });
    setting.OptionList.Add(option);
    option->GetSceneObject()->SetActive(setting.IsActive);
}

void GraphicManager::SetActivePerOption(eType type, bool isActive) {
    OptionSetting* setting = GraphicOptionDic.Find(type);
    // Without an entry the wish isn't kept: the first decoration of the kind later starts with the
    // default.
    if (!setting) return;
    setting->IsActive = isActive;
    // A snapshot, because activating a decoration may make it call SetGraphicOption, which changes
    // the list.
    for (const Ref<Component>& option : setting->OptionList.Snapshot())
        if (option) option->GetSceneObject()->SetActive(isActive);
}

bool GraphicManager::IsActive(eType type) const {
    const OptionSetting* setting = GraphicOptionDic.Find(type);
    return setting && setting->IsActive;
}

void GraphicManager::SetEnableShadow(bool isEnable) const {
    RenderSettings::SetShadows(isEnable ? ShadowQuality::HardOnly : ShadowQuality::Disabled);
}

void GraphicManager::SetShadowDistance(float distance) const { RenderSettings::SetShadowDistance(distance); }
