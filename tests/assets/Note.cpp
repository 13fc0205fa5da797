/*
 * Turns the bytes of a .note file into a Note in two steps: Decode keeps the text and the
 * addresses, and Finish swaps the addresses for notes.
 */
#include "assets/Note.h"

#include "engine/assets/AssetReader.h"
#include "engine/text/Split.h"

namespace {

struct NoteReader : AssetReader {
    static List<Text> References(ByteView content) {
        List<Text> lines = Split(content.View(), "\n");
        lines.RemoveAt(0);
        return lines;
    }
    void Decode(Bytes content) override {
        m_Note->Content = Split(ByteView(content).View(), "\n")[0];
        m_Links = References(content);
    }
    Shared<Asset> Finish(const AssetLinks& links) override {
        // The links keep the order of the addresses.
        for (const Text& address : m_Links) m_Note->Links.Add(links.Get<Note>(address));
        return m_Note;
    }

private:
    Shared<Note> m_Note = New<Note>();
    List<Text> m_Links;
};
const AssetFormat<NoteReader> s_Notes("Note", ".note");

} // namespace
