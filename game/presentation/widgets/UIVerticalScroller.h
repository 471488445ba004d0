#pragma once
#include "engine/canvas/ScrollView.h"
#include "engine/text/Text.h"

namespace KivoWorld::Presentation {

/// A wheel to pick a line from: a year, a day, an age. The one in the middle is larger; lines that say "-" are only there to fill up, and
/// are never picked. It stands on the scroll view.
class UIVerticalScroller : public Component {
public:
    /// The wheel has settled on an item: once after it was made, and once after each push.
    Event<int> OnScrollStopElementSelected;

    /// For the items that are in the panel now.
    void Initialize();
    /// False if none says so.
    bool InitializeElementToCenter(const std::string& itemText);
    /// The same for a wheel that has not been seen yet: it starts there.
    void SetElementToCenterOnStart(const std::string& itemText) { _hasElementToCenterOnStart = InitializeElementToCenter(itemText); }

    /// Null if there is none in the middle.
    Ref<Text> SelectedElementText() const { return _selected < 0 ? nullptr : _texts[std::size_t(_selected)]; }
    const std::vector<Ref<Text>>& ArrayScrollItemsText() const { return _texts; }

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnBeginDrag(Touch&) override;
    void OnDrag(Touch&) override { Adjust(); }
    void OnEndDrag(Touch&) override { _startScrollAlignment = true; }

    void Adjust();
    void FindCentralItem();
    /// The nearer to the middle, the larger.
    void Raise(std::size_t item, float distance);
    void ToneDown(std::size_t item);
    int NearestFilled(int index) const;
    /// Units a second; 0 is at once.
    void Align(int index, float speed);
    /// Above the view's own point.
    float HeightOf(const SceneObject& object) const;

    float _offsetForSnapValid = 60, _offsetForSnapInvalid = 1200;       // how fast it settles, and how fast it leaves lines that fill up
    float _offsetForShrink = 100;                   // from the middle, to half the size
    Ref<SceneObject> _scrollingPanel;               // else the view's content
    Ref<SceneObject> _top, _bottom, _centralPoint;  // the band in which lines are large, and its middle
    Color _shrunkItemColor{151 / 255.0f, 216 / 255.0f, 241 / 255.0f}, _selectedItemColor;
    Vec2 _shrunkItemSize{0.4f};

    std::vector<Ref<SceneObject>> _items;
    std::vector<Ref<Text>> _texts;
    int _selected = -1;
    bool _hasElementToCenterOnStart = false, _startScrollAlignment = false, _isCentralItemFinalised = false, _wasPushed = false;

    BOOST_DESCRIBE_CLASS(UIVerticalScroller, (Component), (OnScrollStopElementSelected, Initialize, SetElementToCenterOnStart), (),
        (_offsetForSnapValid, _offsetForSnapInvalid, _offsetForShrink, _scrollingPanel, _top, _bottom, _centralPoint, _shrunkItemColor,
         _selectedItemColor, _shrunkItemSize))
};

}
