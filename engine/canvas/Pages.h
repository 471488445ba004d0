#pragma once
#include "ScrollView.h"

/// Lays the children of a scroll view's content side by side, each as large as the window, and lets the view rest on whole ones.
class Pages : public Component {
public:
    Event<int> turned;                      ///< another page fills most of the window
    bool isRound = false;                   ///< after the last comes the first; takes three pages

    /// By their order in the scene.
    int Shown() const { return _shown; }
    void Turn(int page);

private:
    void OnCreate() override;
    void OnResize() override;
    void OnEndDrag(Touch& touch) override;
    void Moved();
    void Lay();
    float Width() const { return Object().Extent().x; }

    Ref<SceneObject> _dots;                 // holds one dot, which is copied for each page; that of the shown one is bright
    std::vector<Ref<SceneObject>> _pages;
    int _shown = 0;

    BOOST_DESCRIBE_CLASS(Pages, (Component), (turned, isRound, Turn), (), (_dots, _shown))
};
