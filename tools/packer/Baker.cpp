#include "Baker.h"

#include "AtlasPicture.h"
#include "BoardFile.h"
#include "StagesFile.h"
#include "TableFile.h"
#include "Tune.h"
#include "WordingFile.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/describe/Json.h"
#include "engine/draw/PictureFile.h"
#include "engine/files/Files.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"

#include <spawn.h>
#include <sys/wait.h>

using namespace engine;

extern char** environ;

namespace {

Text Stem(const Text& path) {
    const Text name = Files::NameOf(path);
    return name.View().substr(0, name.View().rfind('.'));
}

JsonValue Numbers(std::initializer_list<int> numbers) {
    List<JsonValue> items;
    for (const int number : numbers) items.Add(number);
    return items;
}

// The widths that stay when the sprite is stretched stand in the drawing: <svg data-border="left lower right upper" …>
JsonValue BorderOf(const Text& drawing) {
    constexpr std::string_view Mark = "data-border=\"";
    const Text text = Files::ReadText(drawing);
    const size_t start = text.View().find(Mark);
    if (start == std::string_view::npos) return Numbers({0, 0, 0, 0});
    const std::string_view rest = text.View().substr(start + Mark.size());
    List<JsonValue> widths;
    for (const Text& width : Split(rest.substr(0, rest.find('"')), " ")) widths.Add(ParseOr<int>(width, 0));
    if (widths.Count() != 4) ThrowError(ErrorKind::Format, drawing.Str() + ": data-border takes four widths");
    return widths;
}

} // namespace

Baker::Baker(Text pictures) : m_Pictures(std::move(pictures)) { Files::MakeFolder(m_Pictures); }

void Baker::Bake(const Text& source, const Text& target) {
    Files::DeleteTree(target);
    Files::MakeFolder(target);
    for (const Text& file : Files::FindFiles(source)) {
        const Text path = Files::Join(target, Stem(file));
        if (file.EndsWith(".svg")) Files::Write(path + ".png", Paint(file));
        else if (file.EndsWith(".tune")) Files::Write(path + ".wav", Tune(Files::ReadText(file)).ToWav());
        else if (file.EndsWith(".table"))
            Files::Write(path + ".bytes", PackTable(Stem(file), Json::Parse(Files::ReadText(file))));
        else if (file.EndsWith(".wording")) WordingFile(file).WriteTables(target);
        else if (file.EndsWith(".board")) Files::Write(path + ".bytes", BoardFile(file).Make());
        else if (file.EndsWith(".stages")) StagesFile(file).WriteTables(target);
        else Files::Copy(file, Files::Join(target, Files::NameOf(file)));
    }
    for (const Text& folder : Files::FindFolders(source)) {
        if (folder.EndsWith(".atlas")) BakeAtlas(folder, target);
        else Bake(folder, Files::Join(target, Files::NameOf(folder)));
    }
}

void Baker::BakeAtlas(const Text& source, const Text& target) {
    const Text name = Stem(source);
    const List<Text> drawings = Files::FindFiles(source, "*.svg");
    List<Pixels> pictures;
    for (const Text& drawing : drawings) pictures.Add(ReadPicture(Paint(drawing)));
    const AtlasPicture atlas(pictures);

    const Text folder = Files::Join(target, name);
    Files::MakeFolder(folder);
    Files::Write(folder + "/Texture.png", atlas.ToPng());
    List<JsonValue> sprites;
    for (int i = 0; i < drawings.Count(); ++i) {
        const auto [x, y] = atlas.Places()[i];
        Dict<Text, JsonValue> sprite = {{"Area", Numbers({x, y, pictures[i].Width, pictures[i].Height})},
                                        {"Border", BorderOf(drawings[i])}};
        sprites.Add(
            Dict<Text, JsonValue>{{"Name", Stem(drawings[i])}, {"Area", sprite["Area"]}, {"Border", sprite["Border"]}});
        sprite.Add("Texture", name + "/Texture");
        Files::Write(folder + "/" + Stem(drawings[i]) + ".sprite", Json::Write(JsonValue(sprite)));
    }
    Files::Write(folder + ".atlas",
                 Json::Write(JsonValue(Dict<Text, JsonValue>{{"Texture", name + "/Texture"}, {"Sprites", sprites}})));
}

Bytes Baker::Paint(const Text& drawing) {
    const Text picture = m_Pictures + "/" + HexOf(Digest::Md5(Files::Read(drawing))) + ".png";
    if (Files::Exists(picture)) return Files::Read(picture);
    const Text unfinished = picture + ".part";
    const char* const command[] = {"rsvg-convert", "--output", unfinished.Str().c_str(), drawing.Str().c_str(),
                                   nullptr};
    pid_t process = 0;
    int status = -1;
    if (posix_spawnp(&process, command[0], nullptr, nullptr, const_cast<char**>(command), environ) == 0)
        while (waitpid(process, &status, 0) < 0 && errno == EINTR) {
        }
    if (status != 0) ThrowError(ErrorKind::Format, drawing.Str() + ": rsvg-convert can't paint it");
    Files::Copy(unfinished, picture);
    Files::Delete(unfinished);
    return Files::Read(picture);
}
