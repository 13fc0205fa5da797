/*
 * Shows one mark, closed or open, and keeps it over its target on the screen. InitProgressUI fills
 * in the text, price and icon once, and SetOpen then switches between the two looks. OnLateUpdate
 * places the mark anew each time, because the camera may have moved, and closes it when the view
 * gets too near. Taps aren't carried out here: they go to NextProgressMarkers, which knows the
 * other marks and makes the step.
 */
#include "island/NextProgressUI3DController.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "design/DesignTables.h"
#include "design/puzzle/RepelStageDatas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandManager.h"
#include "island/NextProgressMarkers.h"
#include "island/quests/IslandQuests.h"
#include "puzzle/stage/StageRoom.h"
#include "ui/buttons/DoubleTap.h"

#include <algorithm>
#include <climits>

COMPONENT(NextProgressUI3DController, FIELD(BlockPosition), FIELD(IconProgress), FIELD(TextProgress), FIELD(TextPrice),
          FIELD(Button), FIELD(ArrowOnClose), FIELD(ArrowOnOpen), FIELD(Acorn), FIELD(PosOffset),
          OPERATION(OnClick_Open), OPERATION(OnClick_MakeProgress));

namespace {

constexpr float OpenSeconds = 0.3f;
// By the kind of icon in the island's table.
constexpr const char* Icons[] = {"",
                                 "icon_progress_cleaning",
                                 "icon_progress_building",
                                 "icon_progress_planting",
                                 "icon_progress_recruiting",
                                 "icon_progress_complete"};

} // namespace

void NextProgressUI3DController::InitProgressUI(int32_t progressId, Ref<Transform> target) {
    ProgressID = progressId;
    Target = target;
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Shared<IslandData::ProgressData> step = table ? table->GetProgressDataFromId(progressId) : nullptr;
    if (step) {
        TextProgress->SetText(step->LocalizeText());
        // Asked before the price, so a fight shows its own invitation whatever its row says about
        // acorns.
        if (IslandQuests::IsQuest(progressId)) ShowFree("ISLAND_FIGHT");
        else if (step->price == 0) ShowFree("ISLAND_SET_OFF");
        else TextPrice->SetText(Format("{0}", step->price));
        ShowIcon(*step);
    }
    // SetOpen does nothing if the state stays the same. Pretending to be open makes ToClose really
    // run, which hides the button, the text and both arrows.
    isOpen = true;
    ToClose();
    BlockPosition->SetActive(false); // hidden until it has been placed
}

// Replaces the price by an invitation, for steps that cost no acorns.
void NextProgressUI3DController::ShowFree(const Text& invitationKey) {
    // The text gets a new place and width, but keeps its height and vertical position.
    // InitProgressUI doesn't undo this, which is no matter as each step gets a newly made mark.
    const Ref<RectTransform> text = TextPrice->GetTransform()->AsRect();
    TextPrice->SetText(LocalizeManager::GetWording(invitationKey));
    text->SetAnchoredPosition({0, text->AnchoredPosition().y});
    text->SetSizeDelta({-28, text->SizeDelta().y});
    Acorn->SetActive(false);
}

// Shows the kind of the step, or the face of the monster that is in the way.
void NextProgressUI3DController::ShowIcon(const IslandData::ProgressData& step) {
    const Shared<RepelStageDatas> fights = GetTables().RepelStageMasterData;
    const auto* quest = step.FindEvent(IslandData::eProgressType::RepelQuest);
    const auto fight = quest && fights ? fights->datas.Get(quest->param) : nullptr;
    const auto show = [this](const Shared<Sprite>& sprite) { IconProgress->SetSprite(sprite); };
    // The kind is the index, so Icons needs an entry for each kind, in the order of the enum. Kind
    // 2 gives "HudAtlas/icon_progress_building". It is used only if the step has no fight in the
    // table.
    const Text icon = Icons[static_cast<int32_t>(step.iconid)];
    ResManager::Instance()->AddressableLoadAsset<Sprite>(fight ? fight->faceImageName : "HudAtlas/" + icon,
                                                         {this, show}, ResManager::CachePriority::Scene);
}

