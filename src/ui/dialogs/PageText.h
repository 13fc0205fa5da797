#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

// What a simple web page says, for places that can't show the page itself.

// Its paragraphs, each in a line of its own.
Text TextOfPage(std::string_view html);
// In the player's language, if the server has it; empty when the page can't be read.
Task<Text> FetchPageText(Text address);
// The same as it was sent. With the fields of a form, which are encoded already, it is the page that answers that.
Task<Text> FetchPage(Text address, Text form = {});

// A form on such a page, to be filled in by a dialog.
struct PageForm {
    struct Part {
        Text Name, Value, Label;
    };
    Text Action; // to which address it goes; empty when there is no form
    List<Part> Fields, Buttons, Hidden;
};
PageForm FormOfPage(std::string_view html);
// What the element with this id says; empty without one.
Text TextOfElement(std::string_view html, std::string_view id);
