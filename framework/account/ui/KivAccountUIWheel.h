#pragma once
#include "engine/canvas/ScrollView.h"
#include "engine/text/Text.h"

/// A column of lines to turn, which rests on one of them. More than are in sight go round without end.
class KivAccountUIWheel : public Component {
public:
    static constexpr float LINE = 64;                   ///< units
    Event<> OnStopOnElement;                            ///< another line is in the middle

    /// Keeps the chosen one. While that is missing, the last one stands in for it.
    void SetLines(const std::vector<std::string>& lines);
    int Selected() const { return _selected; }
    void Select(int line);

private:
    /// Then they stand there three times, and what is turned stays in the middle.
    bool IsEndless() const { return _count > 3; }
    void Show(int line);
    void OnUpdate() override;
    /// Chooses the line above or below.
    void OnPointerClick(Touch& touch) override;

    Ref<ScrollView> _list;
    Ref<Text> _lines;
    int _count = 0, _selected = 0;
    int _chosen = 0;                                    // by the parent; there may be no such line now

    BOOST_DESCRIBE_CLASS(KivAccountUIWheel, (Component), (), (), (_list, _lines))
};
