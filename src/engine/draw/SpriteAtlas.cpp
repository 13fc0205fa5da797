/*
 * Cuts sprites out of an atlas and serves those that were read before their atlas. Fill queues a
 * request, AskForMissing asks for each needed atlas once a frame step comes, and Take copies the
 * sprites when the answer arrives. The queue holds requests weakly: the sprite owns its request,
 * and dropping it cancels the wait.
 */
#include "engine/draw/SpriteAtlas.h"

#include "engine/assets/DataAsset.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Log.h"
#include "engine/frame/FrameLoop.h"

namespace engine {

DESCRIBE(SpriteAtlas::Entry, FIELD(Name), FIELD(Area), FIELD(Pivot), FIELD(Border), FIELD(PixelsPerUnit));
DESCRIBE(SpriteAtlas, FIELD_AS(m_Texture, "Texture"), FIELD_AS(m_Sprites, "Sprites"));
static const AssetFormat<DataReader<SpriteAtlas>> s_Atlases("SpriteAtlas", ".atlas");

namespace {

// A sprite that waits for its atlas.
struct Request {
    Text Atlas, Name;
    // Valid as long as the request, which the sprite keeps.
    Sprite* For;
};

struct Missing {
    Callback<Text, SpriteAtlas::Answer> OnMissing;
    std::vector<std::weak_ptr<Request>> Requests;
    // Atlases that were asked for and not yet provided. An answer of null leaves the name here, so
    // it isn't asked for again.
    Set<Text> Asked;
};
Static<Missing> s_Missing;

void Take(const Text& name, const Shared<SpriteAtlas>& atlas) {
    if (!atlas) return;
    s_Missing.Asked.Remove(name);
    // The queue is emptied first, so that requests for other atlases can be put back during the
    // loop.
    for (const std::weak_ptr<Request>& waiting : std::exchange(s_Missing.Requests, {})) {
        const std::shared_ptr<Request> request = waiting.lock();
        if (!request) continue;
        if (request->Atlas != name) s_Missing.Requests.push_back(waiting);
        else if (const Shared<Sprite> found = atlas->GetSprite(request->Name)) request->For->TakeOver(*found);
        else Log::Warning((name + " has no sprite " + request->Name).View());
    }
}

void AskForMissing() {
    if (s_Missing.Requests.empty() || !s_Missing.OnMissing) return;
    // This also makes sure that each lock below yields a request.
    std::erase_if(s_Missing.Requests, [](const std::weak_ptr<Request>& request) { return request.expired(); });
    List<Text> names;
    for (const std::weak_ptr<Request>& waiting : s_Missing.Requests)
        if (const std::shared_ptr<Request> request = waiting.lock(); s_Missing.Asked.Add(request->Atlas))
            names.Add(request->Atlas);
    // The names are collected beforehand because a handler may answer at once, and Take replaces
    // the queue.
    for (const Text& name : names)
        s_Missing.OnMissing(name, [name](const Shared<SpriteAtlas>& atlas) { Take(name, atlas); });
}
const FrameHook s_Ask(FrameStep::BeforeUpdates, &AskForMissing, 10);

} // namespace

Callback<Text, SpriteAtlas::Answer>& SpriteAtlas::OnMissing() { return s_Missing.OnMissing; }

std::shared_ptr<void> SpriteAtlas::Fill(Sprite& sprite, Text atlas, Text name) {
    const auto request = std::make_shared<Request>(std::move(atlas), std::move(name), &sprite);
    s_Missing.Requests.push_back(request);
    return request;
}

Shared<Sprite> SpriteAtlas::GetSprite(const Text& name) const {
    if (!m_Texture && m_Sprites.IsEmpty()) return New<Sprite>(Texture2D::White());
    const int* place = m_Places.Find(name);
    if (!place) return nullptr;
    const Entry& entry = m_Sprites[*place];
    const Shared<Sprite> sprite = New<Sprite>(m_Texture, entry.Area, entry.Pivot, entry.PixelsPerUnit);
    sprite->SetBorder(entry.Border);
    sprite->SetName(name);
    return sprite;
}

void SpriteAtlas::AfterRead() {
    m_Places.Clear();
    for (int i = 0; i < m_Sprites.Count(); ++i) m_Places.Put(m_Sprites[i].Name, i);
}

} // namespace engine
