/*
 * Fills a list with rows and shows the details of the selected one. Show passes the rows to Items
 * and picks the first selection, and later taps on rows arrive at Select through
 * OnClickIconAction. Select marks the row as seen and selected, then Tell writes the texts, the
 * gauge and the picture. m_Shown is the row on display; pictures that finish loading late are
 * checked against it.
 */
#include "popups/island/IslandMenuBook.h"

#include "assets/ResManager.h"
#include "characters/CompanionPicture.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/island/IslandMenuList.h"

COMPONENT(IslandMenuBook, FIELD(Items), FIELD(TitleText), FIELD(NameText), FIELD(DetailText), FIELD(GaugeText),
          FIELD(Picture), FIELD(GaugeImage), FIELD(Gauge), FIELD(Companion), FIELD(Scenery), FIELD(Portrait));

void IslandMenuBook::Show(const IslandMenuPages::Rows& rows, int32_t selected) {
    Items->ClearData();
    Items->ResetScrollPosition(1);
    for (const Shared<IslandMenuRow>& row : rows) {
        // Rows that cannot be selected get no action here, so a tap on them does not reach Select.
        if (row->CanSelect) row->OnClickIconAction = {this, &IslandMenuBook::Select};
        Items->AddData(row);
    }
    Items->UpdateView();
    const auto* wanted = rows.Find([=](const auto& row) { return row->Id == selected && row->CanSelect; });
    const auto* first = wanted ? wanted : rows.Find([](const auto& row) { return row->CanSelect; });
    // Select ignores the row that is already shown, so this is cleared to make it fill the page
    // afresh.
    m_Shown = nullptr;
    if (first) Select((*first)->Id);
    else Tell(rows.IsEmpty() ? New<IslandMenuRow>() : rows.First());
    Items->ChangeIndex();
}

void IslandMenuBook::Select(int32_t id) {
    const auto* found = Items->GetItemListData().Find([=](const auto& row) { return row->Id == id; });
    if (!found || *found == m_Shown) return;
    const Shared<IslandMenuRow> row = *found;
    // The exchange clears the mark as it reads it, so OnSeen runs just once for a new row, however
    // often it is selected.
    if (std::exchange(row->IsNew, false)) row->OnSeen(id);
    Items->SetSelect([=](const IslandMenuRow& each) { return each.Id == id; });
    Tell(row);
}

void IslandMenuBook::Tell(const Shared<IslandMenuRow>& row) {
    m_Shown = row;
    TitleText->SetText(row->Title);
    NameText->SetText(row->Name);
    DetailText->SetText(row->Detail);
    Gauge->SetActive(row->Need > 0);
    // Also guards the division: 3 of 12 fills a quarter of the gauge, while a need of 0 hides it.
    if (row->Need > 0) {
        GaugeImage->SetFillAmount(static_cast<float>(row->Have) / static_cast<float>(row->Need));
        GaugeText->SetText(Format("{0}/{1}", row->Have, row->Need));
    }
    ShowPicture(row);
    Arrange((row->Mewkin > 0 || row->EnvironmentBiology > 0) && row->Detail.IsEmpty() && row->Need == 0);
}

// Sets the size and both positions in either case, since the same objects serve all rows and would
// otherwise keep the previous row's layout.
void IslandMenuBook::Arrange(bool isAlone) const {
    constexpr float Larger = 1.35f;
    constexpr Vector2 High = {0, 130}, Middle = {0, 50}, Below = {0, -50}, AtTheEnd = {0, -216};
    Portrait->SetLocalScale(isAlone ? Vector3::One * Larger : Vector3::One);
    Portrait->AsRect()->SetAnchoredPosition(isAlone ? Middle : High);
    TitleText->GetTransform()->AsRect()->SetAnchoredPosition(isAlone ? AtTheEnd : Below);
}

// Shows cats and creatures as live models. Until these are loaded, and for everything else, it shows a picture.
void IslandMenuBook::ShowPicture(const Shared<IslandMenuRow>& row) {
    const bool isAlive = row->Mewkin > 0 || row->EnvironmentBiology > 0;
    Companion->SetActive(isAlive);
    Picture->GetSceneObject()->SetActive(!isAlive && !row->Icon.Sprite.IsEmpty());
    // A cat or creature uses the image on the Companion object, other rows the separate Picture.
    // The image is emptied first so that the previous row's sprite isn't seen during loading.
    const Ref<Image> picture = isAlive ? Companion->GetComponent<Image>() : Picture;
    picture->SetSprite(nullptr);
    picture->SetColor(Color::Clear);
    const auto show = [=, this](const Shared<Sprite>& sprite) {
        if (row != m_Shown) return; // the player has selected another row meanwhile
        picture->SetSprite(sprite);
        picture->SetColor(row->IsOpen ? Color(1, 1, 1) : IslandMenuCell::Shadow);
    };
    const auto showIcon = [=, this] { ItemHelper::GetIconSprite(row->Icon, {this, show}); };
    const auto cat = row->Mewkin > 0 ? MewkinData::Find(row->Mewkin) : nullptr;
    const auto creature = row->EnvironmentBiology > 0 ? EnvironmentBiologyData::Find(row->EnvironmentBiology) : nullptr;
    ShowScenery(cat ? cat->pictbg : creature ? creature->pictbg : -1);
    if (row->Icon.Sprite.IsEmpty()) return;
    // A row without a picture of its own shows its icon. Otherwise the icon is the fallback passed
    // to the loader.
    if (row->Picture.IsEmpty()) showIcon();
    else
        ResManager::Instance()->AddressableLoadAsset<Sprite>(
            row->Picture, {this, show}, ResManager::CachePriority::Scene, {this, showIcon}, {this, showIcon});
    if (cat) CompanionPicture::ShowMewkin(Companion, cat->mewkinid, cat->pictwaitanimation);
    if (creature) CompanionPicture::ShowEnvironmentBiology(Companion, creature->id, creature->pictwaitanimation);
}

void IslandMenuBook::ShowScenery(int32_t index) {
    // The index is a child's position under Scenery, so the order of the children there matters.
    // With -1, no child matches and the parent is hidden too.
    Scenery->SetActive(index >= 0);
    for (const Ref<Transform>& each : Scenery->GetTransform()->Children())
        each->GetSceneObject()->SetActive(each->SiblingIndex() == index);
}

void IslandMenuBook::OnDrag(PointerEvent& event) {
    // There may be no live model to turn, as for materials or before one has been created.
    if (const Ref<CompanionPicture> picture = Companion->GetComponent<CompanionPicture>(Search::Below))
        picture->Turn(event.Movement.x);
}
