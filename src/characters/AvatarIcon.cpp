/*
 * Paints a portrait in steps: SetData switches the studio on and lets Picture dress the cat, whose
 * arrival starts a countdown, and OnUpdate ends it by switching the studio off and showing the
 * image. m_FramesToPaint is 0 while no countdown runs.
 */
#include "characters/AvatarIcon.h"

#include "characters/AvatarPicture.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/RawImage.h"
#include "save/UserData.h"

COMPONENT(AvatarIcon, FIELD(Picture), FIELD(Studio), FIELD(mIconLoading), FIELD(MastersRanks), FIELD(IsOwn));

void AvatarIcon::SetData(const Data::User::DressUpItems& outfit, int32_t ribbonId, bool isForceUpdate) {
    if (m_HasCat && outfit == m_Outfit && ribbonId == m_Ribbon && !isForceUpdate) return;
    m_HasCat = true;
    m_Outfit = outfit;
    m_Ribbon = ribbonId;
    ShowRibbon(MastersRanks, ribbonId);
    constexpr int32_t FramesUntilItStands = 10;
    Studio->SetActive(true);
    // Stops the countdown of an earlier outfit, which could switch the studio off before the new
    // clothes have arrived.
    m_FramesToPaint = 0;
    // The clothes may arrive after ShowLoading, and then the loading sign has to stay.
    const auto paint = [this] {
        if (m_HasCat) m_FramesToPaint = FramesUntilItStands;
    };
    Picture->Show(outfit, {this, paint});
}

void AvatarIcon::ShowLoading() {
    m_HasCat = false;
    m_FramesToPaint = 0;
    ShowRibbon(MastersRanks, 0);
    Studio->SetActive(false);
    SetPainted(false);
}

void AvatarIcon::SetPainted(bool isPainted) const {
    if (const Ref<RawImage> image = Picture->GetComponent<RawImage>()) image->SetEnabled(isPainted);
    if (mIconLoading) mIconLoading->SetActive(!isPainted);
}

int32_t AvatarIcon::OwnRibbon() {
    const ItemHelper::Ribbon ribbon = ItemHelper::GetEnableRibbonData();
    // The ribbon still counts in the very second of its deadline.
    return ribbon.Deadline < DateTimeUtil::NowSeconds() ? 0 : ribbon.Id;
}

void AvatarIcon::ShowRibbon(const List<Ref<SceneObject>>& marks, int32_t ribbonId) {
    // The marks follow the ids without gaps: 60003 shows marks[2], and 0 hides them all.
    constexpr int32_t First = 60001;
    for (int i = 0; i < marks.Count(); ++i) marks[i]->SetActive(ribbonId == First + i);
}

void AvatarIcon::OnUpdate() {
    // SetData returns early while nothing has changed, so this can run in each frame. It also
    // removes a ribbon once its deadline has passed.
    if (IsOwn) SetData(*Data::UserData::Instance()->mDressUp, OwnRibbon());
    // Set to 10, the count reaches 0 in the tenth update, and only that one gets past this line.
    if (m_FramesToPaint < 1 || --m_FramesToPaint > 0) return;
    Studio->SetActive(false); // the picture keeps what was painted last
    SetPainted(true);
}
