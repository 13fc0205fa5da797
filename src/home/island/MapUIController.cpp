/*
 * Puts a tappable icon on the map for each released section's cat, for available monsters and for
 * the monsters of repel quests. Show builds the icons and Hide destroys them; in between,
 * OnLateUpdate projects their targets to the screen each frame and Spread pushes overlapping icons
 * apart. A tap or the back key only sends the camera down. Hide is left to the owner, who must
 * call it after each Show, because it also restores the shadows and the rendering of the field.
 */
#include "home/island/MapUIController.h"

#include "analytics/IslandLogs.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/ResManager.h"
#include "core/define/Island.h"
#include "design/DesignTables.h"
#include "design/island/IslandTapEventData.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "island/IslandFocus.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandAreaManager.h"
#include "island/field/IslandDynamicLoader.h"
#include "island/quests/IslandSectionQuestController.h"
#include "island/signs/MonsterUI3DController.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "session/GameInput.h"
#include "ui/buttons/TavroButton.h"

#include <cmath>

COMPONENT(MapUIController, FIELD(IconParent), FIELD(UnitMapIcon), FIELD(ToggleIcon), FIELD(VillageName));

bool MapUIController::IsIconDisp() const { return ToggleIcon->IsChecked(); }

void MapUIController::Show() {
    GetSceneObject()->SetActive(true);
    // The choice isn't kept from the last visit: the icons are visible whenever the map opens.
    ToggleIcon->SetChecked(true);
    // The number is padded to three digits, so island 7 looks up the prefix followed by 007.
    VillageName->SetText(LocalizeManager::GetWording(Format("{0}{1:D3}", Define::Island::ISLAND_NAME_WORDING_KEY_PREFIX,
                                                            Data::UserData::Instance()->mIsland->SelectId)));
    ODRManager::Instance()->SwitchShadowForMapUI(false);
    if (const auto loader = IslandDynamicLoader::Of(*IslandManager::Instance())) loader->RenderOffMapExclusion();
    const Ref<IslandAreaManager> areas = IslandManager::Instance()->IslandAreaManager;
    for (const IslandSectionManager::Section& section : IslandManager::Instance()->Sections->SectionDataList) {
        if (areas && !areas->IsReleasedArea(section->AreaId)) continue;
        if (const auto* cat = GetSectionMewkinData(*section, true)) InitMewkin(*section, *cat);
    }
    InitTapEvent();
    InitRepelQuest();
    // Draws the icons back to front.
    m_Icons.Sort([](const Icon& a, const Icon& b) {
        // Larger z comes first. This order is set once and not renewed while the map is open.
        return a.Target3DTransform->Position().z > b.Target3DTransform->Position().z;
    });
    // Each button in turn moves behind its siblings in the list of children, so the last one
    // sorted ends up on top.
    for (const Icon& icon : m_Icons) icon.Button->GetTransform()->SetSiblingIndex(IconParent->ChildCount());
}

void MapUIController::Hide() {
    for (const Icon& icon : m_Icons) Destroy(icon.Button->GetSceneObject());
    // Must follow the destruction at once, since OnLateUpdate reaches through every entry to its
    // button.
    m_Icons.Clear();
    ODRManager::Instance()->SwitchShadowForMapUI(true);
    // The map may be closed while the island is being unloaded, so unlike Show this doesn't rely
    // on the island.
    const Ref<IslandManager> island = IslandManager::IsExist() ? IslandManager::Instance() : nullptr;
    if (const auto loader = island ? IslandDynamicLoader::Of(*island) : nullptr) loader->RenderOnMapExclusion();
    GetSceneObject()->SetActive(false);
}

// Adds the icon of a section's cat. Its name and face are hidden until the player has started the section.
void MapUIController::InitMewkin(const IslandSectionBaseController& section, const Cat& cat) {
    // A cat without a place on the island gives the icon nothing to follow.
    if (!cat.MewkinTransform) return;
    const bool isKnown = Data::UserData::Instance()->mIsland->IsPassedProgressId(section.StartProgressNo);
    const Text name = isKnown ? "ISLAND_EPISODE_" + section.MissionKeyword : Text("ISLAND_SECTION_NAME_UNKNOWN");
    const Ref<Image> image =
        AddIcon(cat.MewkinTransform, LocalizeManager::GetWording(name), cat.MewkinId, eMapIconType::ResidentMewkin);
    // The picture may arrive later, so the callback keeps its own reference to the image. A
    // missing picture leaves the one that the icon already has.
    const auto take = [image](const Shared<Sprite>& picture) {
        if (picture) image->SetSprite(picture);
    };
    if (isKnown) ItemHelper::GetIconSprite(cat.MewkinId, {image, take}, false, ItemHelper::ItemType::Mewkin);
    else ItemHelper::GetIconSprite({"HudAtlas", "IconUnknown"}, {image, take});
}

