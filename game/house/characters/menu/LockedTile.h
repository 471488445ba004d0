#pragma once
#include "engine/canvas/Picture.h"
#include "game/menu/tiles/TileEntry.h"

namespace KivoWorld::House {

/// Lies over a tile whose game has yet to be won. Tapped, it lets somebody tell so: the message that goes by this name in the game's data.
class LockedTile : public Component {
public:
    void Setup(const Menu::MenuTileEntry& entry);
    void SwithToLockIcon() { _lock->art = _closed; }
    void SwithToUnlockIcon() { _lock->art = _open; }

private:
    void OnPointerClick(Touch&) override;

    Ref<Picture> _lock;
    Event<> _onClick;
    VectorImage _closed, _open;

    BOOST_DESCRIBE_CLASS(LockedTile, (Component), (SwithToLockIcon, SwithToUnlockIcon), (), (_lock, _onClick))
};

/// A line for Kivo, which he says whatever he does.
class KivoSays : public Component {
public:
    void Say();

private:
    std::string _line, _gesture;

    BOOST_DESCRIBE_CLASS(KivoSays, (Component), (Say), (), (_line, _gesture))
};

}
