#pragma once
#include <string>

/// In the browser or the store's app. Nothing else opens, whatever the address says.
void OpenOutside(const std::string& address);
