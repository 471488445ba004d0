#pragma once
#include "common/input/KivTouch.h"
#include "engine/core/Event.h"
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Books {

class MiniBooksTextHandler;

/// The page of a mini-book: reads its sentences when its level begins.
class MiniBookPageHandler : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void Dispose();

private:
    void OnDestroy() override { Dispose(); }
    void OnStartLevelAction() { _reading = Start(Read()); }
    void OnEndLevelAction() { _OnEndLevel(); }
    Routine Read();

    Ref<MiniBooksTextHandler> _booksTextHandler;
    float _delayPayVODuration = 1;                  // seconds to the first sentence
    Event<> _onStartLevel, _OnEndLevel;
    Routine _reading;

    BOOST_DESCRIBE_CLASS(MiniBookPageHandler, (Component), (), (), (_booksTextHandler, _delayPayVODuration, _onStartLevel, _OnEndLevel))
};

struct MiniBooksParameters : Playables::IMinigameParameters {
    int PageIndex = 0;
};

/// The levels of a mini-book are its pages. Only one is read at a time: where it is open stands here.
class MiniBooksLevelGenerator : public Playables::LevelGenerator {
public:
    static int PageIndex() { return _pageIndex; }
    static void SetPageIndex(int index) { _pageIndex = std::max(-1, index); }

    bool AreSingleLevelGenerators() const override { return false; }
    std::shared_ptr<const Playables::IMinigameParameters> GetRandomParameters(const Playables::PlayedMinigame&) override;
    void ConfigureLevel(Playables::PrefabComponentsCache& level, const std::shared_ptr<const Playables::IMinigameParameters>&) override;

private:
    static inline int _pageIndex = -1;
    std::vector<Ref<SceneObject>> _pages;           // templates

    BOOST_DESCRIBE_CLASS(MiniBooksLevelGenerator, (LevelGenerator), (), (), (_pages))
};

enum class MovePageStateType { Free, MoveToNextPage, MoveToLastPage };

/// Turns the page when a message asks for it, once a level.
class MoveToNextPage : public Component {
public:
    static inline MovePageStateType MoveToNextPageType = MovePageStateType::Free;

private:
    void OnCreate() override;
    void OnMoveToNextPage() { Move(MovePageStateType::MoveToNextPage); }
    void OnMoveToLastPage() { Move(MovePageStateType::MoveToLastPage); }
    static void Move(MovePageStateType way);

    BOOST_DESCRIBE_CLASS(MoveToNextPage, (Component), (), (), ())
};

/// The level that shows a page. A swipe asks for the next or the last one.
class MiniBookLeveController : public Component {
public:
    static constexpr float MAX_TOUCH_OFFSET = 100;  ///< pixels

    void Initialize(const Ref<SceneObject>& pageHandler, int pageindex);

private:
    void OnDestroy() override;
    void OnRelease(KivTouch& touch);
    void OnStartLevelAction() { MoveToNextPage::MoveToNextPageType = MovePageStateType::Free; }

    Ref<SceneObject> _root;
    Event<> _onFirstPageInitialize, _onOtherPageInitialize;
    Ref<MiniBookPageHandler> _pageHandler;

    BOOST_DESCRIBE_CLASS(MiniBookLeveController, (Component), (), (), (_root, _onFirstPageInitialize, _onOtherPageInitialize))
};

}
