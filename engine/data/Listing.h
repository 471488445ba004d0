#pragma once
#include <string>

/// All classes that data can make, as JSON: each with its kind, its fields, what they take and what they hold at first, and its operations.
/// Beside them the records that stand in fields.
std::string ListClasses();
