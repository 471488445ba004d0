/*
 * Asks a multiplication whenever it is enabled and compares the typed text with the product. A
 * wrong answer shakes the field and brings the next question.
 */
#include "NumberLock.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

COMPONENT(NumberLock);

static constexpr int QUESTIONS[][2] = {{7, 8}, {6, 9}, {4, 12}, {8, 6}};
static constexpr int SHAKES = 12;
static constexpr double SHAKE = 0.03;

void NumberLock::Ask() {
    const auto [a, b] = QUESTIONS[_asked++ % std::size(QUESTIONS)];
    _question->Set(std::to_string(a) + " × " + std::to_string(b) + " = ?");
    _right = std::to_string(a * b);
    _answer->SetValue("");
}

void NumberLock::Check(const std::string& answer) {
    // Too short means still typing: when 56 is right, a 5 is not refused yet.
    if (answer.size() < _right.size()) return;
    if (answer == _right) return opened();
    if (!_refusal.Running()) _refusal = Start(Refuse());
}

Routine NumberLock::Refuse() {
    refused();
    SceneObject& box = _answer->Object();
    const float x = box.position.x;
    for (int i = SHAKES; i > 0; --i) {
        // Swings from side to side, ever less: +12, -11, +10 and so on to -1.
        box.position.x = x + float(i % 2 ? -i : i);
        AWAIT(Seconds(SHAKE));
    }
    box.position.x = x;
    Ask();
}
