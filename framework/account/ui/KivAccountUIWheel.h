#pragma once
#include "engine/canvas/ScrollView.h"
#include "engine/text/Text.h"

/// A column of lines to turn, which rests on one of them.
class KivAccountUIWheel : public Component {
public:
    static constexpr float LINE = 64;                   ///< units
    Event<> OnStopOnElement;                            ///< another line is in the middle

    /// Keeps the chosen one, or takes the last.
    void SetLines(const std::vector<std::string>& lines);
    int Selected() const { return _selected; }
    void Select(int line);

private:
    void OnUpdate() override;
    /// Chooses the line above or below.
    void OnPointerClick(Touch& touch) override;

    Ref<ScrollView> _list;
    Ref<Text> _lines;
    int _count = 0, _selected = 0;

    BOOST_DESCRIBE_CLASS(KivAccountUIWheel, (Component), (), (), (_list, _lines))
};
