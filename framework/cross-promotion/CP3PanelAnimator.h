#pragma once
#include "engine/core/World.h"

class CP3PanelIcon;

/// Moves the panel: it grows, and its icons pop up one after the other, each with its badge. They shrink with it.
class CP3PanelAnimator : public Component {
public:
    using Icons = std::vector<Ref<CP3PanelIcon>>;

    // The call follows when all has come to rest, unless the next motion begins before.
    void AnimateInPanel(SceneObject& panel, const Icons& icons, std::function<void()> done);
    void AnimateOutPanel(SceneObject& panel, std::function<void()> done);
    void AnimateInstantly(SceneObject& panel, const Icons& icons, bool isIn);

private:
    void KillAnimator(SceneObject& panel);
    static Routine In(Ref<SceneObject> panel, Icons icons, std::function<void()> done);
    static Routine Out(Ref<SceneObject> panel, std::function<void()> done);

    Routine _motion;

    BOOST_DESCRIBE_CLASS(CP3PanelAnimator, (Component), (), (), ())
};
