/*
 * Draws one button from its table row and the look computed for this moment. The last design and
 * remaining time are kept, so icon and caption are redone only when they differ, while the marks
 * are set on each call. Icons arrive through callbacks, and the balloon is driven separately by
 * Invite.
 */
#include "home/HomeButton.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/DateTimeUtil.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(HomeButton, FIELD(Icon), FIELD(Caption), FIELD(Notice), FIELD(Flame), FIELD(Balloon));

void HomeButton::Show(const HomeButtonRows::Row& row, const HomeButtonRows::Look& look) {
    GetSceneObject()->SetActive(true);
    // The design starts at -2 and a look without one carries -1, so even such a row loads its icon
    // on the first call.
    if (std::exchange(m_Design, look.Design) != look.Design && row.Icon) LoadIcon(row, look.Design);
    // The new value must be stored before Write, which reads m_Left. An empty time differs from
    // the initial -1, so the first call writes a caption too.
    if (!(std::exchange(m_Left, look.Left) == look.Left)) Write(row);
    Notice->SetActive(look.HasNotice);
    if (Flame) Flame->SetActive(look.Burns);
}

void HomeButton::Invite(int32_t item, FullSpeachBubbleEffect::Type how) {
    constexpr float Delay = 1;
    const bool isShown = how != FullSpeachBubbleEffect::Type::Normal;
    if (!Balloon) return;
    Balloon->GetSceneObject()->SetActive(isShown);
    const auto show = [=, this](const Shared<Sprite>& icon) {
        Balloon->Show(how, Delay, icon);
        FullSpeachBubbleEffect::ShowAnimationWaitFlg = false; // the home is ready, so the balloon need not wait
    };
    if (isShown) ItemHelper::GetIconSprite(item, {this, show});
}

// Loads the icon in the background, while the button is already visible. If another event has replaced this one
// meanwhile, the old icon is ignored.
void HomeButton::LoadIcon(const HomeButtonRows::Row& row, int32_t design) {
    if (!*row.Icon) {
        const auto show = [this](const Shared<Sprite>& icon) { Icon->SetSprite(icon); };
        return ItemHelper::GetIconSprite(design, {this, show});
    }
    const auto take = [this, name = Format(row.Icon, design), design](const Shared<SpriteAtlas>& atlas) {
        if (atlas && design == m_Design) Icon->SetSprite(atlas->GetSprite(name));
    };
    // Sprite name and address take the same number: design 12 turns "Bingo_{0:D5}Atlas" into
    // "Bingo_00012Atlas".
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(Format(row.Atlas ? row.Atlas : "HudAtlas", design),
                                                              {this, take}, ResManager::CachePriority::Scene);
}

void HomeButton::Write(const HomeButtonRows::Row& row) {
    // No time, zero and negative values all lead to the row's name, so an event that has run out
    // shows its result wording.
    const int64_t left = m_Left.ValueOr(0);
    Text text = left > 0 ? DateTimeUtil::RemainTimeMsg(left).Message : Text("");
    if (text.IsEmpty() && row.Name) text = LocalizeManager::GetWording(row.Name);
    Caption->SetText(text);
}
