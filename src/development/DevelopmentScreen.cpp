/*
 * Runs a screen on which a cat greets the player in a chosen language, with music and flying
 * pieces to celebrate. Open loads the template and instantiates it; OnStart then adds a button per
 * language and sets up the star's picture. Greet reads the chosen language and the name field anew
 * on each call, so a change to either takes effect by calling it. OnUpdate keeps the layout fitted
 * to the current height of the screen.
 */
#include "development/DevelopmentScreen.h"

#include "assets/AddressablePseudo.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/TextField.h"
#include "engine/values/Random.h"

DESCRIBE(DevelopmentScreen::Greeting, FIELD(Language), FIELD(Hello));
COMPONENT(DevelopmentScreen, FIELD(m_Stage), FIELD(m_Island), FIELD(m_Row), FIELD(m_Name), FIELD(m_Bubble),
          FIELD(m_Cat), FIELD(m_Flying), FIELD(m_Sky), FIELD(m_LuckyStar), FIELD(m_Song), FIELD(m_Cheer), FIELD(m_Cats),
          FIELD(m_Pieces), FIELD(m_Greetings), OPERATION(OnChanged_Name), OPERATION(OnChanged_Music),
          OPERATION(OnChanged_Volume), OPERATION(OnClick_Celebrate), OPERATION(OnClick_Cat),
          OPERATION(OnClick_NextCat));

Task<> DevelopmentScreen::Open() {
    const auto layer = AddressablePseudo::Instance();
    // The layer's setup is awaited before the first asset is requested from it.
    co_await layer->Init();
    const Shared<Template> screen = co_await layer->LoadAssetAsync<Template>("DevelopmentScreen");
    Instantiate(screen->Root());
}

void DevelopmentScreen::OnStart() {
    for (int i = 0; i < m_Greetings.Count(); ++i) {
        const Ref<Button> row = Instantiate(m_Row, m_Row->GetTransform()->Parent());
        row->GetSceneObject()->SetName(m_Greetings[i].Language);
        // Switching on each copy lets the pattern m_Row itself stay hidden.
        row->GetSceneObject()->SetActive(true);
        row->GetSceneObject()->GetComponent<Label>(Search::Below)->SetText(m_Greetings[i].Language);
        // The index is captured by value, so each button keeps its own language after the loop has
        // ended.
        row->OnClick.Append(this, [this, i] {
            m_Language = i;
            Greet();
        });
    }
    Greet();
    RaiseStar();
}

// It turns in a scene of its own, whose camera draws it into this screen.
void DevelopmentScreen::RaiseStar() {
    const Ref<SceneObject> scene = Instantiate(m_LuckyStar);
    const Vector2 size = m_Sky->GetSceneObject()->GetRect()->Size();
    // The size is taken once, at the start, and cut to whole pixels.
    const auto picture = New<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
    scene->GetComponent<Camera>()->SetTarget(picture);
    m_Sky->SetTexture(picture);
    // OnClick_Celebrate plays this effect, so the scene must have been set up before the first
    // click.
    m_Burst = scene->GetTransform()->Find("Burst")->GetComponent<ParticleSystem>();
}

// All screens are 1920 units wide: wide ones are less than 1080 high, and upright ones higher than the island.
void DevelopmentScreen::OnUpdate() {
    const float height = GetSceneObject()->GetRect()->Size().y;
    // The stage shrinks to fit but never grows: a stage 1080 high on a screen 864 high gets the
    // scale 0.8.
    const float scale = std::min(1.0f, height / m_Stage->Size().y);
    m_Stage->SetLocalScale({scale, scale, 1});
    // An island that is off centre must be higher by twice its offset to reach both edges. A
    // height of 1200 and an offset of -100 need 1400, so an island 1000 high is scaled by 1.4.
    const float needed = height + 2 * std::abs(m_Island->AnchoredPosition().y);
    const float grown = std::max(1.0f, needed / m_Island->Size().y);
    m_Island->SetLocalScale({grown, grown, 1});
}

// Needs an entry in m_Greetings at the index m_Language.
void DevelopmentScreen::Greet() {
    // Tags that the player writes are no tags.
    const Text name = m_Name->GetText().Replace("<", "‹");
    m_Bubble->SetText(Format(m_Greetings[m_Language].Hello, name.IsEmpty() ? Text("Mikan") : name));
}

void DevelopmentScreen::OnClick_NextCat() {
    // The picture now shown tells the position, so no counter is needed. The remainder leads from
    // the last cat back to the first: with 4 cats, index 3 gives (3 + 1) % 4 = 0.
    m_Cat->SetSprite(m_Cats[(m_Cats.IndexOf(m_Cat->GetSprite()) + 1) % m_Cats.Count()]);
    TweenPunchScale(m_Cat->GetTransform()->Parent(), {0.01f, 0.01f, 0}, 0.3f);
}

void DevelopmentScreen::OnClick_Celebrate() {
    m_Cheer->Play();
    m_Burst->Play();
    // Each round throws every piece once, so 5 pieces make 15 flying pictures.
    for (int round = 0; round < 3; ++round)
        for (const Shared<Sprite>& piece : m_Pieces) Throw(piece);
}

// From behind the cat into the air and out of sight.
void DevelopmentScreen::Throw(const Shared<Sprite>& piece) {
    const Ref<Image> flying = Instantiate(m_Flying, m_Flying->GetTransform()->Parent());
    flying->SetSprite(piece);
    flying->GetSceneObject()->SetActive(true);
    const Ref<RectTransform> place = flying->GetSceneObject()->GetRect();
    // The end lies 700 below the start, and between 700 to its left and 500 to its right.
    const Vector3 end = place->LocalPosition() + Vector3(Random::Range(-700.0f, 500.0f), -700, 0);
    // The jump, the turn and the delay before removal share this time, so a picture disappears
    // just as its flight ends.
    const float seconds = Random::Range(1.2f, 2.2f);
    TweenLocalJump(place, end, Random::Range(500.0f, 1100.0f), 1, seconds).SetEase(Ease::Linear);
    TweenLocalRotation(place, {0, 0, Random::Range(-500.0f, 500.0f)}, seconds, Turn::Full);
    Destroy(flying->GetSceneObject(), seconds);
}

void DevelopmentScreen::OnChanged_Music(bool on) {
    if (on) m_Song->Play();
    else m_Song->Stop();
}

void DevelopmentScreen::OnChanged_Volume(float volume) { m_Song->SetVolume(volume); }
