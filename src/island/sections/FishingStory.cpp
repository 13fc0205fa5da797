/*
 * Turns a line of a story script into a fishing routine for the character that it names. Play
 * keeps the started routine in NowRoutine, so that the next line can stop it, and the section
 * passed in is what runs it.
 */
#include "island/sections/FishingStory.h"

#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryLine.h"
#include "guide/stories/StoryStage.h"
#include "island/IslandSectionBaseController.h"
#include "island/companions/MewkinBaseController.h"

void FishingStory::Play(IslandSectionBaseController& section, const Shared<Fishing>& how, const StoryLine& line,
                        const Kinds& kinds) {
    // Comes before the checks below, so that even a line without a usable character ends the
    // previous routine.
    std::exchange(NowRoutine, {}).Stop();
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<Story3DCharacterBase> character = stage ? stage->Get3DCharacter(line, 2) : nullptr;
    const auto who = character ? character->GetSceneObject()->GetComponent<MewkinBaseController>(Search::Below)
                               : Ref<MewkinBaseController>();
    if (!how || !who) return;
    const auto step = static_cast<Step>(line.Int(1, -1));
    character->SetEnabled(step == Step::FISHING_DELETE); // a cat with a rod in its paws makes no gestures
    // A missing index is -1, which becomes 4294967295 here. One comparison thus catches negative
    // and too large values, and both give Normal.
    const auto fish = static_cast<uint32_t>(line.Int(3, -1));
    const Fishing::Catch caught = fish < kinds.size() ? kinds[fish] : Fishing::Catch::Normal;
    switch (step) {
        case Step::FISHING_START: NowRoutine = section.StartRoutine(Fishing::FishingStart(how, who)); break;
        case Step::FISHING_HIT: NowRoutine = section.StartRoutine(Fishing::FishingHit(how, who)); break;
        case Step::FISHING_END: NowRoutine = section.StartRoutine(Fishing::FishingEnd(how, who, caught, true)); break;
        case Step::FISHING_DELETE: how->FishAndRodDelete(who); break;
    }
}
