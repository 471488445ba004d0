#pragma once
#include "FoodGroup.h"
#include "Obstacle.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

/// A letter as it stands on the food and on the penguin, and its name.
struct LetterType {
    VectorImage GroupLetter, PinguinLetter;
    Ref<KivCommon::SoundInfo> LetterSound;
    BOOST_DESCRIBE_CLASS(LetterType, (), (GroupLetter, PinguinLetter, LetterSound), (), ())
};

/// One penguin: where its food lies, and the letters that it may have.
class GroupConfig : public Asset {
public:
    Ref<FoodGroup> Group;                           ///< a template
    std::vector<LetterType> Letters;

private:
    bool _capitalLetters = true;

    BOOST_DESCRIBE_CLASS(GroupConfig, (), (Group, Letters), (), (_capitalLetters))
};

/// Of one penguin and its food.
struct ColorConfig {
    ::Color Color;
    VectorImage ClothTexture;
    BOOST_DESCRIBE_CLASS(ColorConfig, (), (Color, ClothTexture), (), ())
};

struct PuffyPinguinParameters : IMinigameParameters {
    Ref<Food> ItemPrefab() const { return _itemPrefab; }
    Ref<Obstacle> ObstaclePrefab() const { return _obstaclePrefab; }
    /// Pieces of food, for each obstacle.
    int MaxLostOnCollision() const { return _maxLostOnCollision; }
    const std::vector<VectorImage>& ObstacleAsset() const { return _obstacleSvg; }
    const std::vector<PuffyPinguin::ColorConfig>& ColorConfig() const { return _colorConfigs; }
    const std::vector<Ref<GroupConfig>>& Groups() const { return _groups; }
    /// The same game, whatever its colours.
    bool operator==(const PuffyPinguinParameters& other) const {
        return _itemPrefab == other._itemPrefab && _obstaclePrefab == other._obstaclePrefab && _maxLostOnCollision == other._maxLostOnCollision &&
               _groups == other._groups;
    }

private:
    Ref<Food> _itemPrefab;                          // templates
    Ref<Obstacle> _obstaclePrefab;
    int _maxLostOnCollision = 0;
    std::vector<VectorImage> _obstacleSvg;
    std::vector<PuffyPinguin::ColorConfig> _colorConfigs;
    std::vector<Ref<GroupConfig>> _groups;

    BOOST_DESCRIBE_CLASS(PuffyPinguinParameters, (), (), (), (_itemPrefab, _obstaclePrefab, _maxLostOnCollision, _obstacleSvg, _colorConfigs, _groups))
};

/// Puts penguins on the ice, each with a letter, a colour, its food and its obstacles.
class PuffyPinguinLevelGenerator : public LevelGenerator {
public:
    static constexpr char AssetName[] = "PuffyPinguin", CLASS_NAME[] = "PuffyPinguinLevelGenerator";

    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& played) override;

private:
    PuffyPinguinParameters _parameters;

    BOOST_DESCRIBE_CLASS(PuffyPinguinLevelGenerator, (LevelGenerator), (), (), (_parameters))
};

/// Makes copies of templates below its object.
class PrefabLoader : public Component {
public:
    template <class T> Ref<T> Create(const Ref<T>& original) { return original->Object().Instantiate(&Object())->template Get<T>(); }

    BOOST_DESCRIBE_CLASS(PrefabLoader, (Component), (), (), ())
};

}
