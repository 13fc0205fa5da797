#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// Extracts the text of simple web pages, for places that can't show the page itself.

// Returns the page's paragraphs, one per line.
Text TextOfPage(std::string_view html);
// Downloads a page and returns its text, in the player's language if the server has it. Returns an empty text if that
// fails.
Task<Text> FetchPageText(Text address);
// Downloads a page and returns its HTML, or an empty text if that fails. If "form" has URL-encoded fields, they are
// posted, and the result is the response.
Task<Text> FetchPage(Text address, Text form = {});

// A form on such a page, which a dialog lets the player fill in.
struct PageForm {
    struct Part {
        Text Name, Value, Label;
    };
    Text Action; // the URL to send it to; empty if the page has no form
    List<Part> Fields, Buttons, Hidden;
};
PageForm FormOfPage(std::string_view html);
// Returns the text of the element with this id, or an empty text if there is none.
Text TextOfElement(std::string_view html, std::string_view id);
