#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class RawImage;
class VideoPlayer;
} // namespace engine

// Shows a movie with subtitles. The screen that contains it calls these functions, and continues when IsEnd is true:
//     m_Movie->SetMovieData();
//     co_await Until([this] { return m_Movie->IsReady(); });
//     m_Movie->Play();
class MovieController : public Component {
public:
    // A subtitle. The times are in seconds.
    struct Superimpose {
        float StartTime = 0, EndTime = 0;
        Text KeyName;            // key of its text
        int32_t LanguageFlg = 0; // one bit for each LANGUAGE in which it is shown
        DESCRIBED(Superimpose);
    };

    void SetMovieData();
    bool IsReady() const; // stays false if the movie can't be loaded
    void Play();
    void Skip();

    bool IsEnd = false, IsMovieSkip = false;

    void OnUpdate() override;

private:
    void OnClick_Skip() { Skip(); }

    Ref<VideoPlayer> Player;
    Ref<RawImage> OutputImage;
    Text address;
    // If several subtitles are due, the first one is shown.
    List<Superimpose> SuperimposeList = List<Superimpose>::Empty();
    Ref<Label> SuperimposeText;
    Ref<SceneObject> BtnSkip;
    DESCRIBED(MovieController);
};
