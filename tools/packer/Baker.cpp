/*
 * Converts a tree of source files into the files of the game, choosing the conversion by the
 * ending of each name. Each folder is painted first by several threads, which only fill the cache;
 * the files are then converted one after the other and find their pictures there. Cached files are
 * named after a hash of everything that influences them, so a changed source simply leads to
 * another name. A folder that ends in .atlas becomes one texture with a description for each
 * sprite. Results go through Output, which sweeps the target at the very end.
 */
#include "Baker.h"

#include "AtlasPicture.h"
#include "BoardFile.h"
#include "GltfFile.h"
#include "Output.h"
#include "StagesFile.h"
#include "StoryFile.h"
#include "TableFile.h"
#include "WordingFile.h"
#include "engine/anim/BodyMotionFile.h"
#include "engine/assets/AssetReader.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/describe/Json.h"
#include "engine/draw/BodyFile.h"
#include "engine/draw/PictureFile.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"

#include <spawn.h>
#include <sys/wait.h>
#include <algorithm>
#include <chrono>
#include <filesystem>
#include <future>
#include <thread>

using namespace engine;
namespace fs = std::filesystem;

// The painting program is started with the environment of this process. POSIX leaves it to the
// program to declare this variable.
extern char** environ;

namespace {

// A hash of the code that makes atlases and sounds. It is part of the cache keys, so that a change of the code
// invalidates the cached files.
const std::string BakingCode =
#include "BakingCode.inc"
    ;

// Cuts off only the last ending: "a.b.svg" gives "a.b", and the folder "ui.atlas" gives "ui". A
// name without a dot stays whole, since substr accepts npos as a length.
Text Stem(const Text& path) {
    const Text name = Files::NameOf(path);
    return name.View().substr(0, name.View().rfind('.'));
}

JsonValue Numbers(std::initializer_list<int> numbers) {
    List<JsonValue> items;
    for (const int number : numbers) items.Add(number);
    return items;
}

bool IsPicture(const Text& drawing) { return drawing.EndsWith(".png"); }

// Returns the text of a drawing, or the hash of a finished picture.
Text ReadDrawing(const Text& file) {
    return IsPicture(file) ? HexOf(Digest::Md5(Files::Read(file))) : Files::ReadText(file);
}

// Returns the rest of the quoted string after each occurrence of "before" in the drawing.
List<Text> Quoted(const Text& drawing, std::string_view before) {
    // With data-unit=" as the text before, <svg data-unit="128"> gives 128. If the closing quote
    // is missing, the result runs to the end of the drawing.
    List<Text> found;
    std::string_view rest = drawing.View();
    for (size_t at; (at = rest.find(before)) != std::string_view::npos;) {
        rest.remove_prefix(at + before.size());
        found.Add(rest.substr(0, rest.find('"')));
    }
    return found;
}

std::string WithoutComments(std::string drawing) {
    // A comment without an end is removed up to the end of the text: the minimum then picks size -
    // 3, so size - at characters are erased. The subtraction can't wrap, as the text holds at
    // least the four characters just found.
    for (size_t at; (at = drawing.find("<!--")) != std::string::npos;)
        drawing.erase(at, std::min(drawing.find("-->", at), drawing.size() - 3) + 3 - at);
    return drawing;
}

// Returns the text of a drawing with all its includes inserted, since they influence the picture as well.
Text SourceOf(const Text& drawing) {
    // Comments are removed before the search, so that an include inside a comment isn't followed.
    // Paths are relative to the folder of the file that includes them, and included files are
    // resolved in the same way. The result is complete in itself, which lets Paint store it in
    // another folder.
    constexpr std::string_view Include = "<xi:include href=\"", End = "\"/>";
    const Text folder = drawing.View().substr(0, drawing.View().rfind('/'));
    const std::string own =
        IsPicture(drawing) ? ReadDrawing(drawing).Str() : WithoutComments(ReadDrawing(drawing).Str());
    // This is only a view, so the string above has to live as long as the loop.
    std::string_view rest = own;
    std::string whole;
    for (size_t at; (at = rest.find(Include)) != std::string_view::npos;) {
        whole += rest.substr(0, at);
        rest.remove_prefix(at + Include.size());
        const size_t end = rest.find(End);
        if (end == std::string_view::npos) ThrowError(ErrorKind::Format, drawing.Str() + ": an include has no end");
        whole += SourceOf(folder + "/" + Text(rest.substr(0, end))).View();
        rest.remove_prefix(end + End.size());
    }
    return whole.append(rest);
}

JsonValue BorderOf(const Text& drawing) {
    // Looks only at the text of the drawing itself, not at its includes, and takes the first
    // match. A finished picture yields just a hash here, so it gets four zeros. "4 4 8 8" is
    // accepted, "4 4 8" is refused, and a width that isn't a number counts as 0.
    const List<Text> border = Quoted(ReadDrawing(drawing), "data-border=\"");
    if (border.IsEmpty()) return Numbers({0, 0, 0, 0});
    List<JsonValue> widths;
    for (const Text& width : Split(border[0], " ")) widths.Add(ParseOr<int>(width, 0));
    if (widths.Count() != 4) ThrowError(ErrorKind::Format, drawing.Str() + ": data-border takes four widths");
    return widths;
}

int UnitOf(const Text& drawing) {
    const List<Text> unit = Quoted(ReadDrawing(drawing), "data-unit=\"");
    return unit.IsEmpty() ? 100 : ParseOr<int>(unit[0], 100);
}

// Returns whether the file is in the cache. Also marks it as used, so that it isn't deleted soon.
bool IsKept(const Text& file) {
    std::error_code error;
    // Setting the time fails if the file doesn't exist, so one call both checks and marks it.
    // Forget goes by this time.
    fs::last_write_time(file.Str(), fs::file_time_type::clock::now(), error);
    return !error;
}

// Deletes the cached files that no build has used for a month.
void Forget(const Text& kept) {
    const auto oldest = fs::file_time_type::clock::now() - std::chrono::days(30);
    for (const Text& file : Files::FindFiles(kept)) {
        std::error_code error; // another build may delete the file at the same time
        // If the time can't be read, the call returns the smallest possible time, which would
        // count as old. Hence the error is checked as well, and only after the call has set it.
        if (fs::last_write_time(file.Str(), error) < oldest && !error) Files::Delete(file);
    }
}

} // namespace

