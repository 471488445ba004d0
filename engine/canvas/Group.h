#pragma once
#include "engine/core/SceneObject.h"

/// Fades, mutes or locks everything below it at once.
class Group : public Component {
public:
    float alpha = 1;
    bool asOne = false;                     ///< fades as a single picture, so that covered parts do not show through
    bool touchable = true;                  ///< if not, touches fall through to what lies behind
    bool interactable = true;               ///< if not, touches are caught but buttons and fields don't react

    /// Whether no group here or above locks this object.
    static bool Allows(const SceneObject& object);

private:
    void OnShade(View& view) override;

    BOOST_DESCRIBE_CLASS(Group, (Component), (alpha, asOne, touchable, interactable), (), ())
};
