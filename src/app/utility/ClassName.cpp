#include "app/utility/ClassName.h"

#include <cxxabi.h>

#include <cstdlib>

std::string className(const std::type_info& type) {
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    const std::string name = demangled ? demangled : type.name();
    std::free(demangled);
    const size_t scope = name.rfind("::");
    return scope == std::string::npos ? name : name.substr(scope + 2);
}
