/*
 * Turns the rig's path and the looks of its parts into the names of drawings, relative to "art/".
 */
#include "Rig.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_STRUCT(Hat, (), (picture, seat, width, turn, flip))
BOOST_DESCRIBE_STRUCT(Rig::Part, (), (parent, art, pivot, order, looks, underHat, lag, tip))
BOOST_DESCRIBE_STRUCT(Rig::Slot, (), (part, at, width, turn, order))
ASSET(HatRack);
ASSET(Rig);

std::string Rig::Folder() const {
    const std::string& path = Path();
    const auto from = path.starts_with("art/") ? 4 : 0;
    // "art/cats/rig" gives "cats/". Without a slash, rfind's npos + 1 wraps to 0 and the folder is
    // "".
    return path.substr(std::size_t(from), path.rfind('/') + 1 - std::size_t(from));
}

std::string Rig::Drawing(const std::string& part, const std::string& look) const {
    if (look.empty()) return "";
    return Folder() + (parts.at(part).looks.empty() ? "" : part + "/") + look;
}
