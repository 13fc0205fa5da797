/*
 * Connects the notice's members with the keys of the server's data and localizes its four texts.
 */
#include "design/events/NoticeManifest.h"

#include "design/ServerText.h"

// The quoted names are the keys in the data; PriorityOffset, for example, stands under page.
// ValidAt, InvalidAt and BufferedAt aren't described, so reading a manifest doesn't set them.
DESCRIBE(NoticeManifest, FIELD_AS(PriorityOffset, "page"), FIELD_AS(Banner, "image"), FIELD_AS(Title, "title"),
         FIELD_AS(Body, "body"), FIELD_AS(Color, "color"), FIELD_AS(URL, "url"), FIELD_AS(External, "external"),
         FIELD_AS(Term, "term"), FIELD_AS(ForceTime, "force"), FIELD_AS(BannerPosY, "image_y"),
         FIELD_AS(TitleBannerPriority, "banner"), FIELD_AS(EmergencyForceShow, "emergencyforceshow"));

Text NoticeManifest::GetBanner(LANGUAGE language) const { return ServerText::LocalizeNotice(Banner, language); }
Text NoticeManifest::GetTitle(LANGUAGE language) const { return ServerText::LocalizeNotice(Title, language); }
Text NoticeManifest::GetBody(LANGUAGE language) const { return ServerText::LocalizeNotice(Body, language); }
Text NoticeManifest::GetURL(LANGUAGE language) const { return ServerText::LocalizeNotice(URL, language); }
