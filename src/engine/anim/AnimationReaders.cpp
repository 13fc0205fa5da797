/*
 * Reads clips and controllers from JSON in two steps: Decode parses the bytes into Content, and
 * Finish builds the asset from that, so Decode has to come first. For a controller, References
 * lists the addresses of the clips that its states name, and Finish gets those clips from the
 * links while it reads the description. Afterwards it visits the JSON and the new controller side
 * by side to complete the states.
 */
#include "engine/anim/AnimatorController.h"
#include "engine/assets/AssetReader.h"
#include "engine/describe/Json.h"

// Clips and controllers are JSON files of their descriptions.
namespace engine {

namespace {

struct ClipReader : AssetReader {
    JsonValue Content;

    void Decode(Bytes content) override { Content = Json::Parse(ByteView(content).View()); }
    Shared<Asset> Finish(const AssetLinks&) override {
        const Shared<AnimationClip> clip = New<AnimationClip>();
        Json::Read(TypeOf<AnimationClip>, clip.Get(), Content);
        return clip;
    }
};
const AssetFormat<ClipReader> s_Clips("AnimationClip", ".clip");

// A state names its clip by address, or holds it. Its behaviours are a list: {"Class": "TimerNextSMB", "time": 2}.
struct ControllerReader : AssetReader {
    JsonValue Content;

    // Passes the indices along with the JSON of the state, so that Finish can find the same state
    // in the controller.
    template <class F>
    static void ForEachState(const JsonValue& controller, F visit) {
        const List<JsonValue>& layers = controller["Layers"].Items();
        for (int layer = 0; layer < layers.Count(); ++layer)
            for (int state = 0; state < layers[layer]["States"].Items().Count(); ++state)
                visit(layers[layer]["States"][state], layer, state);
    }

    static List<Text> References(ByteView content) {
        List<Text> clips = List<Text>::Empty();
        ForEachState(Json::Parse(content.View()), [&](const JsonValue& state, int, int) {
            const JsonValue& clip = state["Clip"];
            // A clip that the state holds itself has no address to list, and an address that
            // several states share is listed once.
            if (clip.GetKind() == JsonValue::Kind::Text && !clips.Contains(clip.ToText())) clips.Add(clip.ToText());
        });
        return clips;
    }

    void Decode(Bytes content) override { Content = Json::Parse(ByteView(content).View()); }

    // Decides by the kind of value how a clip is obtained: a text is an address to look up in the
    // links, and anything else is read in place as a new clip.
    struct Clips : Json::References {
        explicit Clips(const AssetLinks& links) : Links(links) {}
        void Read(const TypeInfo&, void* field, const JsonValue& value) override {
            Shared<AnimationClip>& clip = *static_cast<Shared<AnimationClip>*>(field);
            if (value.GetKind() == JsonValue::Kind::Text) {
                clip = Links.Get<AnimationClip>(value.ToText());
            } else {
                clip = New<AnimationClip>();
                Json::Read(TypeOf<AnimationClip>, clip.Get(), value);
            }
        }
        const AssetLinks& Links;
    };

    Shared<Asset> Finish(const AssetLinks& links) override {
        const Shared<AnimatorController> controller = New<AnimatorController>();
        Clips clips(links);
        Json::Read(TypeOf<AnimatorController>, controller.Get(), Content, &clips);
        ForEachState(Content, [&](const JsonValue& content, int layer, int place) {
            // The lists of the controller were read from this content in the same order, so the
            // indices fit both.
            ControllerState& state = controller->Layers[layer].States[place];
            // A clip that has a name keeps it; only a nameless one, such as a clip written inside
            // the state, gets that of the state.
            if (state.Clip && state.Clip->Name().IsEmpty()) state.Clip->SetName(state.Name);
            for (const JsonValue& behaviour : content["Behaviours"].Items()) state.Behaviours.Add(Behaviour(behaviour));
        });
        return controller;
    }

    // Reads the same JSON object that names the class into the new instance, so the fields stand
    // next to "Class". An unknown class throws, and no controller is returned.
    static AuthoredBehaviour Behaviour(const JsonValue& content) {
        const Text name = content["Class"].ToText();
        const BehaviourClass* type = BehaviourClass::Find(name);
        if (!type) throw Error(ErrorKind::Format, "no state behaviour is named \"" + name.Str() + "\"");
        const AuthoredBehaviour behaviour = type->Make();
        Json::Read(*type->Type, type->ToRecord(behaviour.Authored()), content);
        return behaviour;
    }
};
const AssetFormat<ControllerReader> s_Controllers("AnimatorController", ".controller");

} // namespace

} // namespace engine