// Adds icons for tap events, but only for monsters.
void MapUIController::InitTapEvent() {
    const Shared<IslandTapEventData> table = GetTables().IslandTapEventMasterData;
    if (!table || !IslandTapEventManager::HasInstance()) return;
    const Ref<IslandTapEventManager> events = IslandTapEventManager::Instance();
    const Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    for (const auto& event : table->tapiventinfolist) {
        using Kind = IslandTapEventData::eIconType;
        // Other kinds of icons yield 0, which the test below skips.
        const int32_t monster = event->icontype == Kind::Monster_0056   ? 56
                                : event->icontype == Kind::Monster_0002 ? 2
                                : event->icontype == Kind::Monster_0060 ? 60
                                                                        : 0;
        // The object is tested before its transform is used. An event needs an object on the
        // island, an entry in the save and something to collect now.
        if (monster > 0 && events->GetTapEventObject(event->id) && save.IsTapEvent(event->id) &&
            IslandTapEventManager::IsAvailable(event->id))
            AddMonster(events->GetTapEventObject(event->id)->GetTransform(), monster, event->id,
                       eMapIconType::TapEvent);
    }
}

void MapUIController::InitRepelQuest() {
    // One section can have several signs. Each gets its own icon, but all of them carry the
    // section's RepelMasterID in the analytics.
    for (const auto& section :
         IslandManager::Instance()->IslandRoot->GetComponents<IslandSectionRepelQuestController>(Search::Below))
        for (const Ref<MonsterUI3DController>& sign : section->Signs())
            AddMonster(sign->GetTransform(), sign->MonsterId(), section->RepelMasterID, eMapIconType::StoryRepelQuest);
}

// Monsters have no name under their icon, which also makes their Room smaller. The number is
// padded to four digits: 56 loads monster_0056.
void MapUIController::AddMonster(const Ref<Transform>& target, int32_t monster, int32_t id, eMapIconType type) {
    const Ref<Image> image = AddIcon(target, "", id, type);
    const auto take = [image](const Shared<Sprite>& face) { image->SetSprite(face); };
    ResManager::Instance()->AddressableLoadAsset<Sprite>(Format("IconTargetAtlas/monster_{0:D4}", monster),
                                                         {image, take}, ResManager::CachePriority::Scene);
}

// Creates the button, measures the room it needs and adds it to m_Icons. Returns the image still
// without its picture, which the caller must supply.
Ref<Image> MapUIController::AddIcon(const Ref<Transform>& target, const Text& name, int32_t id, eMapIconType type) {
    const Ref<TavroButton> button = Instantiate(UnitMapIcon, IconParent);
    const Ref<Label> label = button->GetTransform()->Find("Name")->GetComponent<Label>();
    label->SetText(name);
    button->OnClick.Append(this, [this, target, id, type] {
        ActionLog::Send_panorama_touch({.icon_id = id, .icon_type = static_cast<int32_t>(type)});
        // The target may have vanished since the icon was made. The map closes even then, just
        // without turning the camera to it.
        if (target) IslandManager::Instance()->Focus->LookAt(target->Position());
        Leave();
    });
    button->GetSceneObject()->SetActive(true);
    const Vector2 half = button->GetTransform()->AsRect()->Size() / 2;
    const Ref<RectTransform> area = label->GetTransform()->AsRect();
    // Half the width of the icon or of its name, whichever is wider. The name counts for no more
    // than its label's area, so a long text can't claim endless room.
    const float wide = std::max(half.x, std::min(label->PreferredWidth(), area->Size().x) / 2);
    // The lower edge of the text, measured down from the top of its area. With an area 40 high at
    // y = -70 and a text 30 high, this is -70 + 20 - 30 = -80.
    const float below = area->LocalPosition().y + area->Size().y / 2 - label->PreferredHeight();
    const float low = name.IsEmpty() ? -half.y : below;
    // Room is relative to the button and spans from its top edge to low. With half.y = 50 and low
    // = -80 the center is at -15 and the extent is 65, which covers 50 down to -80.
    m_Icons.Add({button, target, {{0, (half.y + low) / 2, 0}, {wide, (half.y - low) / 2, 0}}});
    return button->GetTransform()->Find("Icon")->GetComponent<Image>();
}

