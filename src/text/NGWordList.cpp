#include "text/NGWordList.h"

#include "engine/files/Setting.h"
#include "engine/text/Split.h"

// The file is embedded in the program, since without it every name would be accepted.
__asm__(R"(
    .section .rodata
    NGWordFileStart: .incbin ")" NG_WORD_FILE R"("
    NGWordFileEnd:
    .previous
)");
extern "C" const char NGWordFileStart[], NGWordFileEnd[];

namespace {

// Names of the company that runs the game and of related persons. Each setting is a list, separated by commas.
const Setting s_Company("Filter.Company");
const Setting s_Officers("Filter.Officers");
const Setting s_ReligiousFigure("Filter.ReligiousFigure");

} // namespace

std::string_view NGWordFile() { return {NGWordFileStart, NGWordFileEnd}; }

List<Text> ReadNGWords(std::string_view lines) {
    List<Text> words = List<Text>::Empty();
    for (const Text& line : Split(lines, "\n")) {
        if (line.IsEmpty() || line.StartsWith("#")) continue;
        if (line.StartsWith("\"")) {
            words.Add(line.View().substr(1, line.Size() - 2));
        } else if (line.StartsWith("@")) {
            for (const Setting* names : {&s_Company, &s_Officers, &s_ReligiousFigure})
                if (line.View().substr(1) == names->Name())
                    for (const Text& name : Split(names->Get(), ","))
                        if (!IsBlank(name)) words.Add(Trim(name)); // an empty word would be found in every name
        } else {
            words.Add(line);
        }
    }
    return words;
}

const List<Text>& NGWordList() {
    static const List<Text> s_Words = ReadNGWords(NGWordFile());
    return s_Words;
}
