#pragma once
#include "engine/canvas/ScrollView.h"
#include "game/core/base/IInitializable.h"
#include "game/menu/tiles/TileEntry.h"

namespace KivoWorld::Menu {

/// A page of the menu, one for each island. It is hidden while it lies outside the view.
class MenuCategoryBase : public Component, public Core::Base::Initializable {
public:
    static constexpr int SORTING_INDEX_VIDEO = 1000;

    void Initialize() override;
    virtual void Dispose() {}
    virtual void Show();
    virtual void Hide();
    bool IsAppear() const { return _isAppear; }

    KivoWorld::GameMenuCategoryType GameMenuCategoryType() const { return _category; }
    SceneObject& RectTransform() const { return Object(); }
    Vec2 CategorySize() const { return Object().Extent(); }
    ::Color BackgroundColor() const { return _backgroundColor; }

    /// Takes the width that it needs in a view of this size, which is never less than the view's.
    virtual void CalculateViewSize(Vec2 view);
    /// What its tiles leave free on the left and on the right.
    virtual float FreeAtSides() const { return 0; }
    /// How much of the view it fills, from 0 to 1: what lies behind its tiles fades with it.
    virtual void SetBackgroundAlpha(float) {}
    /// After a jump to this page it comes by time.
    virtual void FadeBackgroundIn() {}

    /// Films come last.
    static int GetSortingValue(const BaseTileEntry& entry);
    /// Calls back before it returns: pictures take drawings by their names, and load them when they are seen.
    static void LoadIcon(const std::string& path, const std::function<void(const VectorImage&)>& callback) { callback(path.c_str()); }

protected:
    /// How far it has been pushed through the view, from 0 to 1; 0 if all of it fits.
    float Progress(const ScrollView& view) const;

    KivoWorld::GameMenuCategoryType _category{};
    ::Color _backgroundColor;

private:
    Ref<SceneObject> _canvas;                       // all that is seen of it
    bool _isAppear = false;

    BOOST_DESCRIBE_CLASS(MenuCategoryBase, (Component), (), (), (_canvas))
};

}
