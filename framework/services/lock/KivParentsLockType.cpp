/*
 * Turns the entered digits into a number and judges it as a year of birth, or draws two random
 * factors for a multiplication.
 */
#include "KivParentsLockType.h"
#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"

int KivParentsLockType::Entered() const {
    // Nothing entered gives -1, distinct from an entered 0; 1, 9, 8, 4 gives 1984.
    int number = _input.empty() ? -1 : 0;
    for (const int digit : _input) number = number * 10 + digit;
    return number;
}

bool KivParentsLockGateYearOfBirth::CorrectInput() const {
    // Only the years are subtracted, so a birthday still to come counts already.
    const int age = int(DateTime::Now().Day().year()) - Entered();
    return age >= MIN_PARENT_AGE && age <= MAX_PARENT_AGE;
}

static int Factor() { return The<Random>().Between(2, 10); }

KivParentsLockGateMathMultiplication::KivParentsLockGateMathMultiplication()
    : KivParentsLockType(MAX_INPUT_COUNT), FirstNumber(Factor()), SecondNumber(Factor()) {}
