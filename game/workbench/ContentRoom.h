#pragma once
#include "ContentTile.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/Speech.h"
#include "engine/text/Text.h"

/// What the game knows and keeps, to be looked at and tried: the islands of the catalogue, an item of which counts as played when it is
/// tapped, and the film that stamps it on a card.
class ContentRoom : public Component {
public:
    Event<> refused;                                ///< for the ear

    /// To the next island, or with -1 to the last one.
    void Turn(int way);
    void Play(ContentTile& tile);

private:
    void OnStart() override;
    void Show();
    void ShowStamps(int count);
    /// Speaks a name from the menu.
    void Say(const std::string& name);
    void OnFilm(bool isOn);

    Ref<SceneObject> _tile, _tiles;                 // a template, and where its copies stand
    Ref<Picture> _sign;
    Ref<SceneObject> _film;                         // where it is played
    Ref<SceneObject> _presents;                     // a template
    Ref<Text> _name;
    Ref<AudioSource> _voice;
    std::vector<Ref<Picture>> _stamps;
    int _island = 0;

    BOOST_DESCRIBE_CLASS(ContentRoom, (Component), (refused, Turn), (), (_tile, _tiles, _sign, _film, _presents, _name, _voice, _stamps, _island))
};
