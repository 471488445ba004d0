#pragma once
#include "Pose.h"

/// A hat is a picture of 32 units; its seat is the point that sits on the head.
struct Hat {
    std::string picture;
    Vec2 seat;
    float width = 1, turn = 0;                      ///< width: against that of the head's slot
    bool flip = false;
};

class HatRack : public Asset {
public:
    std::map<std::string, Hat> hats;
    BOOST_DESCRIBE_CLASS(HatRack, (), (hats), (), ())
};

/// How a puppet is put together: drawings on one canvas, each turning about its pivot. Counts like the drawings, y downwards.
class Rig : public Asset {
public:
    struct Part {
        std::string parent, art;
        Vec2 pivot;
        int order = 0;                              ///< higher is nearer
        std::vector<std::string> looks;             ///< drawings to choose from, in a folder of the part's name
        bool underHat = true;                       ///< also seen while a hat is worn
        float lag = 0;                              ///< seconds that it is behind when a pose changes
        std::optional<Vec2> tip;                    ///< the end of a part that swings
    };
    /// Where something can be worn or held.
    struct Slot { std::string part; Vec2 at; float width = 100, turn = 0; int order = 0; };

    std::string name;
    Vec2 canvas, ground;                            ///< ground: the point that stands on the floor
    float shadow = 0;                               ///< half its width
    std::map<std::string, Part> parts;
    std::vector<std::string> outfits;
    std::map<std::string, Slot> slots;
    Ref<PoseBook> poses;
    Ref<HatRack> hats;

    /// The drawing that a part shows for one of its looks; none for "".
    std::string Drawing(const std::string& part, const std::string& look) const;
    /// The folder of all its drawings.
    std::string Folder() const;

    BOOST_DESCRIBE_CLASS(Rig, (), (name, canvas, ground, shadow, parts, outfits, slots, poses, hats), (), ())
};