void NextProgressUI3DController::SetOpen(bool open) {
    // OnLateUpdate calls ToClose again and again while the view is near. Without this return, the
    // tween below would start anew each time.
    if (std::exchange(isOpen, open) == open) return;
    TextProgress->GetSceneObject()->SetActive(open);
    Button->SetActive(open);
    // Hands the arrow on from the closed mark to the open one, so it must read ArrowOnClose before
    // the next line hides it. When the mark closes, both arrows go.
    ArrowOnOpen->SetActive(open && ArrowOnClose->IsActive());
    ArrowOnClose->SetActive(false);
    if (open) {
        // A second tap would spend acorns before the player has read the price.
        DoubleTap::HasNewMeaning();
        GetTransform()->SetSiblingIndex(INT_MAX); // no other mark hides its price
    }
    const Ref<Transform> block = BlockPosition->GetTransform();
    // Both opening and closing start at 0.7 of the size and spring back to full size.
    block->SetLocalScale(Vector3::One * 0.7f);
    TweenScale(block, 1, OpenSeconds).SetEase(Ease::OutBack);
}

void NextProgressUI3DController::PointOut() {
    constexpr float Hop = 26, Seconds = 0.45f;
    (isOpen ? ArrowOnOpen : ArrowOnClose)->SetActive(true);
    // The hop repeats without end and must start only once, or a second one would be added to it.
    // Both arrows hop from then on, even while hidden, so showing one is enough later.
    if (std::exchange(m_ArrowsHop, true)) return;
    for (const Ref<SceneObject>& arrow : {ArrowOnClose, ArrowOnOpen})
        TweenLocalY(arrow->GetTransform(), Hop, Seconds)
            .SetRelative()
            .SetEase(Ease::InOutSine)
            .SetLoops(-1, Loops::YoYo);
}

// Opens the mark. Once it is open, a tap anywhere on it works like its button.
void NextProgressUI3DController::OnClick_Open() {
    if (isOpen) return OnClick_MakeProgress();
    // Goes through the markers, so that the camera moves here and the other marks close.
    if (const Ref<IslandManager> island = IslandManager::Instance()) island->Markers->FocusProgressUI(Ref(this));
}

void NextProgressUI3DController::OnClick_MakeProgress() {
    if (const Ref<IslandManager> island = IslandManager::Instance()) island->Markers->Make(ProgressID);
}

void NextProgressUI3DController::OnLateUpdate() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const Ref<Camera> camera = island ? island->Camera : nullptr;
    const bool shows = Target && camera && island->Focus->AreMarksShown();
    if (BlockPosition->IsActive() != shows) BlockPosition->SetActive(shows);
    // Stands before the return below, so that marks which are hidden at the moment close as well.
    if (camera && island->CameraController->mTargetZoom >= IslandFocus::NearestZoomOfMarks) ToClose();
    if (!shows) return;
    const Ref<Transform> place = GetTransform();
    const Ref<Canvas> canvas = GetSceneObject()->GetComponent<Canvas>(Search::Above);
    // The result is relative to the parent, as SetLocalPosition and the comparison with the other
    // marks need it.
    Vector2 at = canvas->FromScreen(Vector2(camera->WorldToScreen(Target->Position() + PosOffset)), place->Parent());
    // In tall windows, the mark is scaled like the displays of a stage, but fits between the buttons on both sides.
    constexpr float Buttons = 160;
    const StageRoom room = StageRoom::Of(camera->Aspect());
    const float between = Canvas::ScreenWidth - 2 * Buttons * room.Scale;
    // How far the block can grow before it reaches the buttons. If 600 units are free and the
    // block is 500 wide, this is 1.2, and a room scale of 1.5 is cut to that. The lower bound of 1
    // avoids a division by zero for a block without width.
    const float widest = between / std::max(BlockPosition->GetRect()->Size().x, 1.0f);
    const float scale = room.IsTall ? std::min(room.Scale, widest) : 1;
    place->SetLocalScale({scale, scale, 1});
    // Moves the mark beside others at the same place, so that each can be tapped.
    const Vector2 size = Vector2(144, 120) * scale;
    // Each mark gives way only to those before it in the list, so two marks never push each other
    // back and forth. With three marks at x = 0 and a scale of 1, the first stays, the second goes
    // to 144, and the third is moved to 144 and then to 288.
    for (const auto& other : island->Markers->NextProgressUI3DList) {
        if (!other || other == this) break;
        const Vector3 there = other->GetTransform()->LocalPosition();
        if (std::abs(there.x - at.x) < size.x && std::abs(there.y - at.y) < size.y) at.x = there.x + size.x;
    }
    place->SetLocalPosition({at.x, at.y, 0});
}
