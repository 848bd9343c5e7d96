#pragma once
#include <boost/multiprecision/cpp_int.hpp>

namespace engine {

/// A whole number of any size. Slow to compile: include it only where such numbers are used.
using BigInteger = boost::multiprecision::cpp_int;

}  // namespace engine