void MapUIController::Leave() {
    const Ref<IslandCameraController> camera = IslandManager::Instance()->CameraController;
    // A second tap or key press during the flight down must not start it again. Once the camera
    // has left the bird's-eye states, HomeBirdview ends its loop and hides the map.
    if (!camera->CheckCameraState(IslandCameraController::CameraState::FROM_BIRDVIEW)) camera->SwitchFromBirdView();
}

void MapUIController::OnUpdate() {
    if (GetGameInput().BackKeyTrg()) Leave();
    // The toggle is polled here, and the parent is switched only when the two differ. Hidden icons
    // stay in m_Icons and keep being placed.
    if (IconParent->GetSceneObject()->IsActive() != IsIconDisp()) IconParent->GetSceneObject()->SetActive(IsIconDisp());
}

// Moves overlapping icons apart in place. The entries of places must match m_Icons by index.
void MapUIController::Spread(std::vector<Vector2>& places) const {
    constexpr int Rounds = 30;
    constexpr float Between = 6;
    // A push can drive an icon into a third one, so all pairs are checked again. The limit bounds
    // the work per frame; in a dense crowd some overlap may remain.
    for (int round = 0; round < Rounds; ++round) {
        bool isCrowded = false;
        for (int i = 0; i < m_Icons.Count(); ++i)
            for (int j = 0; j < i; ++j) {
                const Bounds &a = m_Icons[i].Room, &b = m_Icons[j].Room;
                // Points from the center of b's room to that of a. The centers are added because a
                // name shifts the room below its button.
                const Vector2 way = places[i] + Vector2(a.center) - places[j] - Vector2(b.center);
                // The overlap along x, including the gap. With extents of 50 each and centers 90
                // apart, it is 50 + 50 + 6 - 90 = 16.
                const float x = a.extents.x + b.extents.x + Between - std::abs(way.x);
                const float y = a.extents.y + b.extents.y + Between - std::abs(way.y);
                // Rooms that are clear of each other along one axis don't overlap, whatever the
                // other axis says.
                if (x <= 0 || y <= 0) continue;
                isCrowded = true;
                // Takes the axis with the smaller overlap, so the icons stay near their targets.
                // An overlap of 16 moves each icon by 8, and the centers end up 106 apart. Even if
                // both centers coincide, copysign returns a full step, so the pair still
                // separates.
                const Vector2 push =
                    x < y ? Vector2(std::copysign(x / 2, way.x), 0) : Vector2(0, std::copysign(y / 2, way.y));
                places[i] = places[i] + push;
                places[j] = places[j] - push;
            }
        // A whole round without overlap means that later rounds would change nothing.
        if (!isCrowded) return;
    }
}

// Starts from the targets again each frame, so the pushes of Spread don't add up over time and the
// icons follow the moving camera.
void MapUIController::OnLateUpdate() {
    const Ref<Camera> camera = IslandManager::Instance()->Camera;
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    std::vector<Vector2> places;
    for (const Icon& icon : m_Icons) {
        // If the target has vanished, the icon falls back to the world's origin. It keeps its
        // entry, so the indices still match.
        const Vector3 target = icon.Target3DTransform ? icon.Target3DTransform->Position() : Vector3();
        // The icon floats 70 units above its target, measured in the space of IconParent.
        places.push_back(canvas->FromScreen(Vector2(camera->WorldToScreen(target)), IconParent) + Vector2(0, 70));
    }
    // Needs all places at once, so the buttons are moved only in a second pass.
    Spread(places);
    for (int i = 0; i < m_Icons.Count(); ++i)
        m_Icons[i].Button->GetTransform()->SetLocalPosition({places[i].x, places[i].y, 0});
}
