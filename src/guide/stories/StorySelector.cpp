/*
 * Lets the player pick a picture: InitSelector loads and shows the pictures, FocusSelected plays
 * the choice, and ClearSelector returns everything to the hidden state. Frames, Images and
 * AuthorImages are parallel lists, and the position of a picture in them is also the value of its
 * SELECT_KIND. FocusSelected leaves the frames inactive and transparent, and it is ClearSelector,
 * run at the start of each InitSelector, that makes them usable again.
 */
#include "guide/stories/StorySelector.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"

COMPONENT(StorySelector, FIELD(ImageParent), FIELD(Caption), FIELD(Frames), FIELD(Images), FIELD(AuthorImages),
          FIELD(SelectedImage));

namespace {

constexpr float Fade = 0.3f, Grow = 0.5f;

// Hides the image if there is no sprite.
void Fill(const Ref<Image>& image, const Shared<Sprite>& sprite) {
    image->SetSprite(sprite);
    image->GetSceneObject()->SetActive(static_cast<bool>(sprite));
}

// The image and the address are taken by value, since the coroutine still needs them after it has
// been suspended. A failed load answers with no sprite, which hides the image.
Task<> LoadPicture(Ref<Image> image, Text address) {
    const Reply<Shared<Sprite>> loaded;
    ResManager::Instance()->AddressableLoadAsset<Sprite>(address, loaded, ResManager::CachePriority::Manual,
                                                         loaded.Tells<Types::WebRequestException>({}),
                                                         loaded.Tells<>({}));
    Fill(image, co_await loaded.Get());
}

Task<> LoadIcon(Ref<Image> image, int32_t item) {
    // A line without a third parameter reads as item 0 and so gets no icon.
    if (item < 1) co_return Fill(image, nullptr);
    const Reply<Shared<Sprite>> loaded;
    ItemHelper::GetIconSprite(item, loaded);
    Fill(image, co_await loaded.Get());
}

} // namespace

Task<> StorySelector::InitSelector(List<Nullable<StoryLine>> pictures) {
    ClearSelector();
    GetSceneObject()->SetActive(true);
    List<Task<>> loads = List<Task<>>::Empty();
    for (int i = 0; i < Frames.Count() && i < pictures.Count(); ++i) {
        Frames[i]->SetActive(true);
        // A missing line keeps its frame active, but its images stay hidden as ClearSelector left
        // them. The others keep their positions: of {A, none, C}, C still belongs to frame 2.
        if (!pictures[i].HasValue()) continue;
        loads.Add(LoadPicture(Images[i], pictures[i].Value().At(1)));
        loads.Add(LoadIcon(AuthorImages[i], pictures[i].Value().Int(2)));
    }
    // ImageParent is still inactive here, so the pictures appear together, once the slowest has
    // arrived.
    co_await All(this, loads);
    ImageParent->GetSceneObject()->SetActive(true);
    // Starting from size 0, the pictures grow to full size within 0.5 s; the caption follows only
    // then.
    ImageParent->SetLocalScale({0, 0, 0});
    co_await TweenScale(ImageParent, 1, Grow).CompleteOnDisable(ImageParent->GetSceneObject());
    Caption->SetActive(true);
}

// The choice takes 0.3 s for the fade and 0.5 s for the growth, 0.8 s in all. A value outside the
// frames is ignored.
Routine StorySelector::FocusSelected(SELECT_KIND chosen) {
    const int32_t index = static_cast<int32_t>(chosen);
    if (index < 0 || index >= Frames.Count()) co_return;
    const Ref<Transform> copy = SelectedImage->GetTransform(), place = Frames[index]->GetTransform();
    Fill(SelectedImage, Images[index]->GetSprite());
    // The copy covers the chosen frame, so that it seems to stay while all frames, including its
    // own, fade out. Local positions match only if both have the same parent space.
    copy->SetLocalPosition(place->LocalPosition());
    copy->SetLocalScale({1, 1, 1});
    Caption->SetActive(false);
    for (const Ref<SceneObject>& frame : Frames)
        if (const Ref<CanvasGroup> group = frame->GetComponent<CanvasGroup>()) TweenAlpha(group, 0, Fade);
    co_await Seconds(Fade);
    for (const Ref<SceneObject>& frame : Frames) frame->SetActive(false);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_048, {.Volume = 80});
    // Not awaited, because the growth below runs at the same time and for just as long.
    TweenLocalPosition(copy, {0, 100, 0}, Grow).CompleteOnDisable(SelectedImage->GetSceneObject());
    co_await TweenScale(copy, 1.5f, Grow).CompleteOnDisable(SelectedImage->GetSceneObject());
}

void StorySelector::ClearSelector() {
    for (const Ref<SceneObject>& frame : Frames) {
        frame->SetActive(false);
        // Undoes the fade of FocusSelected; without it, the frames would be active but invisible
        // the next time.
        if (const Ref<CanvasGroup> group = frame->GetComponent<CanvasGroup>()) group->SetAlpha(1);
    }
    for (const List<Ref<Image>>& images : {Images, AuthorImages})
        for (const Ref<Image>& image : images) Fill(image, nullptr);
    Fill(SelectedImage, nullptr);
    Caption->SetActive(false);
    ImageParent->GetSceneObject()->SetActive(false);
}
