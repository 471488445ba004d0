#pragma once
#include "MemoryCell.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

/// The hand points at a card that is worth a tap.
class MemoryHintSystem {
public:
    void Setup(const std::vector<Ref<MemoryCell>>& cards) { _allActiveCell = cards; }
    void HintRandomCell() const;
    /// The partner of a card.
    void HintCorretCell(const MemoryCell& card) const;
    void RemoveCell(std::initializer_list<Ref<MemoryCell>> cards);

private:
    std::vector<Ref<MemoryCell>> _allActiveCell;    // not found yet
};

enum class BackgroundType { Pond = 0, Land = 1 };
BOOST_DESCRIBE_ENUM(BackgroundType, Pond, Land)

/// The board: lays out the cards of a level, shows them for a moment, and judges each two that the child turns up.
class MemoryMapController : public Component {
public:
    static constexpr float FAR_POSITION = 1000, WAIT_TIME = 1;

    void Setup(const std::shared_ptr<const IMinigameParameters>& parameters);

private:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

    void RestMap();
    void SetMapData();
    void LayOut();
    Ref<MemoryCell> TakeCell();
    void SetColliders(bool enabled);
    Routine BeginLevel();
    void ShowBriefly(MemoryCell& card);
    void LetPlay();

    void Tapped(MemoryCell& card);
    void CheckCells(MemoryCell& card);
    void Success(MemoryCell& card, MemoryCell& first);
    void Failure(MemoryCell& card, MemoryCell& first);
    static void TurnDown(MemoryCell& card, bool playSound);

    void OnStartLevelAction();
    void DoReachedLevelGoal();

    static inline BackgroundType _currentBackgroundType = BackgroundType::Pond;

    Ref<MemoryCell> _cellPrefab;                    // a template
    Ref<SceneObject> _mapRoot;
    Vec2 _uprightSize{8, 8};                        // of the board in a window that is higher than wide
    BackgroundType _firstBackgroundType = BackgroundType::Pond;
    float _delayAnimationBackTime = 0.5f;           // seconds for which a wrong pair is shown
    Ref<KivCommon::SoundInfo> _correctSound, _wrongSound;

    glm::ivec2 _gridSize{0};
    Vec2 _cellSize{0};
    bool _isHigh = false;
    MemoryCellDataManager _memoryCellData;
    MemoryHintSystem _hintSystem;
    std::vector<Ref<MemoryCell>> _cacheCellPool, _activeCells;
    Ref<MemoryCell> _filpCell;                      // the first card of the present try
    float _firstShowTime = 0;
    int _shownCells = 0;                            // that have not turned back yet since the beginning
    bool _hasOneFlip = false;
    Tween _delayTweener;

    BOOST_DESCRIBE_CLASS(MemoryMapController, (Component), (), (),
                         (_cellPrefab, _mapRoot, _uprightSize, _firstBackgroundType, _delayAnimationBackTime, _correctSound, _wrongSound))
};

}
