#pragma once
#include "Ease.h"
#include "Pose.h"

/// Calls at certain times; in data [[0.3, { "call": "AudioSource.Play" }]].
struct Cues {
    struct Cue { double at = 0; Later call; };
    std::vector<Cue> all;
    /// Makes the calls after 'from', up to 'to'; either may be the later one. With a length, time goes round.
    void Call(SceneObject& object, double from, double to, double length = 0) const;
    /// A 'from' that includes the calls at 'time'.
    static double Before(double time) { return time - 10 * World::MOMENT; }
};
void Read(const Value& value, Cues& cues);

/// Moves fields of its player's object and of what lies below; players bind it to their own objects.
class Clip : public Asset {
public:
    struct PoseKey { float at = 0; std::vector<std::string> names; Pose own; Ease ease = Ease::Linear; };
    /// The values stay data until the field, and so their type, is known.
    struct Key { float at = 0; Later value; Ease ease = Ease::Linear; };

    bool loop = false;
    float length = 0;                               ///< longer than its keys, if it is
    std::vector<PoseKey> poses;                     ///< [0.3, "wave", "OutBack"], [0.3, ["wave", { "head": 5 }]]
    std::map<std::string, std::vector<Key>> tracks; ///< "mouth/Sprite.art": [[0, "closed"], [0.2, "wide"]]
    Cues events;

    float Length() const;
    /// All parts that its poses move, and how, in one key.
    const PoseKey& Together() const;

private:
    mutable std::optional<PoseKey> _together;

    BOOST_DESCRIBE_CLASS(Clip, (), (loop, length, poses, tracks, events), (), ())
};
/// Where data names a clip that is missing or broken, the thing rests, and the game goes on.
void Read(const Value& value, Ref<Clip>& clip);
void Read(const Value& value, Clip::PoseKey& key);
void Read(const Value& value, Clip::Key& key);

/// In data the name of a clip's file, or the clip itself.
using AnyClip = std::shared_ptr<const Clip>;
void Read(const Value& value, AnyClip& clip);
void Write(Writer& writer, const AnyClip& clip);
inline void Adopt(AnyClip&, const Twins&) {}          // copies share it
