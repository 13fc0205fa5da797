/*
 * Describes the fields that the events' manifests share, and picks the banner and single arguments
 * out of them.
 */
#include "design/events/EventManifest.h"

#include "design/ServerText.h"

DESCRIBE(EventManifest, FIELD(release_version), FIELD(banner), FIELD(info_title), FIELD(info_title_color),
         FIELD(banner_y), FIELD(args), FIELD(release_condition), FIELD(release_condition_param), FIELD(schedule_days),
         FIELD(schedule_title1), FIELD(schedule_title2));

Text EventManifest::LocalizeBanner() const { return ServerText::Localize(banner); }

// Only the upper end is checked, so index must not be negative.
Text EventManifest::Argument(int32_t index) const { return index < args.Count() ? args[index] : ""; }
