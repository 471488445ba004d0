#pragma once
#include <string>
#include <string_view>

/// The MD5 sum of the bytes in lower-case hexadecimal digits. It names things and signs what a server wants signed with it; it
/// protects nothing.
std::string Md5(std::string_view bytes);
