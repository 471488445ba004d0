#pragma once
#include "GenericDatabase.h"
#include "VectorImage.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::House::Database {
namespace Base {

/// What the menu knows of an item of content.
struct Unlockable {
    enum class LockState { Locked = 0, Unlocked = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(LockState, Locked, Unlocked)

    int ID = 0;                                     ///< stands in save files
    int SortingIndex = 0;
    LockState Lock{};                               ///< Locked: open once it has been won
    StageCategory StageType{};
    Data::MinigameType ContentType{};               ///< no other record has it
    VectorImage Icon, IconMask, ValuePopupImage;
    bool IsNew = false;
    bool IsComingSoon = false;
    int GiftDialogueID = -1;

    bool IsUnlocked() const { return Lock == LockState::Unlocked; }
    /// The items of a kind.
    static std::vector<Data::MinigameType> GetAllUnlockables(StageCategory type);

    BOOST_DESCRIBE_CLASS(Unlockable, (), (ID, SortingIndex, Lock, StageType, ContentType, Icon, IconMask, ValuePopupImage, IsNew,
        IsComingSoon, GiftDialogueID), (), ())
};

}

class UnlockableDatabase : public ListGenericDatabase<Base::Unlockable> {
public:
    static constexpr char DB_NAME[] = "Unlockables";

    /// Null if there is none.
    const Base::Unlockable* FindByID(int ID) const;
    const Base::Unlockable* FindByContentType(Data::MinigameType contentType) const;
    /// What is not built yet waits in the catalogue too.
    bool CanBePlayed(Data::MinigameType contentType) const;
    /// The ids of what is open from the start.
    std::vector<int> GetAllUnlockedOfType() const;
    /// Whether another record has the same content.
    bool IsDuplicated(const Base::Unlockable& unlockable) const;
    int GetNextID() const;

    std::optional<Names> ListEntryNames() const override {
        return NamesBy([](const auto& one) { return ToText(one.StageType) + ": " + ToText(one.ContentType); });
    }
    std::string ObjectName() const override { return DB_NAME; }

private:
    void OnEntrySwapped(Base::Unlockable& a, Base::Unlockable& b) override { std::swap(a.SortingIndex, b.SortingIndex); }
    void OnBeforeAdd(Base::Unlockable& entry) override { entry.ID = GetNextID(); }
    void OnBeforeForceRefresh() override;

    BOOST_DESCRIBE_CLASS(UnlockableDatabase, (ListGenericDatabase<Base::Unlockable>), (), (), ())
};

}
