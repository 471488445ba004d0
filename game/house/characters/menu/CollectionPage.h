#pragma once
#include "engine/canvas/Picture.h"
#include "engine/text/Text.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

/// What a page of the collection holds, and the picture that stands for it.
struct CollectionTableEntry {
    CollectionCategory Category{};
    VectorImage TagAsset;
    BOOST_DESCRIBE_CLASS(CollectionTableEntry, (), (Category, TagAsset), (), ())
};

/// What the collection is made of, and its pages in their order.
class CollectionTable : public Asset {
public:
    const Ref<SceneObject>& PagePrefab() const { return _pagePrefab; }
    const Ref<SceneObject>& TilePrefab() const { return _tilePrefab; }
    const std::vector<CollectionTableEntry>& Entries() const { return _collectionTableEntries; }

private:
    Ref<SceneObject> _pagePrefab, _tilePrefab;
    std::vector<CollectionTableEntry> _collectionTableEntries;

    BOOST_DESCRIBE_CLASS(CollectionTable, (), (), (), (_pagePrefab, _tilePrefab, _collectionTableEntries))
};

/// All that can be won, page after page as the table has them. It is filled when the child first opens it.
class CollectionPage : public Component {
    void OnStart() override;
    void OnEnable() override { _onShowPage(); }
    void OnDisable() override { _onHidePage(); }

    Ref<CollectionTable> _collectionTable;
    Ref<SceneObject> _pageRoot;
    Event<> _onShowPage, _onHidePage;

    BOOST_DESCRIBE_CLASS(CollectionPage, (Component), (), (), (_collectionTable, _pageRoot, _onShowPage, _onHidePage))
};

/// The things of one category, and how many of them the child owns.
class ScrollViewCollectionPage : public Component {
public:
    /// What the child owns comes first. False if there is nothing of that kind in the game.
    bool Setup(const CollectionTableEntry& entry, const SceneObject& tile);

private:
    Ref<Picture> _categoryIcon;
    Ref<Text> _rewardCounter, _titleText;
    Ref<SceneObject> _root;

    BOOST_DESCRIBE_CLASS(ScrollViewCollectionPage, (Component), (), (), (_categoryIcon, _rewardCounter, _titleText, _root))
};

/// One thing. Tapped, what the child owns waits in the closet, or stands in its room; for the rest there are games.
class CollectionItem : public Component {
public:
    using Reward = Database::RewardDatabase::Result;

    void Setup(const Reward& reward, int id, bool isOwned);
    /// Just won, and not yet looked at.
    bool IsNew() const { return _newTag->Object().IsActiveItself(); }

private:
    void OnPointerClick(Touch&) override;

    void SwithToLockIcon();
    void SwithToUnlockIcon(bool isNew);

    Ref<Picture> _background, _contentSvg, _newTag;
    Ref<Picture> _outline;                          // of what has yet to be won
    Ref<SceneObject> _kivoTag, _mibuTag;            // whose clothes they are
    VectorImage _lockedBackground;
    MaterialUse _greyMaterial;
    Event<> _onClicWhenLock, _onClickWhenUnlock;

    Reward _reward;
    int _id = 0;
    bool _isLocked = false;

    BOOST_DESCRIBE_CLASS(CollectionItem, (Component), (), (), (_background, _contentSvg, _newTag, _outline, _kivoTag, _mibuTag, _lockedBackground, _greyMaterial, _onClicWhenLock,
        _onClickWhenUnlock))
};

}
