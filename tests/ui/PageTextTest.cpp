/*
 * Turns small HTML pages into plain text and compares the results. Tags, titles, styles and
 * scripts vanish, spaces collapse, entities are decoded, and a tag or script that never ends
 * swallows the rest.
 */
#include "ui/dialogs/PageText.h"

#include <gtest/gtest.h>

TEST(PageText, TellsWhatAPageShows) {
    constexpr const char* cases[][2] = {
        {"", ""},
        {"<h1>Terms</h1>\n <p>Be  kind,\nplay <b>fair</b>.</p>", "Terms\nBe kind, play fair."},
        {"<title>Help</title><STYLE>p { x: y }</STYLE>a<br/>b<script>if (1 < 2) c();</script>", "a\nb"},
        {"Cats &amp; dogs&nbsp;&quot;here&quot;", "Cats & dogs \"here\""},
        {"5 &lt;b&gt; 6", "5 ‹b› 6"}, // must not become a tag of the game's labels
        {"cut <a href='x", "cut"},
        {"<script>never ends", ""},
    };
    for (const auto& [page, text] : cases) EXPECT_EQ(TextOfPage(page), text) << page;
}
