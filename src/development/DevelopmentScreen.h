#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class ParticleSystem;
class RawImage;
class RectTransform;
class SoundSource;
class Sprite;
class TextField;
} // namespace engine

// What the game shows until it has a title: widgets of all kinds, and cats that answer.
class DevelopmentScreen : public Component {
public:
    // Fetches it from its bundle and shows it.
    static Task<> Open();

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Greeting {
        Text Language, Hello;
        DESCRIBED(Greeting);
    };

    void OnChanged_Name() { Greet(); }
    void OnChanged_Music(bool on);
    void OnChanged_Volume(float volume);
    void OnClick_Celebrate();
    void OnClick_Cat() { OnClick_Celebrate(); }
    void OnClick_NextCat();
    void Greet();
    void RaiseStar();
    void Throw(const Shared<Sprite>& piece);

    Ref<RectTransform> m_Stage, m_Island;
    Ref<Button> m_Row; // of the list of languages
    Ref<TextField> m_Name;
    Ref<Label> m_Bubble;
    Ref<Image> m_Cat, m_Flying;
    Ref<RawImage> m_Sky;
    Ref<SceneObject> m_LuckyStar;
    Ref<ParticleSystem> m_Burst;
    Ref<SoundSource> m_Song, m_Cheer;
    List<Shared<Sprite>> m_Cats, m_Pieces;
    List<Greeting> m_Greetings;
    int m_Language = 0;

    DESCRIBED(DevelopmentScreen);
};
