/*
 * Joins and splits paths purely as text, without looking at the disk.
 */
#include "engine/files/Files.h"

namespace engine::Files {

Text Join(std::string_view folder, std::string_view name) {
    const auto refuse = [&](const char* why) {
        ThrowError(ErrorKind::Argument, "the file name \"" + std::string(name) + "\" " + why);
    };
    // An empty name stands for the folder itself.
    if (name.empty()) return folder;
    if (name.front() == '/') refuse("is no name below a folder");
    for (size_t start = 0; start <= name.size();) {
        const size_t end = std::min(name.find('/', start), name.size());
        // Compares whole parts, so "a/../b" is refused but "a..b" is allowed.
        if (name.substr(start, end - start) == "..") refuse("leaves its folder");
        start = end + 1;
    }
    std::string path(folder);
    if (!path.empty() && path.back() != '/') path += '/';
    return path.append(name);
}

// Without a slash, rfind returns npos, and adding 1 wraps to 0: the whole path is the name.
Text NameOf(std::string_view path) { return path.substr(path.rfind('/') + 1); }

Text FolderOf(std::string_view path) {
    const size_t slash = path.rfind('/');
    if (slash == std::string_view::npos) return "";
    // Keeps the slash of the root: "/a" gives "/", and "a/b" gives "a".
    return path.substr(0, std::max<size_t>(slash, 1));
}

} // namespace engine::Files
