/*
 * Reads a template file and builds its tree in the scene for templates, then hands the single root
 * to a Template asset.
 */
#include "engine/objects/Template.h"

#include "engine/objects/Scene.h"
#include "engine/objects/TreeContent.h"

namespace engine {

namespace {

struct TemplateReader : AssetReader {
    TreeContent Content;

    static List<Text> References(ByteView content) { return TreeContent(content.View()).References(); }

    void Decode(Bytes content) override { Content = TreeContent(ByteView(content).View()); }
    Shared<Asset> Finish(const AssetLinks& links) override {
        const List<Ref<SceneObject>> roots = Content.Build(Scenes::Templates(), links);
        if (roots.Count() == 1) return New<Template>(roots[0]);
        // No Template owns these roots yet, so they would stay in the scene if they weren't
        // destroyed before the throw.
        for (const Ref<SceneObject>& root : roots) Destroy(root);
        throw Error(ErrorKind::Format, "a template has one root object, not " + std::to_string(roots.Count()));
    }
};
const AssetFormat<TemplateReader> s_Templates("Template", ".template");

} // namespace

} // namespace engine
