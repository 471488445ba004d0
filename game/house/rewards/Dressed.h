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

private:
    void OnEnable() override { Refresh(); }         // something may have been won since

    Actors _actor{};
    bool _triesOnWhatWasWon = false;                // in the last game, and still waits at home

    BOOST_DESCRIBE_CLASS(Dressed, (Component), (), (), (_actor, _triesOnWhatWasWon))
};

}