static void BakeBody(const Text& file, const Text& path) {
    const GltfFile read(file);
    if (read.Body) Output::Write(path + ".body", WriteBody(*read.Body));
    for (const auto& [name, motion] : read.Motions) Output::Write(path + "/" + name + ".motion", WriteMotion(*motion));
}

// Errors of other types pass through unchanged, and a renamed error keeps its kind. An error about
// a drawing in an atlas already contains the path above the atlas folder, so the atlas isn't named
// in addition.
void NameFile(const Text& file, const std::function<void()>& act) {
    try {
        act();
    } catch (const Error& error) {
        const std::string why = error.what();
        if (why.find(Files::FolderOf(file).View()) != std::string::npos) throw; // names this file, or one beside it
        ThrowError(error.Kind(), file.Str() + ": " + why);
    }
}

Baker::Baker(Text kept, Text unfinished) : m_Kept(std::move(kept)), m_Unfinished(std::move(unfinished)) {
    Files::MakeFolder(m_Unfinished);
    Files::EmptyFolder(m_Unfinished); // files that a killed run has left
    Forget(m_Kept);
}

void Baker::Bake(const Text& source, const Text& target) {
    BakeFolder(source, target);
    // A source without files has written nothing, so the target may not exist yet. The sweep has
    // to come last, when all files to be kept have been written.
    Files::MakeFolder(target);
    Output::Sweep(target);
}

void Baker::BakeFolder(const Text& source, const Text& target) {
    // Fills the cache with several threads. BakeFile paints the same drawings again below, but
    // then just reads the finished pictures.
    PaintAll(Files::FindFiles(source, "*.svg"));
    for (const Text& file : Files::FindFiles(source)) NameFile(file, [&] { BakeFile(file, target); });
    for (const Text& folder : Files::FindFolders(source)) {
        // An atlas folder isn't searched like others: its results lie in the target of the folder
        // around it, and its drawings don't become pictures of their own.
        if (folder.EndsWith(".atlas")) NameFile(folder, [&] { BakeAtlas(folder, target); });
        else BakeFolder(folder, Files::Join(target, Files::NameOf(folder)));
    }
}

void Baker::BakeFile(const Text& file, const Text& target) {
    const Text path = Files::Join(target, Stem(file));
    if (file.EndsWith(".svg")) Output::Write(path + ".png", Paint(file));
    else if (file.EndsWith(".table"))
        Output::Write(path + ".bytes", PackTable(Stem(file), Json::Parse(Files::ReadText(file))));
    else if (file.EndsWith(".wording")) WordingFile(file).WriteTables(target);
    else if (file.EndsWith(".board")) Output::Write(path + ".bytes", BoardFile(file).Make());
    else if (file.EndsWith(".glb")) BakeBody(file, path);
    else if (file.EndsWith(".story")) {
        const Bytes story = PackStory(Files::ReadText(file));
        // Checks the packed story before it is written, so that an error here leaves no output for
        // it.
        CheckJumps(story);
        Output::Write(path + ".bytes", story);
    } else if (file.EndsWith(".stages")) StagesFile(file).WriteTables(target);
    else {
        const Bytes content = Files::Read(file);
        // Reads the file like the packer, which would only name the copy.
        const AssetType* type = AssetType::ForFile(file);
        if (!type) ThrowError(ErrorKind::NotSupported, "no class of assets reads such files");
        type->References(content);
        Output::Write(Files::Join(target, Files::NameOf(file)), content);
    }
}

