#pragma once
// What nearly every test needs besides.
#include <gmock/gmock.h>
