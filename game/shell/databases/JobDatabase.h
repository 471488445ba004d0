/*
 * Describes jobs and what characters wear at them, and collects the outfits for one type of job.
 * Several records may share a type, so GetJobOutfits joins their outfits in database order. It
 * returns copies, so the result outlives later changes to the list.
 */
#pragma once
#include "GenericDatabase.h"
#include "VectorImage.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::House::Database {
namespace Base {

/// What a character wears at work.
struct JobOutfit {
    // A position in ActorDatabase; the default 0 is nobody.
    int ActorID = 0;
    VectorImage HatVectorGraph, ClothVectorGraph;
    std::string ClothTexturePath;                   ///< as in ClothesEntry
    BOOST_DESCRIBE_CLASS(JobOutfit, (), (ActorID, HatVectorGraph, ClothVectorGraph, ClothTexturePath), (), ())
};

struct Job {
    std::string Name = "new Job";
    Data::MinigameType Type{};
    std::vector<JobOutfit> Outfits;
    BOOST_DESCRIBE_CLASS(Job, (), (Name, Type, Outfits), (), ())
};

}

class JobDatabase : public ListGenericDatabase<Base::Job> {
public:
    static constexpr char DB_NAME[] = "Job";

    /// Of all jobs of this type.
    std::vector<Base::JobOutfit> GetJobOutfits(Data::MinigameType jobType) const {
        std::vector<Base::JobOutfit> all;
        // A type without jobs gives an empty vector. Outfits are not filtered by character, so one
        // ActorID can appear more than once.
        for (const Base::Job& job : Database)
            if (job.Type == jobType) all.insert(all.end(), job.Outfits.begin(), job.Outfits.end());
        return all;
    }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return ToText(one.Type) + " (" + one.Name + ")"; }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(JobDatabase, (ListGenericDatabase<Base::Job>), (), (), ())
};

}