// The folder ui.atlas with ok.svg gives ui/Texture.png, ui/ok.sprite and ui.atlas. Both
// descriptions refer to the texture by the address ui/Texture, without the target folder.
void Baker::BakeAtlas(const Text& source, const Text& target) {
    const Text name = Stem(source), folder = Files::Join(target, name), texture = name + "/Texture";
    List<Text> drawings = Files::FindFiles(source, "*.svg");
    for (const Text& picture : Files::FindFiles(source, "*.png")) drawings.Add(picture);
    std::string all = BakingCode;
    // The names belong to the key because the cached list contains them: a renamed drawing needs a
    // new list even if its picture is the same.
    for (const Text& drawing : drawings) all += Stem(drawing).Str() + "\n" + SourceOf(drawing).Str();
    const Text kept = m_Kept + "/" + HexOf(Digest::Md5(all));
    // The two files are only useful together, so both are made again if either is missing.
    if (!IsKept(kept + ".png") || !IsKept(kept + ".json")) MakeAtlas(drawings, kept);

    Output::Write(folder + "/Texture.png", Files::Read(kept + ".png"));
    const JsonValue sprites = Json::Parse(Files::ReadText(kept + ".json"));
    for (const JsonValue& each : sprites.Items()) {
        const Dict<Text, JsonValue> sprite = {{"Area", each["Area"]},
                                              {"Border", each["Border"]},
                                              {"PixelsPerUnit", each["PixelsPerUnit"]},
                                              {"Texture", texture}};
        Output::Write(folder + "/" + each["Name"].ToText() + ".sprite", Json::Write(JsonValue(sprite)));
    }
    Output::Write(folder + ".atlas",
                  Json::Write(JsonValue(Dict<Text, JsonValue>{{"Texture", texture}, {"Sprites", sprites}})));
}

// Writes the texture, and then the list of its sprites.
void Baker::MakeAtlas(const List<Text>& drawings, const Text& kept) {
    PaintAll(drawings);
    List<Pixels> pictures;
    // Pictures, places and drawings share their index, so the order must stay the same up to the
    // loop below. A single picture of 30 x 20 pixels lies behind the gap of 8, which gives the
    // area 8, 8, 30, 20.
    for (const Text& drawing : drawings) pictures.Add(ReadPicture(Paint(drawing)));
    const AtlasPicture atlas(pictures);
    List<JsonValue> sprites;
    for (int i = 0; i < drawings.Count(); ++i) {
        const auto [x, y] = atlas.Places()[i];
        sprites.Add(Dict<Text, JsonValue>{{"Name", Stem(drawings[i])},
                                          {"Area", Numbers({x, y, pictures[i].Width, pictures[i].Height})},
                                          {"Border", BorderOf(drawings[i])},
                                          {"PixelsPerUnit", UnitOf(drawings[i])}});
    }
    Files::Write(kept + ".png", atlas.ToPng());
    Files::Write(kept + ".json", Json::Write(JsonValue(sprites)));
}

void Baker::PaintAll(const List<Text>& drawings) {
    std::atomic<int> next = 0;
    const auto paint = [&] {
        // The threads draw their indices from one counter, so each drawing is taken once and a
        // slow one doesn't hold up the rest.
        for (int i; (i = next++) < drawings.Count();) Paint(drawings[i]);
    };
    // Has to be declared after the counter and the lambda. If a painter's error is rethrown below,
    // the remaining futures are destroyed first and wait for their threads, which still use both.
    std::vector<std::future<void>> painters;
    // Three drawings on eight cores start three threads, and an empty list starts none. If the
    // number of cores is unknown, it is 0 and nothing is painted here; the later calls of Paint
    // then do the work.
    for (int i = std::min<int>(drawings.Count(), std::thread::hardware_concurrency()); i > 0; --i)
        painters.push_back(std::async(std::launch::async, paint));
    for (auto& painter : painters) painter.get(); // rethrows the painter's error
}

Bytes Baker::Paint(const Text& drawing) {
    if (IsPicture(drawing)) return Files::Read(drawing);
    const Text source = SourceOf(drawing), picture = m_Kept + "/" + HexOf(Digest::Md5(source.Str())) + ".png";
    if (IsKept(picture)) return Files::Read(picture);
    // The number keeps the files of the threads apart, even if two of them paint drawings with the
    // same source and thus the same name in the cache.
    const Text unfinished = Files::Join(m_Unfinished, ToText(m_Painted++)), whole = unfinished + ".svg";
    Files::Write(whole, source);
    const char* const command[] = {"rsvg-convert", "--output", unfinished.Str().c_str(), whole.Str().c_str(), nullptr};
    pid_t process = 0;
    // Stays at -1 if the program can't be started, so that this counts as a failure just like an
    // exit code other than 0 or a signal.
    int status = -1;
    // A signal can interrupt the wait before the program has ended, so the wait is repeated in
    // this case.
    if (posix_spawnp(&process, command[0], nullptr, nullptr, const_cast<char**>(command), environ) == 0)
        while (waitpid(process, &status, 0) < 0 && errno == EINTR) {
        }
    if (status != 0) ThrowError(ErrorKind::Format, drawing.Str() + ": rsvg-convert can't paint it");
    // The picture enters the cache only after the program has succeeded, so a failed attempt is
    // never taken for a finished picture.
    Files::Copy(unfinished, picture);
    Files::Delete(unfinished);
    Files::Delete(whole);
    return Files::Read(picture);
}
