#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class RawImage;
class VideoPlayer;
} // namespace engine

// Shows a movie with its subtitles. The screen that has it calls the operations, and goes on when the movie has ended:
//     m_Movie->SetMovieData();
//     co_await Until([this] { return m_Movie->IsReady(); });
//     m_Movie->Play();
class MovieController : public Component {
public:
    // A subtitle from one second to another.
    struct Superimpose {
        float StartTime = 0, EndTime = 0;
        Text KeyName;            // of its wording
        int32_t LanguageFlg = 0; // a bit for each LANGUAGE in which it shows
        DESCRIBED(Superimpose);
    };

    void SetMovieData();
    bool IsReady() const; // never, when the movie can't be loaded
    void Play();
    void Skip();

    bool IsEnd = false, IsMovieSkip = false;

    void OnUpdate() override;

private:
    void OnClick_Skip() { Skip(); }

    Ref<VideoPlayer> Player;
    Ref<RawImage> OutputImage;
    Text address;
    List<Superimpose> SuperimposeList = List<Superimpose>::Empty(); // the first one that is due shows
    Ref<Label> SuperimposeText;
    Ref<SceneObject> BtnSkip;
    DESCRIBED(MovieController);
};
