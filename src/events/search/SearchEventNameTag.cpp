/*
 * Keeps a player's label above a cat that another camera sees, by turning the point over its head
 * into canvas coordinates after each update.
 */
#include "events/search/SearchEventNameTag.h"

#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

COMPONENT(SearchEventNameTag, FIELD(TextName), FIELD(RirePowerText), FIELD(Height));

void SearchEventNameTag::Init(const Ref<Camera>& view, const Ref<Transform>& cat, const Text& name, int32_t power) {
    m_View = view;
    m_Cat = cat;
    TextName->SetText(name);
    RirePowerText->SetText(ToText(power));
    // Places the tag at once, so that it isn't seen elsewhere before the first late update.
    OnLateUpdate();
}

void SearchEventNameTag::OnLateUpdate() {
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    // Without a canvas, camera or cat, the tag stays where it is.
    if (!canvas || !m_View || !m_Cat) return;
    const Vector3 head = m_Cat->Position() + Vector3(0, Height, 0);
    const Vector2 at = canvas->FromScreen(Vector2(m_View->WorldToScreen(head)), GetTransform()->Parent());
    GetTransform()->SetLocalPosition({at.x, at.y, 0});
}
