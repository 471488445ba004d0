#pragma once
#include "ContentTile.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/Speech.h"
#include "engine/text/Text.h"
#include "game/shell/data/RewardTypes.h"

/// What the game knows and keeps, to be looked at and tried: the islands of the catalogue, an item of which counts as played when it is
/// tapped, the stamps that this earns, and the boxes that lie behind them.
class ContentRoom : public Component {
public:
    Event<> stamped, refused, won;                  ///< for the eye and the ear

    /// To the next island, or with -1 to the last one.
    void Turn(int way);
    void Play(ContentTile& tile);

private:
    void OnStart() override;
    void Show();
    void ShowStamps(int count);
    /// Speaks a name from the menu.
    void Say(const std::string& name);
    void OpenBox(KivoWorld::Data::GameRewardPointType pointType);

    Ref<SceneObject> _tile, _tiles;                 // a template, and where its copies stand
    Ref<Picture> _sign, _gift;
    Ref<Text> _name;
    Ref<AudioSource> _voice;
    std::vector<Ref<Picture>> _stamps;
    int _island = 0;

    BOOST_DESCRIBE_CLASS(ContentRoom, (Component), (stamped, refused, won, Turn), (), (_tile, _tiles, _sign, _gift, _name, _voice, _stamps, _island))
};
