#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"

namespace engine {
class Template;
}
class MewkinBaseController;

// A hand of a companion, and the item in it. Items may load in any order; the newest request counts.
class CompanionHand {
public:
    ENUM(Side, int32_t, Right, Left);

    CompanionHand(MewkinBaseController& owner, Side side) : m_Owner(owner), m_Side(side) {}
    CompanionHand(const CompanionHand&) = delete;

    void Set(int32_t itemId);
    void Change(const Shared<Template>& item, const Text& key, int32_t templateId, int32_t itemId);
    void Empty();

    int32_t ItemId = -1, TemplateId = -1;
    Ref<SceneObject> BaseObject;

private:
    void TakeOff();

    MewkinBaseController& m_Owner;
    const Side m_Side;
    Text m_Wanted; // address of the item that is loading
};
