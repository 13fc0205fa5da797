#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Leads from a dialog to the page about the running vote. Without such a page its button is not there.
class VoteNotice : public Component {
public:
    void OnClick_Notice();
    void OnEnable() override;

private:
    Ref<SceneObject> Notice;
    DESCRIBED(VoteNotice);
};
