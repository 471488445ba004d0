#pragma once
#include "engine/draw/Sprite.h"
#include "game/jobs/runner/JobTask.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Jobs {

/// Drives out what it meets of the germs below an object. When none are left, its task ends.
class FindBacteria : public Component {
public:
    /// Until then it harms nobody.
    void StartFinding();

private:
    void OnContactEnter(const Contact& contact) override { OnContactStay(contact); }
    void OnContactStay(const Contact& contact) override;
    void ShowWay();

    Ref<SceneObject> _bacteriaRoot;
    Ref<JobTask> _findBacteriaTask;
    bool _startFinding = false;

    BOOST_DESCRIBE_CLASS(FindBacteria, (Component), (StartFinding), (), (_bacteriaRoot, _findBacteriaTask))
};

/// No two ears look the same.
class EarRandomCell : public Component {
public:
    void SetCells();

private:
    std::vector<VectorImage> cellsAssets;
    std::vector<Ref<Sprite>> cells;

    BOOST_DESCRIBE_CLASS(EarRandomCell, (Component), (SetCells), (), (cellsAssets, cells))
};

}
