#pragma once
#include <vector>

/// What the gate asks, and the digits that were given as the answer.
class KivParentsLockType {
public:
    virtual ~KivParentsLockType() = default;
    const std::vector<int>& UserInput() const { return _input; }
    bool NoInput() const { return _input.empty(); }
    bool IncompleteInput() const { return !NoInput(); }             ///< a whole one, too
    bool FullInput() const { return _input.size() >= _length; }
    void AddInput(int digit) { if (!FullInput()) _input.push_back(digit); }
    void ClearLastInput() { if (!_input.empty()) _input.pop_back(); }
    void ClearAllInputs() { _input.clear(); }
    virtual bool CorrectInput() const = 0;

protected:
    explicit KivParentsLockType(std::size_t length) : _length(length) {}
    /// The digits as one number; -1 without any.
    int Entered() const;

private:
    std::vector<int> _input;
    std::size_t _length;
};

class KivParentsLockGateYearOfBirth : public KivParentsLockType {
public:
    static constexpr int MIN_PARENT_AGE = 14, MAX_PARENT_AGE = 100;
    KivParentsLockGateYearOfBirth() : KivParentsLockType(4) {}
    bool CorrectInput() const override;
};

/// For countries in which years of birth are not asked for.
class KivParentsLockGateMathMultiplication : public KivParentsLockType {
public:
    static constexpr int MAX_INPUT_COUNT = 2;
    KivParentsLockGateMathMultiplication();
    bool CorrectInput() const override { return Entered() == FirstNumber * SecondNumber; }

    const int FirstNumber, SecondNumber;
};
