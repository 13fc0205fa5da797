/*
 * Keeps a queue of orders and a cache of finished portraits. Show() answers from the cache or adds
 * an order, OnUpdate() starts one painting at a time, and Finish() stores the result and serves
 * the places that wait for it.
 */
#include "characters/PortraitStudio.h"

#include "characters/IconRenderController.h"
#include "engine/draw/DrawPicture.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/RawImage.h"

COMPONENT(PortraitStudio);

static constexpr int32_t Side = 160, Most = 60;

const PortraitStudio::Portrait* PortraitStudio::Find(const Data::User::DressUpItems& outfit) const {
    return m_Portraits.Find([&](const Portrait& portrait) { return portrait.Outfit == outfit; });
}

void PortraitStudio::Show(const Data::User::DressUpItems& outfit, const Ref<engine::RawImage>& place) {
    // A list row may be reused for another outfit, and its old order would then bring the wrong
    // face.
    m_Orders.RemoveIf([&](const Order& order) { return order.Place == place; });
    const Portrait* portrait = Find(outfit);
    place->SetTexture(portrait ? portrait->Picture : nullptr);
    place->SetEnabled(portrait != nullptr);
    if (portrait) return;
    m_Orders.Add({outfit, place});
    m_QuietFrames = 0;
}

void PortraitStudio::OnUpdate() {
    m_Orders.RemoveIf([](const Order& order) { return !order.Place; });
    // Waits until the list rests, since painting would make fast scrolling stutter.
    constexpr int32_t FramesUntilListRests = 6;
    // The count rises only while orders wait and nobody is painted. It starts on the sixth quiet
    // frame, and later orders follow without a new wait, since only a new order sets it to 0.
    if (m_IsPainting || m_Orders.IsEmpty() || ++m_QuietFrames < FramesUntilListRests) return;
    m_IsPainting = true;
    // A copy, because the order may be gone before the painting ends.
    m_Sitter = m_Orders[0].Outfit;
    GetComponent<IconRenderController>()->Setup(m_Sitter, "pose_icon", {this, &PortraitStudio::Finish});
}

void PortraitStudio::Finish() {
    m_IsPainting = false;
    const auto picture = New<engine::RenderTexture>(Side, Side, engine::RenderFormat::RGBA8, false);
    // Copies the picture, since the same image is painted again for the next outfit.
    if (const Shared<engine::Texture>& painted = GetComponent<engine::RawImage>()->GetTexture())
        DrawPicture(*painted, picture.Get());
    if (m_Portraits.Count() == Most) m_Portraits.RemoveAt(0);
    m_Portraits.Add({m_Sitter, picture});
    // Goes through a copy of the list, because Show() removes orders from the original.
    for (const Order& order : List(m_Orders))
        if (order.Place && order.Outfit == m_Sitter) Show(order.Outfit, order.Place);
}
