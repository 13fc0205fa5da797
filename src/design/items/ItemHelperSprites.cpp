/*
 * Finds the icon sprites of items and keeps them in one dictionary, s_Sprites, which the lookups
 * here share. A request tries the dictionary first; on a miss it gets the atlas, or a sprite asset
 * of its own, from ResManager and stores the result for the next request. Functions that return a
 * sprite use just what is cached already, while those with a callback go through LoadIcon and may
 * answer later. A separate part, built on AssetCheck, loads the assets of partners and player
 * icons merely to report whether all of them arrived.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"

namespace ItemHelper {

namespace {

using Priority = ResManager::CachePriority;

// Sprites by atlas and name. Null means that the atlas has no such sprite.
Static<Dict<Text, Shared<Sprite>>> s_Sprites = Dict<Text, Shared<Sprite>>::Empty();

// A pointer in the dictionary can outlast its sprite, so a null check alone isn't enough.
bool IsLive(const Shared<Sprite>& sprite) { return sprite && !sprite->IsDestroyed(); }

// The atlas must not be null. An entry that is null or destroyed is looked up again, so a name
// that the atlas lacks is searched for on each call.
Shared<Sprite> Take(const Text& key, const Shared<SpriteAtlas>& atlas, const Text& name) {
    Shared<Sprite>& sprite = s_Sprites.GetOrAdd(key);
    if (!IsLive(sprite)) sprite = atlas->GetSprite(name);
    return sprite;
}

// Loads an icon. The callback gets null if the load failed or the atlas has no such sprite.
void LoadIcon(const IconKey& icon, const std::function<void(bool isLoaded, const Shared<Sprite>& sprite)>& answer) {
    const Text key = icon.Atlas + icon.Sprite;
    if (const Shared<Sprite> known = s_Sprites.Get(key); IsLive(known)) return answer(true, known);

    const auto fail = [=] { answer(false, nullptr); };
    if (icon.Atlas.IsEmpty()) {
        // Without an atlas, the sprite's name is itself the address to load. Another request for
        // the same icon may have finished first, hence the second check of the entry.
        const auto arrived = [=](const Shared<Sprite>& loaded) {
            Shared<Sprite>& sprite = s_Sprites.GetOrAdd(key);
            // Makes a copy, which remains valid when the asset is unloaded.
            if (!IsLive(sprite)) (sprite = New<Sprite>())->TakeOver(*loaded);
            // Passes a copy of the pointer, because the callback could clear or extend the
            // dictionary and leave the reference dangling.
            answer(true, Shared<Sprite>(sprite));
        };
        ResManager::Instance()->AddressableLoadAsset<Sprite>(icon.Sprite, {Process, arrived}, Priority::Scene,
                                                             {Process, fail}, {Process, fail});
    } else {
        const auto arrived = [=, name = icon.Sprite](const Shared<SpriteAtlas>& atlas) {
            answer(true, Take(key, atlas, name));
        };
        ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(icon.Atlas, {Process, arrived}, Priority::Scene,
                                                                  {Process, fail}, {Process, fail});
    }
}

// Waits for several loads, and reports a failure if one of them fails.
struct AssetCheck {
    int32_t Pending = 1; // starts at 1, so that it can't reach 0 before all loads have started
    bool HasFailed = false;
    Callback<bool> Finished;

    // Needs exactly one call per load plus one for the initial 1. A failure is remembered, but
    // reported only after the last answer.
    void Answer(bool isLoaded) {
        HasFailed |= !isLoaded;
        if (--Pending == 0) Finished(!HasFailed);
    }
};

template <class T>
void Check(const std::shared_ptr<AssetCheck>& check, const Text& address) {
    // Counts the load before it starts; otherwise an answer given at once could bring the count to
    // 0 too early.
    ++check->Pending;
    const auto fail = [=] { check->Answer(false); };
    ResManager::Instance()->AddressableLoadAsset<T>(address, {Process, [=] { check->Answer(true); }}, Priority::Check,
                                                    {Process, fail}, {Process, fail});
}

} // namespace

// The unknown icon replaces a missing atlas only. If the atlas is there but lacks the sprite, the
// result is null.
Shared<Sprite> GetIconSprite(int32_t _itemid, bool _forlistdisplay) {
    const IconKey icon = GetIconSpriteKeyAndName(_itemid, _forlistdisplay);
    const Text key = icon.Atlas + icon.Sprite;
    if (const Shared<Sprite> known = s_Sprites.Get(key); IsLive(known)) return known;
    const auto atlas = ResManager::Instance()->GetAddressableCacheAsset<SpriteAtlas>(icon.Atlas);
    return atlas ? Take(key, atlas, icon.Sprite) : GetUnknownIconSprite();
}

void GetIconSprite(int32_t _itemid, Callback<Shared<Sprite>> _finishcb, bool _forlistdisplay, ItemType aItemType) {
    GetIconSprite(GetIconSpriteKeyAndName(_itemid, _forlistdisplay, aItemType), std::move(_finishcb));
}

// Here the unknown icon replaces both a failed load and a missing sprite.
void GetIconSprite(const IconKey& icon, Callback<Shared<Sprite>> _finishcb) {
    LoadIcon(icon, [finish = std::move(_finishcb)](bool, const Shared<Sprite>& sprite) {
        finish(sprite ? sprite : GetUnknownIconSprite());
    });
}

void TryGetIconSprite(int32_t _itemid, Callback<bool, Shared<Sprite>> _finishcb, bool _forlistdisplay) {
    const auto answer = [finish = std::move(_finishcb)](bool isLoaded, const Shared<Sprite>& sprite) {
        finish(isLoaded, isLoaded ? sprite : GetUnknownIconSprite());
    };
    LoadIcon(GetIconSpriteKeyAndName(_itemid, _forlistdisplay), answer);
}

// Has its own key in the shared dictionary. Returns null while the HUD atlas isn't cached, so
// callers can still get null from the functions that fall back on it.
Shared<Sprite> GetUnknownIconSprite() {
    constexpr const char* Key = "____IconUnknownKey___";
    if (const Shared<Sprite> known = s_Sprites.Get(Key); IsLive(known)) return known;
    const auto atlas = ResManager::Instance()->GetAddressableCacheAsset<SpriteAtlas>(AddressableKeyEnum::HudAtlas);
    return atlas ? Take(Key, atlas, "IconUnknown") : nullptr;
}

void ClearSpriteCache() { s_Sprites.Clear(); }

void CheckRemoteABLoaded(int32_t _itemid, Callback<bool> _finishcb) {
    CheckRemoteABLoaded(List<int32_t>{_itemid}, std::move(_finishcb));
}

// Ids that are neither partners nor player icons are skipped and count as loaded. A single partner
// starts three loads, so Pending goes from 1 to 4 and needs four answers.
void CheckRemoteABLoaded(const List<int32_t>& _itemids, Callback<bool> _finishcb) {
    const auto check = std::make_shared<AssetCheck>();
    check->Finished = std::move(_finishcb);
    for (const int32_t id : _itemids) {
        if (!IsPartner(id) && !IsPlayerIcon(id)) continue;
        Check<SpriteAtlas>(check, GetIconSpriteKeyAndName(id).Atlas);
        if (!IsPartner(id)) continue;
        Check<SpriteAtlas>(check, Format("PartnerImage{0}Atlas", id));
        Check<Template>(check, Format("Cha_{0}", id));
    }
    // Gives up the initial 1. With no loads at all, this reports success immediately.
    check->Answer(true);
}

} // namespace ItemHelper
