#pragma once
#include "Brick.h"
#include "game/house/world/toys/AnimatedActivity.h"

namespace KivoWorld::House {

/// Makes the bricks of a construction, all at the point of the world from which they will fly to their places.
class BrickBuilder {
public:
    BrickBuilder(const BrickPrefabLibrary& library, const BrickConfiguration& construction, SceneObject& parent, Vec3 startPosition, Scale startScale)
        : _brickLibrary(library), _brickCongfig(construction), _brickParent(parent), _startWorldPosition(startPosition), _startLocalScale(startScale) {}

    std::vector<Ref<Brick>> Build() const;

private:
    const BrickPrefabLibrary& _brickLibrary;
    const BrickConfiguration& _brickCongfig;
    SceneObject& _brickParent;
    Vec3 _startWorldPosition;
    Scale _startLocalScale;
};

/// Builds one of several constructions, brick after brick, and takes it away again.
class BrickController : public Component {
public:
    static constexpr double ENABLE_PHYSICS_DELAY = 2;

    /// They fly out of this point of the world.
    const std::vector<Ref<Brick>>& SpawnBricks(Vec3 from);
    Routine End();

private:
    Routine Appear();

    Ref<BrickConfigurationTable> _brickConfigsTable;
    Ref<BrickPrefabLibrary> _brickLibrary;
    Ref<BrickConfiguration> _callbackConfig;        // for an empty place of the table
    float _appearingDelay = 0.3f, _dissappearingDelay = 0.05f;      // seconds
    std::vector<Ref<Brick>> _bricks;
    Routine _appearing;

    BOOST_DESCRIBE_CLASS(BrickController, (Component), (), (), (_brickConfigsTable, _brickLibrary, _callbackConfig, _appearingDelay, _dissappearingDelay))
};

/// Wooden blocks. They fly out of the bubble in which the child has chosen them, else out of where they lie.
class BrickActivity : public AnimatedActivity {
public:
    /// Beside Kivo.
    Vec3 SpawnPosition() const override;
    void Setup() override {}
    void ActivityStarted() override;
    void ActivityStopped() override;

private:
    Routine Leave();

    Ref<BrickController> _brickController;
    Event<> _onAppear;

    BOOST_DESCRIBE_CLASS(BrickActivity, (AnimatedActivity), (), (), (_brickController, _onAppear))
};

}
