#pragma once
#include "engine/motion/Puppet.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

/// Dresses its puppet as the child has dressed the character at home.
class Dressed : public Component {
public:
    int ActorId() const { return int(_actor); }
    /// Hat or clothes.
    void PutOn(const Database::RewardDatabase::Result& reward);
    /// From now on it is worn everywhere.
    void Keep(const Database::RewardDatabase::Result& reward, int id);
    /// What is worn now.
    void Refresh();
    /// What one of these ids stands for; with none, or with one that the game does not know any more, what the character wears by default.
    static Database::RewardDatabase::Result Find(int actorId, Data::RewardType kind, int id);
    /// What was won since the child left home, where it waits in its box. Until then it is worn from game to game.
    static std::vector<Database::RewardDatabase::Result>& TriedOn();

private:
    void OnEnable() override { Refresh(); }         // something may have been won since

    Actors _actor{};
    bool _triesOnWhatWasWon = false;

    BOOST_DESCRIBE_CLASS(Dressed, (Component), (), (), (_actor, _triesOnWhatWasWon))
};

}
