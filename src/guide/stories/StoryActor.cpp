#include "guide/stories/StoryActor.h"

#include "core/define/Mewkin.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/RawImage.h"
#include "guide/stories/TalkArea.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "ui/effects/TypeText.h"

#include <algorithm>

COMPONENT(StoryActor, BASE(Story3DCharacterBase), FIELD_AS(m_Picture, "Picture"), FIELD_AS(m_Mud, "Mud"));

void StoryActor::OnStart() {
    m_Area = GetSceneObject()->GetComponent<TalkArea>(Search::Above);
    if (m_Mud) m_Mud->SetActive(IsInTrouble());
}

// Asks the save instead of the island, which doesn't exist while a story plays before a stage.
bool StoryActor::IsInTrouble() const {
    const Shared<MewkinData> cats = GetTables().MewkinMasterData;
    const auto cat = cats ? cats->GetMewkinInfoFromDictWithNameKey(
                                NameKey(), static_cast<int32_t>(Define::Mewkin::EnumMewkinCategory::TROUBLE))
                          : nullptr;
    const auto island = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected();
    return cat && island && !island->ClearedSectionList.Contains(cat->pictreleasesectionid);
}

void StoryActor::OnUpdate() {
    StayInWindow();
    const bool speaks = Speaks(), listens = m_Area && m_Area->Speaker().HasValue() && !speaks;
    constexpr float Aside = 0.82f, Change = 1.2f; // Change is per second
    const float light = listens ? Aside : 1, step = Change * Time::Delta();
    m_Light = std::clamp(light, m_Light - step, m_Light + step);
    if (speaks) m_Area->PointAt(GetTransform());
    if (m_Picture) m_Picture->SetColor({m_Light, m_Light, m_Light, 1});
    // The textures show bodies that look to the right, for the left side. On the right side they are mirrored.
    if (m_Picture) m_Picture->SetArea(GetTransform()->LocalPosition().x > 0 ? Rect(1, 0, -1, 1) : Rect(0, 0, 1, 1));

    Act(speaks && m_Area->typeText->IsPlaying());
}

bool StoryActor::Speaks() const {
    using enum Define::Story::POSKIND;
    if (!m_Area || !m_Area->Speaker().HasValue()) return false;
    const auto place = m_Area->Speaker().Value();
    const float x = GetTransform()->LocalPosition().x;
    return place <= L3 ? x < 0 : place <= R3 ? x > 0 : x == 0;
}

// Keeps the body inside of a narrow window, since scripts place it for a wide one. It stands behind the balloon.
void StoryActor::StayInWindow() {
    const Ref<Transform> place = GetTransform();
    if (IsTweening(place)) return m_Place.Reset();
    if (!m_Place.HasValue()) m_Place = place->LocalPosition();
    const Vector3 at = m_Place.Value();
    const RectTransform* around = place->Parent() ? place->Parent()->AsRect() : nullptr;
    if (!around || !m_Area) return;
    constexpr float Body = 0.26f; // the body's half width, as a share of the texture
    constexpr float WideHeight = 1080, WideBalloon = 300;
    const float most = std::max(0.0f, around->Size().x / 2 - place->AsRect()->Size().x * Body);
    place->SetLocalPosition({std::clamp(at.x, -most, most),
                             at.y + m_Area->BalloonTop() - WideBalloon + (WideHeight - around->Size().y) / 2, 0});
}
