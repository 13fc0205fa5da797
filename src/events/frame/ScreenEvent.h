/*
 * Implements the common part of GameEvent for events whose design and save are members of the
 * ScheduleManager. The two template arguments select those members, and the types Plan and Reach
 * are derived from them. Running turns the current design into an About, choosing at compile time
 * among the field names that a design has. Settle works on an older save instead: it loads the
 * matching design and returns a function that grants the rest.
 */
#pragma once

#include "assets/LocalizeManager.h"
#include "core/define/Schedule.h"
#include "design/DesignTable.h"
#include "events/EventDesigns.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventScreen.h"
#include "events/frame/EventStartPopup.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/IEventSave.h"

// The base of event classes, given the ScheduleManager's members for the design and the save. The source of the event
// contains the only instance:
//     // events/logtrial/LogTrial.cpp
//     struct LogTrial : ScreenEvent<&ScheduleManager::mCurrentSchedule_LogTrialData,
//                                   &ScheduleManager::mCurrentSave_LogTrial> {
//         LogTrial() : ScreenEvent(Type::LOGTRIAL, "LogTrial") {}
//         void Begin() const override { ... }
//     };
//     const LogTrial s_Event;
template <auto DesignField, auto SaveField>
class ScreenEvent : public GameEvent {
public:
    using Reach = typename decltype((std::declval<const ScheduleManager&>().*SaveField)())::Element;

    static auto Design() {
        using T = std::remove_cvref_t<decltype((*ScheduleManager::Instance()).*DesignField)>;
        // Without a ScheduleManager the result is a null pointer, so callers must test it. Both
        // branches need the same type, hence the T without const and reference.
        return ScheduleManager::IsExist() ? (*ScheduleManager::Instance()).*DesignField : T();
    }
    static auto Reached() {
        using T = decltype(((*ScheduleManager::Instance()).*SaveField)());
        // Unlike the design, the save is reached through a member function, which is called here.
        return ScheduleManager::IsExist() ? ((*ScheduleManager::Instance()).*SaveField)() : T();
    }

    Nullable<About> Running() const override {
        const auto design = Design();
        Nullable<About> about = design ? Tell(*design) : Nullable<About>();
        // Saves without this field leave IsOver at its default, and so does a missing save.
        if constexpr (requires(const Reach& reached) { reached.IsEventEnd; })
            if (const auto reached = Reached(); reached && about.HasValue()) about.Value().IsOver = reached->IsEventEnd;
        return about;
    }
    Shared<Data::User::IEventSave> Save() const override { return Reached(); }

    Task<bool> Invite() const override { return EventStartPopup::Show(*this); }
    Task<Left> Show() const override { return EventScreen::Show(*this); }
    bool MayEnd(const Data::User::IEventSave& reached) const final {
        // The cast isn't checked, so the caller must pass a save of this very event.
        return IsDone(static_cast<const Reach&>(reached));
    }
    Task<Settlement> Settle(Shared<Data::User::IEventSave> save) const final {
        // The design is loaded anew by the save's event id, because the current schedule may
        // already hold a different one. The reading function shares ownership, so the table lives
        // as long as it is needed.
        const auto design = New<Plan>();
        const auto read = [design](ByteView bytes) { return ReadDesignTable(TypeOf<Plan>, design.Get(), bytes); };
        if (!co_await LoadEventDesign(Kind, save->EventId, read))
            ThrowError(ErrorKind::Format, "its design is invalid");
        // Nothing is granted until the caller runs the returned function. It captures this, which
        // works because the event is a static object.
        co_return [this, design, reached = save.As<Reach>()] { return GiveRest(design, reached); };
    }

protected:
    using Plan = typename std::remove_cvref_t<decltype((*ScheduleManager::Instance()).*DesignField)>::Element;

    ScreenEvent(Type type, const char* name, Define::Stage::EventType stages = {}) : GameEvent(type, name, stages) {}
    virtual bool IsDone(const Reach&) const { return true; } // if false, the player returns for the rest
    // Grants and saves what a player who has paid would have got at the event's end, and returns it.
    virtual List<WinEntry> GiveRest(const Shared<Plan>&, const Shared<Reach>&) const { return {}; }

private:
    // Designs store the same data under different names, or lack them.
    static Nullable<About> Tell(const auto& design) {
        // Designs with a titleKey hold their texts directly. Others keep them in a base record.
        if constexpr (requires { design.titleKey; })
            return About{.DataId = design.dataid,
                         .Title = LocalizeManager::GetWording(design.titleKey),
                         .Detail = LocalizeManager::GetWording(design.descriptionKey)};
        else return TellBase(design);
    }
    static Nullable<About> TellBase(const auto& design) {
        // The lambda returns a reference to the design's own pointer, whichever of the two names
        // it has.
        const auto& base = [&]() -> const auto& {
            if constexpr (requires { design.SeasonPassBaseData; }) return design.SeasonPassBaseData;
            else return design.BaseData;
        }
        ();
        // A design without its base record is reported like a missing design: the event isn't
        // running.
        if (!base) return {};
        About about{.DataId = base->DataId,
                    .Title = LocalizeManager::GetWording(base->TitleWordingKey),
                    .Detail = LocalizeManager::GetWording(base->DetailWordingKey)};
        // A detail message computed by the design replaces the fixed wording.
        if constexpr (requires { design.GetDetailMessage(); }) about.Detail = design.GetDetailMessage();
        // Only the first name is tested, so a base record with StartStoryId must have EndStoryId
        // too, or this won't compile.
        if constexpr (requires { base->StartStoryId; }) {
            about.StartStory = base->StartStoryId;
            about.EndStory = base->EndStoryId;
        }
        if constexpr (requires { base->SecondStartStoryId; }) {
            about.SecondStartStory = base->SecondStartStoryId;
            about.SecondEndStory = base->SecondEndStoryId;
        }
        // The names are tried in turn, and a later match overwrites an earlier one. A record with
        // both SearchBGM and BGM would use BGM.
        if constexpr (requires { base->SeasonPassBGM; }) about.Music = base->SeasonPassBGM;
        if constexpr (requires { base->BingoBGM; }) about.Music = base->BingoBGM;
        if constexpr (requires { base->RaidBGM; }) {
            about.Music = base->RaidBGM;
            about.MusicVolume = base->RaidBGMVolume;
            about.MusicPitch = base->RaidBGMPitch;
        }
        if constexpr (requires { base->SearchBGM; }) about.Music = base->SearchBGM;
        if constexpr (requires { base->BGM; }) about.Music = base->BGM;
        return about;
    }
};
