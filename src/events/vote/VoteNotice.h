#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// A button that opens the page about the running vote. It is hidden if there is no such page.
class VoteNotice : public Component {
public:
    void OnClick_Notice();
    void OnEnable() override;

private:
    Ref<SceneObject> Notice;
    DESCRIBED(VoteNotice);
};
