/*
 * Demangles a type's name and puts dots between namespaces, the form GetClass compares with.
 */
#include "KivBaseReflectionHelper.h"
#include <boost/algorithm/string/replace.hpp>
#include <boost/core/demangle.hpp>

namespace Kiv::Base {

std::string KivBaseReflectionHelper::FullName(const std::type_info& type) {
    return boost::replace_all_copy(boost::core::demangle(type.name()), "::", ".");
}

}
