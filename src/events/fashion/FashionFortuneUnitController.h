#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"
#include "events/fashion/FashionFortuneVerticalViewData.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
class RewardUnit;

// Shows a box according to its record. Triggers in the record start an animation once.
class FashionFortuneUnitController : public Component {
public:
    void Setup(const Shared<FashionFortuneVerticalViewData>& chest);
    void OnClick();

    void OnUpdate() override;

private:
    struct Design {
        Shared<Sprite> Closed, Opened;
        DESCRIBED(Design);
    };
    const Design& Look() const;
    void ShowState();
    engine::Color Tint() const;
    Task<> Open(Shared<FashionFortuneVerticalViewData> chest);
    Task<> Unlock();
    Task<> Reveal();

    List<Design> Designs; // for normal shelves in each colour, and for those with clothes
    Ref<Image> Box, Tag;
    Ref<SceneObject> Glow, Check, Secret;
    Ref<Label> CostText;
    Ref<RewardUnit> ItemIcon, SecretIcon; // the content, and the known content of a closed box
    Shared<Sprite> UsualTag, SelectedTag;
    float Delay = 0; // delays the animation, so that a key opens the boxes of a shelf one after another

    Shared<FashionFortuneVerticalViewData> m_Chest;
    bool m_IsSelected = false;
    int32_t m_Selectable = 0, m_ItemId = 0;
    Task<> m_Show;
    DESCRIBED(FashionFortuneUnitController);
};
